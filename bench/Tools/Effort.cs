using System.Diagnostics;
using System.Runtime;
using System.Runtime.InteropServices;

namespace Bench;

/// <summary>
/// What something took, in milliseconds: by the clock, and of this thread's and the whole program's processor time. On a busy machine only
/// the last two mean what they do on a quiet one.
/// </summary>
readonly partial record struct Effort(double Clock, int Frames, double Own, double All, double Compiling)
{
    public static Effort Now =>
        new(Stopwatch.GetElapsedTime(0).TotalMilliseconds, Diya.Clock.Frame, OwnTime, Environment.CpuUsage.TotalTime.TotalMilliseconds,
        JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds);

    public static Effort Of(Action work)
    {
        var start = Now;
        work();
        return Now - start;
    }

    public static Effort operator -(Effort end, Effort start) =>
        new(end.Clock - start.Clock, end.Frames - start.Frames, end.Own - start.Own, end.All - start.All, end.Compiling - start.Compiling);

    public override string ToString() =>
        $"{Clock:0} ms in {Frames} frames (processor: {Own:0} of the frame's thread, {Compiling:0} of it compiling, {All:0} in all)";

    const int ThisThread = 3;

    static double OwnTime
    {
        get
        {
            _ = GetTime(ThisThread, out var time);
            return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
        }
    }

    [StructLayout(LayoutKind.Sequential)]
    readonly struct Moment
    {
        public readonly long Seconds, Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out Moment time);
}
