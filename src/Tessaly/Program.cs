namespace Tessaly;

internal static class Program
{
    private static void Main()
    {
    }
}
