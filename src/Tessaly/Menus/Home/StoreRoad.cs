using Tessaly.Store;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>From the home page to the store, to the skins, and to saving one's skin as a picture.</summary>
internal sealed class StoreRoad(MainMenu menu)
{
    private StoreWnd ItemsStoreWnd => menu.GetWindow<StoreWnd>(StoreTemplates.Items, window => window.Closed += _ => menu.OnWindowClosed());

    private SkinListWnd SkinListWnd =>
        menu.GetWindow<SkinListWnd>(SkinTemplates.SkinList, window => window.Closed += _ => menu.OnWindowClosed());

    private ExportPrompt ExportPrompt => field ??= MakeExportPrompt();

    public void Wire()
    {
        menu.Home.StoreButton.Clicked += FrontLook.WithClick(() => ShowStore(StoreItemType.None));
        menu.Home.SkinsButton.Clicked += FrontLook.WithClick(ShowSkins);
        menu.Home.ExportSkinButton.Clicked += FrontLook.WithClick(AskToExport);
        menu.Banners.RemoveAdsBtnClick += () =>
        {
            // On the way to a game or a room there is nothing to go back to.
            if (menu.Loader.Enabled || menu.ProgressBar.Enabled)
                return;
            menu.CloseAllWnd();
            ShowStore(StoreItemType.RemoveAds);
        };
    }

    private void ShowStore(StoreItemType kind)
    {
        menu.LeaveMainPage();
        ItemsStoreWnd.SetEnableState(true, inGame: false, kind);
    }

    private void ShowSkins()
    {
        menu.LeaveMainPage();
        SkinListWnd.Show("", inGame: false);
    }

    private void AskToExport()
    {
        if (DefaultWnd.IsShowing)
            return;
        menu.LeaveMainPage();
        ExportPrompt.Show();
    }

    private ExportPrompt MakeExportPrompt()
    {
        var prompt = new ExportPrompt(menu.SceneObject);
        prompt.BusyChanged += isBusy => menu.Loader.Enabled = isBusy;
        prompt.Closed += menu.ShowMainPage;
        return prompt;
    }
}
