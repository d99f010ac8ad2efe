using Engine.Widgets;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Asks for the first password of the parental lock, twice.</summary>
public sealed class ParentalControlRegisterWnd : DefaultWnd
{
    /// <summary>With the password and its confirmation. The base event stays silent.</summary>
    public new event Action<Result, string, string>? Closed;

    public required TextField PasswordInput { get; init; }

    public required TextField ConfirmPasswordInput { get; init; }

    /// <summary>Begins with empty fields, also after a slip: nobody can find it among the dots.</summary>
    public void ShowWnd()
    {
        Show(LangResources.ParentalControlMessages.ParentalControl);
        PasswordInput.IsSelected = true;
    }

    public void Close() => Close(Result.RightButton);

    protected override void OnCreated()
    {
        base.OnCreated();
        PasswordInput.AddSubmit(() => ConfirmPasswordInput.IsSelected = true);
    }

    protected override void OnClosed(Result result)
    {
        Audio.PlayButtonClick();
        string password = PasswordInput.Value;
        string confirmation = ConfirmPasswordInput.Value;
        PasswordInput.Value = ConfirmPasswordInput.Value = "";
        Hide();
        Closed?.Invoke(result, password, confirmation);
    }
}
