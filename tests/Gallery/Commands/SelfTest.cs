/*
 * Runs the test fixtures of two assemblies within a started application, then prints the outcomes
 * and turns them into an exit code. The nested Sample fixture is found by the same type scan,
 * because it lives in this class's assembly.
 */
using Engine.Desktop;
using Tessaly.Foundation;
using Tessaly.Foundation.SelfTest;
using Tessaly.UI;

namespace Gallery;

/// <summary>The game's own small test runner, with one fixture that shows how to write another.</summary>
public sealed class SelfTest : Command
{
    public override string Description => "runs the fixtures of the game and the gallery inside an application, and prints a line a test";

    public override int Run(StartOptions options)
    {
        var manager = new UnitTestManager([.. typeof(UnitTestManager).Assembly.GetTypes(), .. typeof(SelfTest).Assembly.GetTypes()]);
        Application.Start(options.DataFolder);
        manager.RunTests();
        Application.Stop();
        // Success can be null, and comparing with true makes a test without a result count as
        // failed, here and in the exit code.
        foreach (TestItem item in manager.TestItems)
            Console.WriteLine($"{(item.Success == true ? "passed" : "FAILED")} {item.Name} {item.Message}");
        return manager.TestItems.TrueForAll(static item => item.Success == true) ? 0 : 1;
    }

    [TestFixture]
    public sealed class Sample : TestBase
    {
        [Test]
        public void A_message_window_comes_with_its_button() =>
            ArgumentNullException.ThrowIfNull(ScriptInstantiator!.InstantiateScript<MessageWnd>().OkButton);

        [Test]
        public void A_worker_runs_a_save()
        {
            int runs = 0;
            ThreadProcessor scheduler = ScriptInstantiator!.InstantiateScript<ThreadProcessor>();
            ThreadProcessor.AddTask(() => runs++, type: ThreadProcessor.TaskType.Save);
            // The task adds to runs on a worker, so the count may be checked only after this wait.
            scheduler.WaitForSaves();
            ArgumentOutOfRangeException.ThrowIfNotEqual(runs, 1);
        }
    }
}
