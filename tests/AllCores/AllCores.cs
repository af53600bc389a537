using System.Diagnostics;
using System.Reflection;
using Xunit.Sdk;
using Xunit.v3;

// The engine has one loop and one set of statics, so within a process tests run one after another.
[assembly: Parallelization(Mode = ParallelMode.None)]
[assembly: TestFramework(typeof(Tests.AllCores))]

namespace Tests;

/// <summary>Deals the classes of a long run out to copies of the test program, one for each core. A short run stays in this process.</summary>
public sealed class AllCores : XunitTestFramework
{
    /// <summary>Fewer tests are not worth the start of a process.</summary>
    const int LeastShare = 50;

    protected override ITestFrameworkExecutor CreateExecutor(Assembly assembly) =>
        new Dealer(new XunitTestAssembly(assembly, configFilePath: null, assemblyName: null, assemblyPath: null));

    sealed class Dealer(IXunitTestAssembly assembly) : XunitTestFrameworkExecutor(assembly)
    {
        public override async ValueTask RunTestCases(
            IReadOnlyCollection<IXunitTestCase> cases, IMessageSink sink, ITestFrameworkExecutionOptions options, CancellationToken token)
        {
            var shares = Deal(cases, Math.Clamp(cases.Count / LeastShare, 1, Environment.ProcessorCount));
            if (shares.Length < 2 || SharedRun.IsShare || Debugger.IsAttached) await base.RunTestCases(cases, sink, options, token);
            else await new SharedRun(sink).Run(shares, token);
        }

        static List<IXunitTestCase>[] Deal(IEnumerable<IXunitTestCase> cases, int count)
        {
            var shares = Enumerable.Range(0, count).Select(_ => new List<IXunitTestCase>()).ToArray();
            // By methods, not by rows: most long tables are quick.
            foreach (var ofClass in cases.GroupBy(test => test.TestClassName).OrderByDescending(Methods)) shares.MinBy(Methods)!.AddRange(ofClass);
            return Array.FindAll(shares, share => share.Count > 0);
        }

        static int Methods(IEnumerable<IXunitTestCase> cases) => cases.DistinctBy(test => test.TestMethod.UniqueID).Count();
    }
}
