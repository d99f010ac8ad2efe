using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>Asks for a text and a yes or no.</summary>
public sealed class InputCheckboxWnd : InputWnd
{
    public required Toggle Checkbox { get; init; }

    public bool Checked
    {
        get => Checkbox.Value;
        set => Checkbox.Value = value;
    }
}
