namespace Tessaly.Gameplay;

/// <summary>The right button of the mouse builds and uses, under the cross or where the pointer is free. Held, it goes on.</summary>
internal sealed class RightButton(Game game)
{
    private BuildSweep? _press;

    public void Step()
    {
        Vector2 place = Input.IsPointerCaptured ? PlayerInput.ScreenCenter : Input.PointerPosition;
        if (!Input.IsDown(MouseButton.Right) || game.UserInput.CantAction(place))
            End();
        else if (Input.WentDown(MouseButton.Right))
            Press(game.UserInput.RayThrough(place));
        else
            _press?.Hold(game.UserInput.RayThrough(place));
    }

    /// <summary>The button does nothing more until it is pressed again.</summary>
    public void End() => _press = null;

    private void Press(Ray ray)
    {
        game.LeftButton.End();
        _press = new BuildSweep(game);
        _press.Begin(ray);
    }
}
