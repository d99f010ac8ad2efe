namespace Tessaly.UI;

/// <summary>A window with a button that Enter presses.</summary>
public interface IAnswered
{
    UIButtonAdv EnterButton { get; }
}
