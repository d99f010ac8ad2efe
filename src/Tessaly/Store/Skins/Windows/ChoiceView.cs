using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>A named thing in a list, which a click chooses and a mark shows as chosen.</summary>
/// <typeparam name="TSelf">The derived class, which <see cref="Clicked"/> hands over.</typeparam>
public abstract class ChoiceView<TSelf> : Component where TSelf : ChoiceView<TSelf>
{
    public event Action<TSelf>? Clicked;

    public required UIButtonAdv Button { get; init; }

    public required Label Name { get; init; }

    public required Sprite Selection { get; init; }

    public bool IsSelected
    {
        get => Selection.IsEnabled;
        set => Selection.IsEnabled = value;
    }

    public void OnItemClicked() => OnItemClicked((TSelf)this);

    public void OnItemClicked(TSelf view) => Clicked?.Invoke(view);

    protected override void OnCreated() => Button.Clicked += OnItemClicked;
}
