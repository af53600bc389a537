using System.Diagnostics;
using System.Reflection;
using Xunit.Sdk;
using Xunit.v3;

// The engine has one loop and one set of statics, so within a process tests run one after another.
[assembly: Parallelization(Mode = ParallelMode.None)]
[assembly: TestFramework(typeof(Tests.AllCores))]

namespace Tests;

/// <summary>Marks a class with few tests that take very long.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LongAttribute : Attribute;

/// <summary>Plays a long run in copies of the test program, one for each core. A short run stays in this process.</summary>
public sealed class AllCores : XunitTestFramework
{
    /// <summary>Fewer tests are not worth the start of other processes, unless they are long.</summary>
    const int LeastShared = 50;

    protected override ITestFrameworkExecutor CreateExecutor(Assembly assembly) =>
        new Executor(new XunitTestAssembly(assembly, configFilePath: null, assemblyName: null, assemblyPath: null));

    static bool IsLong(IXunitTestCase test) => test.TestClass.Class.IsDefined(typeof(LongAttribute), inherit: true);

    sealed class Executor(IXunitTestAssembly assembly) : XunitTestFrameworkExecutor(assembly)
    {
        public override async ValueTask RunTestCases(
            IReadOnlyCollection<IXunitTestCase> cases, IMessageSink sink, ITestFrameworkExecutionOptions options, CancellationToken token)
        {
            if (SharedRun.IsPart) await new PartRunner().Run(TestAssembly, cases, sink, options, token);
            else if (IsWorthSharing(cases) && !Debugger.IsAttached) await new SharedRun(sink).Run(cases, token);
            else await base.RunTestCases(cases, sink, options, token);
        }

        static bool IsWorthSharing(IReadOnlyCollection<IXunitTestCase> cases) =>
            (cases.Count >= LeastShared || cases.Any(IsLong)) && cases.Any(test => test.TestClassName != cases.First().TestClassName);
    }

    /// <summary>Plays one class after another, of those that no other process has taken.</summary>
    sealed class PartRunner : XunitTestAssemblyRunner
    {
        /// <summary>The longest come first, so that at the end nobody waits for one of them. Most take as long as they have tests.</summary>
        protected override List<(IXunitTestCollection Collection, List<IXunitTestCase> TestCases)> OrderTestCollections(
            XunitTestAssemblyRunnerContext context) =>
            [.. base.OrderTestCollections(context)
                .OrderByDescending(ofClass => IsLong(ofClass.TestCases[0]))
                .ThenByDescending(ofClass => CountMethods(ofClass.TestCases))];

        protected override ValueTask<RunSummary> RunTestCollection(
            XunitTestAssemblyRunnerContext context, IXunitTestCollection ofClass, IReadOnlyCollection<IXunitTestCase> cases) =>
            SharedRun.Take(ofClass.UniqueID) ? base.RunTestCollection(context, ofClass, cases) : new(new RunSummary());

        // Not by rows: most long tables are quick.
        static int CountMethods(IEnumerable<IXunitTestCase> cases) => cases.DistinctBy(test => test.TestMethod.UniqueID).Count();
    }
}
