using System.Diagnostics;
using Xunit.Runner.Common;
using Xunit.Sdk;

namespace Tests;

/// <summary>
/// One run in several processes, reported as one. All know all the tests, and each takes the next class as soon as it is free: some take
/// minutes, and nobody has to know which.
/// </summary>
sealed class SharedRun(IMessageSink sink)
{
    /// <summary>Names the folder with a file for each class that was taken.</summary>
    const string Mark = "QEL_TESTS_TAKEN";
    const int Crashed = 7;

    static readonly string? taken = Environment.GetEnvironmentVariable(Mark);

    readonly Lock gate = new();
    readonly List<ITestAssemblyFinished> ends = [];
    string? assemblyId;

    /// <summary>Whether this process is one of several.</summary>
    public static bool IsPart => taken is not null;

    /// <summary>False when another process has that class already.</summary>
    public static bool Take(string classId)
    {
        var file = Path.Combine(taken!, classId);
        try
        {
            File.Open(file, FileMode.CreateNew).Dispose();
            return true;
        }
        catch (IOException) when (File.Exists(file))
        {
            return false;
        }
    }

    public async Task Run(IReadOnlyCollection<ITestCase> cases, CancellationToken token)
    {
        var watch = Stopwatch.StartNew();
        var folder = Directory.CreateTempSubdirectory("qel-taken-").FullName;
        // One word to a line, since a command line would be too short for them.
        var words = Path.Combine(folder, "words");
        File.WriteAllLines(words, cases.SelectMany(test => new[] { "-run", SerializationHelper.Instance.Serialize(test) }).Prepend("-automated"));
        var parts = Math.Min(Environment.ProcessorCount, cases.DistinctBy(test => test.TestClassName).Count());
        var whole = await Task.WhenAll(Enumerable.Range(0, parts).Select(_ => RunPart(words, token)));
        Directory.Delete(folder, recursive: true);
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
    async Task<bool> RunPart(string words, CancellationToken token)
    {
        var program = Path.ChangeExtension(typeof(SharedRun).Assembly.Location, OperatingSystem.IsWindows() ? "exe" : null);
        using var process = Process.Start(new ProcessStartInfo(program, ["@@", words])
        {
            RedirectStandardOutput = true,
            // The software renderer draws on the test's thread: on a busy machine one of its own can write to what has just been freed.
            Environment = { [Mark] = Path.GetDirectoryName(words), ["LP_NUM_THREADS"] = "0" },
        })!;
        using var stop = token.Register(process.Kill);
        var hasEnded = false;
        var last = "its first test";
        while (await process.StandardOutput.ReadLineAsync(CancellationToken.None) is { } line)
        {
            if (!line.StartsWith("{\"$type\"", StringComparison.Ordinal)) continue;
            if (MessageSinkMessageDeserializer.Deserialize(line, null) is not { } message) continue;
            if (message is ITestStarting test) last = test.TestDisplayName;
            hasEnded |= message is ITestAssemblyFinished;
            Pass(message);
        }
        await process.WaitForExitAsync(CancellationToken.None);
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
