namespace Engine.Widgets;

/// <summary>A widget as large as the screen, at its centre. The widgets of a scene lie beneath it and tie themselves to it.</summary>
public sealed class UIRoot : Widget
{
    protected override void OnEnabled()
    {
        Fit();
        Screen.Resized += Fit;
        base.OnEnabled();
    }

    protected override void OnDisabled()
    {
        Screen.Resized -= Fit;
        base.OnDisabled();
    }

    private void Fit() => SetSize((int)MathF.Ceiling(Interface.Width), (int)Interface.Height);
}
