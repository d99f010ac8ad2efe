namespace Tessaly.Foundation;

/// <summary>Weighted picks. Each draws one number, so a seeded generator always picks the same.</summary>
public static class ProbabilityItemsExt
{
    public static T GetRandomItem<T>(this IEnumerable<ProbabilityItemF<T>> items, Random random)
    {
        ProbabilityItemF<T>[] list = items.ToArray();
        float sum = (float)list.Sum(static item => (double)item.Probability);
        return Pick(list, (float)(random.NextDouble() * sum));
    }

    /// <summary>The same for weights that add up to 1.</summary>
    public static T GetRandomItem01<T>(this IEnumerable<ProbabilityItemF<T>> items, Random random) =>
        Pick(items.ToArray(), (float)random.NextDouble());

    public static T GetRandomItem<T>(this IEnumerable<ProbabilityItemI<T>> items, Random random)
    {
        ProbabilityItemI<T>[] list = items.ToArray();
        int rest = random.Next(list.Sum(static item => item.Probability));
        foreach (ProbabilityItemI<T> item in list)
        {
            if (rest < item.Probability)
                return item.Item;
            rest -= item.Probability;
        }
        return list[^1].Item;
    }

    private static T Pick<T>(ProbabilityItemF<T>[] list, float rest)
    {
        foreach (ProbabilityItemF<T> item in list)
        {
            if (rest < item.Probability)
                return item.Item;
            rest -= item.Probability;
        }
        // Rounding may leave a little over.
        return list[^1].Item;
    }
}
