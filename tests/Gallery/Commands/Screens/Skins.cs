/*
 * Loads the store's items, finds the pack named by the first word and shows it in one of two ways:
 * the game's own skins window, or a grid of figures that the mouse can turn.
 */
using Tessaly.Store;

namespace Gallery;

/// <summary>The skins window on a pack, or all figures of that pack as the game's model shows them.</summary>
public sealed class Skins : ScreenCommand
{
    public override string Description => "[PACK] [figures]: the skins window, or a pack's 24 figures, to be turned by dragging";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        StoreManager.Instance.LoadBuiltInItems();
        StoreManager.Instance.RestorePurchaseCoroutine();
        SceneObject ui = AddInterface();

        // No words give the default pack. An unknown id ends the command with a list of the valid
        // ones.
        SkinPack pack = SkinPackSet.GetSkinPackById(arguments.FirstOrDefault(SkinPackSet.DefaultSkinPackId))
            ?? throw new ArgumentException($"The packs are: {string.Join(", ", SkinPackSet.AllPacks.Select(pack => pack.Id))}");
        if (arguments.Contains("figures"))
            ShowFigures(ui, pack);
        else
            ui.Add(new Stage(() => SkinTemplates.SkinList.Clone<SkinListWnd>(ui, isActive: false).Show(pack.Id, inGame: false)));
    }

    private static void ShowFigures(SceneObject ui, SkinPack pack)
    {
        foreach (Skin skin in pack.Skins)
        {
            // Eight figures to a row, centred on the screen. Index 0 stands at x -490, y 210;
            // index 23, the last of 24, at x 490, y -210.
            PlayerIcon icon = PlayerIcon.Build(ui, (skin.Index % 8 - 3.5f) * 140f, (1 - skin.Index / 8) * 210f, 136, 206);
            icon.Init(skin.Index, SkinPackSet.GetSkinPackIndex(pack), playAnimation: false);
            icon.RotationByMouse(true);
        }
    }
}
