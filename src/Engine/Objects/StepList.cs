/*
 * Holds newcomers in a queue and merges them into the sorted list only when the next run begins.
 * Removal leaves a null in the slot, so the indices of a loop under way stay valid. The next run
 * drops these gaps before it inserts the queue.
 */
namespace Engine;

/// <summary>Components that take part in one step, by their order, then by age. It may change while it runs.</summary>
internal sealed class StepList(Func<Type, bool> takesPart)
{
    private readonly Dictionary<Type, bool> _types = [];
    private readonly List<Component?> _components = [];
    private readonly List<Component> _added = [];
    private bool _hasGaps;
    private bool _isRunning;

    public void Add(Component component)
    {
        if (TakesPart(component.GetType()))
            _added.Add(component);
    }

    public void Remove(Component component)
    {
        if (!TakesPart(component.GetType()) || _added.Remove(component))
            return;
        int index = _components.IndexOf(component);
        if (index < 0)
            return;
        _components[index] = null;
        _hasGaps = true;
    }

    public void Run(Action<Component> step)
    {
        // A nested run would settle the list and shift entries under the outer loop.
        if (_isRunning)
            return;
        Settle();
        _isRunning = true;
        for (int i = 0; i < _components.Count; i++)
        {
            if (_components[i] is { IsDestroyed: false } component)
                using (new StepWatch(component))
                    component.Guarded(step);
        }
        _isRunning = false;
    }

    private bool TakesPart(Type type)
    {
        // The answer is kept per type, so it must not depend on the single component.
        if (!_types.TryGetValue(type, out bool isPart))
            _types[type] = isPart = takesPart(type);
        return isPart;
    }

    private void Settle()
    {
        // Gaps go first, because the search below reads the order of the entries it passes.
        if (_hasGaps)
            _components.RemoveAll(static component => component == null);
        _hasGaps = false;
        for (int i = 0; i < _added.Count; i++)
        {
            int place = _components.Count;
            // Equal orders are not passed, so the older stays ahead: into 0, 5, 5 a new 5 goes to
            // index 3, a new 3 to index 1.
            while (place > 0 && _components[place - 1]!.Order > _added[i].Order)
                place--;
            _components.Insert(place, _added[i]);
        }
        _added.Clear();
    }
}
