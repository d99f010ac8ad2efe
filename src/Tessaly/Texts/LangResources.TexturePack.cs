/*
 * Names the texture packs and labels their row in the options, read anew from the current sheet
 * each time. The texts change with the language, so they can't serve to identify a pack.
 */
namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>The row of the options that picks a texture pack.</summary>
    public static class TexturePack
    {
        public static string ClassicTexturePack => Get("TexturePack_CLASSIC");
        public static string MedievalTexturePack => Get("TexturePack_MEDIEVAL");
        public static string ModernTexturePack => Get("TexturePack_MODERN");
        public static string TechnolgyTexturePack => Get("TexturePack_TECHNOLOGY");
        public static string CurrentTexturePack => Get("TexturePack_CURRENT");
        public static string TexturePackLabel => Get("TexturePack_Label");
    }
}
