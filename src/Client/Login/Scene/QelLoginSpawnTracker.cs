namespace Qel;

/// <summary>Counts what the login scene still waits for: its creatures and fires.</summary>
public static class QelLoginSpawnTracker
{
    public static int Pending { get; private set; }

    public static void Begin() => Pending++;
    public static void End() => Pending = Math.Max(0, Pending - 1);
    public static void Reset() => Pending = 0;

    [OnLoad(StartStep.GameParts)]
    static void ResetOnLoad() => Reset();
}
