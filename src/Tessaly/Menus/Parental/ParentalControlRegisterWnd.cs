using Engine.Widgets;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Asks for the first password of the parental lock, twice.</summary>
public sealed class ParentalControlRegisterWnd : DefaultWnd
{
    private string _lastPassword = "";

    /// <summary>With the password and its confirmation. The base event stays silent.</summary>
    public new event Action<Result, string, string>? Closed;

    public required TextField PasswordInput { get; init; }

    public required TextField ConfirmPasswordInput { get; init; }

    /// <param name="showLastInputs">Puts the password of the last try back.</param>
    public void ShowWnd(bool showLastInputs)
    {
        PasswordInput.Value = showLastInputs ? _lastPassword : "";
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
        _lastPassword = PasswordInput.Value;
        string confirmation = ConfirmPasswordInput.Value;
        PasswordInput.Value = ConfirmPasswordInput.Value = "";
        Hide();
        Closed?.Invoke(result, _lastPassword, confirmation);
    }
}
