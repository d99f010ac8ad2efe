namespace Tessaly.World;

/// <summary>Lets crops grow and farmland dry: now and then it ticks the blocks of some of the loaded chunks.</summary>
public sealed class RandomTicksController(Map map)
{
    private const int Period = 5;
    private const float Probability = 0.3f;

    public void SubscribeEvent() => TimeController.Instance?.SubscribeToTicksCustom(UpdateTick, Period);

    public void UnSubscribeEvent() => TimeController.Instance?.UnsubscribeFromTicksCustom(UpdateTick, Period);

    public void UpdateTick()
    {
        foreach (Chunk? chunk in map.Chunks)
        {
            // Drawn for every place of the window, loaded or not.
            bool isPicked = Chance.Value < Probability;
            if (isPicked && chunk is { IsDisposed: false })
                chunk.UpdateTick();
        }
    }
}
