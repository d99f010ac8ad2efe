using System.Reflection;

namespace Tessaly.Foundation.SelfTest;

/// <summary>Runs tests inside the running program, where no test framework is at hand. The gallery's "selftest" starts it.</summary>
/// <param name="classes">Where to look for fixtures; by default among the game's own classes.</param>
public sealed class UnitTestManager(IEnumerable<Type>? classes = null)
{
    public List<TestItem> TestItems { get; } = [];

    public bool IsRunning { get; private set; }

    /// <summary>A test that fails marks its row. An exception of a set-up or a tear-down ends the run.</summary>
    public void RunTests()
    {
        if (IsRunning)
            return;
        TestItems.Clear();
        IsRunning = true;
        try
        {
            foreach (Type type in classes ?? typeof(UnitTestManager).Assembly.GetTypes())
                if (type.IsDefined(typeof(TestFixtureAttribute)))
                    RunFixture(type);
        }
        finally
        {
            IsRunning = false;
        }
    }

    /// <summary>The runner keeps no log of its own.</summary>
    public static void ClearLog()
    {
    }

    private static IEnumerable<MethodInfo> FindMarked<T>(Type type) where T : Attribute =>
        type.GetMethods().Where(static method => method.IsDefined(typeof(T)));

    private static void Call(MethodInfo? method, object fixture) =>
        method?.Invoke(fixture, BindingFlags.DoNotWrapExceptions, null, null, null);

    private void RunFixture(Type type)
    {
        Logger.Log("Start test fixture ", type.Name);
        object fixture = Activator.CreateInstance(type)!;
        Call(FindMarked<SetUpAttribute>(type).FirstOrDefault(), fixture);
        foreach (MethodInfo test in FindMarked<TestAttribute>(type))
            RunTest(test, fixture);
        if (FindMarked<TearDownAttribute>(type).FirstOrDefault() is not { } tearDown)
            return;
        Logger.Log("TearDown!!!!");
        Call(tearDown, fixture);
    }

    private void RunTest(MethodInfo test, object fixture)
    {
        var item = new TestItem(fixture.GetType().Name, test.Name) { Success = true };
        TestItems.Add(item);
        try
        {
            Call(test, fixture);
        }
        catch (Exception error)
        {
            if (error.GetType() != test.GetCustomAttribute<ExpectedException>()?.ExceptionType)
                (item.Success, item.Message) = (false, error.ToString());
        }
    }
}
