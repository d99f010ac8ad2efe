namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>The row of the options that picks a texture pack.</summary>
    public static class TexturePack
    {
        public static readonly string ClassicTexturePack = Get("TexturePack_CLASSIC");
        public static readonly string MedievalTexturePack = Get("TexturePack_MEDIEVAL");
        public static readonly string ModernTexturePack = Get("TexturePack_MODERN");
        public static readonly string TechnolgyTexturePack = Get("TexturePack_TECHNOLOGY");
        public static readonly string CurrentTexturePack = Get("TexturePack_CURRENT");
        public static readonly string TexturePackLabel = Get("TexturePack_Label");

        // Fills the whole group at the first read of any text, not earlier.
        static TexturePack()
        {
        }
    }
}
