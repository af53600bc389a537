using System.Diagnostics;
using Xunit.Runner.Common;
using Xunit.Sdk;

namespace Tests;

/// <summary>Runs each share of the tests in a process of its own, and reports them all as one run.</summary>
sealed class SharedRun(IMessageSink sink)
{
    const string Mark = "QEL_TEST_SHARE";
    const int Crashed = 7;

    readonly Lock gate = new();
    readonly List<ITestAssemblyFinished> ends = [];
    string? assemblyId;

    public static bool IsShare => Environment.GetEnvironmentVariable(Mark) is not null;

    public async Task Run(IEnumerable<IEnumerable<ITestCase>> shares, CancellationToken token)
    {
        var watch = Stopwatch.StartNew();
        var whole = await Task.WhenAll(shares.Select(share => RunShare(share, token)));
        // An error that belongs to no test would be shown, but the run would still count as passed.
        if (whole.Contains(false)) Environment.Exit(Crashed);
        sink.OnMessage(new Xunit.v3.TestAssemblyFinished
        {
            AssemblyUniqueID = assemblyId!,
            ExecutionTime = (decimal)watch.Elapsed.TotalSeconds,
            FinishTime = TimeProvider.System.GetUtcNow(),
            TestsTotal = ends.Sum(end => end.TestsTotal),
            TestsFailed = ends.Sum(end => end.TestsFailed),
            TestsSkipped = ends.Sum(end => end.TestsSkipped),
            TestsNotRun = ends.Sum(end => end.TestsNotRun),
        });
    }

    /// <summary>False when the process crashed.</summary>
    async Task<bool> RunShare(IEnumerable<ITestCase> share, CancellationToken token)
    {
        // One word to a line, since a command line would be too short for them.
        var words = Path.GetTempFileName();
        File.WriteAllLines(words, share.SelectMany(test => new[] { "-run", SerializationHelper.Instance.Serialize(test) }).Prepend("-automated"));
        var program = Path.ChangeExtension(typeof(SharedRun).Assembly.Location, OperatingSystem.IsWindows() ? "exe" : null);
        using var process = Process.Start(new ProcessStartInfo(program, ["@@", words])
        {
            RedirectStandardOutput = true,
            // The software renderer draws on the test's thread: on a busy machine one of its own can write to what has just been freed.
            Environment = { [Mark] = "1", ["LP_NUM_THREADS"] = "0" },
        })!;
        using var stop = token.Register(process.Kill);
        var (hasEnded, last) = (false, "its first test");
        while (await process.StandardOutput.ReadLineAsync(CancellationToken.None) is { } line)
        {
            if (!line.StartsWith("{\"$type\"", StringComparison.Ordinal)) continue;
            if (MessageSinkMessageDeserializer.Deserialize(line, null) is not { } message) continue;
            if (message is ITestStarting test) last = test.TestDisplayName;
            hasEnded |= message is ITestAssemblyFinished;
            Pass(message);
        }
        await process.WaitForExitAsync(CancellationToken.None);
        File.Delete(words);
        // Code 1 says only that a test has failed, which was reported.
        if (hasEnded && process.ExitCode is 0 or 1) return true;
        Console.Error.WriteLine($"A test process crashed with the code {process.ExitCode} at {last}.");
        return false;
    }

    void Pass(IMessageSinkMessage message)
    {
        lock (gate)
        {
            if (message is ITestAssemblyFinished end) ends.Add(end);
            else if (message is ITestAssemblyStarting start) Begin(start);
            else if (message is not (IDiscoveryStarting or IDiscoveryComplete)) sink.OnMessage(message);
        }
    }

    void Begin(ITestAssemblyStarting start)
    {
        if (assemblyId is null) sink.OnMessage(start);
        assemblyId = start.AssemblyUniqueID;
    }
}
