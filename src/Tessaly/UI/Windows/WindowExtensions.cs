namespace Tessaly.UI;

/// <summary>For windows that several owners take turns at: each hears only how its own showing ended.</summary>
public static class WindowExtensions
{
    public static void OnceClosed(this DefaultWnd window, Action<DefaultWnd.Result> then)
    {
        window.Closed += Handle;

        void Handle(DefaultWnd.Result result)
        {
            window.Closed -= Handle;
            then(result);
        }
    }

    public static void OnceClosed(this InputWnd window, Action<DefaultWnd.Result, string> then)
    {
        window.Closed += Handle;

        void Handle(DefaultWnd.Result result, string text)
        {
            window.Closed -= Handle;
            then(result, text);
        }
    }
}
