using Engine.Widgets;

namespace Tessaly.Foundation;

/// <summary>Shows on its label how many tasks wait. For developers.</summary>
public sealed class ThreadsDebug : Component
{
    protected override void OnEnabled() => StartRoutine(Refresh(SceneObject.Get<Label>()!));

    private static IEnumerator<Wait?> Refresh(Label label)
    {
        yield return null;
        while (true)
        {
            label.Text = $"Tasks: {ThreadProcessor.Instance?.QueuedTasksCount ?? 0}";
            yield return Wait.Seconds(1);
        }
    }
}
