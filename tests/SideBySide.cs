#nullable enable

using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Quillmoor;

/// <summary>
/// Lets several processes run one test project side by side, which tests with static state need: each takes the next test that nobody has
/// taken yet. They tell each other by files in the folder that QUILLMOOR_TESTS_TAKEN names; without one a process runs all tests.
/// </summary>
public sealed class SideBySide(IMessageSink log) : XunitTestFramework(log)
{
    private static readonly string Taken = Environment.GetEnvironmentVariable("QUILLMOOR_TESTS_TAKEN") ?? "";

    /// <summary>What a project wants done before each of its tests, on the test's thread; none leaves classes together.</summary>
    public static Action? BeforeTest { get; set; }

    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assembly) =>
        new Executor(assembly, SourceInformationProvider, DiagnosticMessageSink);

    private static bool Take(IXunitTestCase test)
    {
        if (Taken == "")
        {
            return true;
        }

        try
        {
            using var _ = new FileStream(Path.Combine(Taken, test.UniqueID), FileMode.CreateNew);
            return true;
        }
        catch (IOException) when (File.Exists(Path.Combine(Taken, test.UniqueID)))
        {
            return false;
        }
    }

    private sealed class Executor(AssemblyName assembly, ISourceInformationProvider sources, IMessageSink log)
        : XunitTestFrameworkExecutor(assembly, sources, log)
    {
        protected override async void RunTestCases(IEnumerable<IXunitTestCase> tests, IMessageSink results, ITestFrameworkExecutionOptions options)
        {
            using var runner = new Runner(TestAssembly, tests, DiagnosticMessageSink, results, options);
            await runner.RunAsync();
        }
    }

    private sealed class Runner(
        ITestAssembly assembly, IEnumerable<IXunitTestCase> tests, IMessageSink log, IMessageSink results, ITestFrameworkExecutionOptions options)
        : XunitTestAssemblyRunner(assembly, tests, log, results, options)
    {
        protected override async Task<RunSummary> RunTestCollectionAsync(
            IMessageBus bus, ITestCollection collection, IEnumerable<IXunitTestCase> tests, CancellationTokenSource end)
        {
            if (Taken == "" && BeforeTest is null)
            {
                return await base.RunTestCollectionAsync(bus, collection, tests, end);
            }

            var summary = new RunSummary();
            foreach (var test in tests.Where(Take))
            {
                BeforeTest?.Invoke();
                summary.Aggregate(await base.RunTestCollectionAsync(bus, collection, [test], end));
            }

            return summary;
        }
    }
}
