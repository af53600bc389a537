using static Qel.QelContentPreload;

namespace Qel;

/// <summary>How far the world's data is on this device, as one value to draw from.</summary>
public readonly record struct PredownloadNumbers(Phase Phase, long Total, long Left, string Wave = "",
    float BytesPerSecond = 0, string Note = "", Reachability Connection = Reachability.LocalNetwork)
{
    public static PredownloadNumbers Now =>
        new(State, GrandTotal, Remaining, WaveName, QelContentPreload.BytesPerSecond, QelContentPreload.Note, Device.Reachability);

    public long Held => Math.Max(0, Total - Left);
    public float Fraction => Total < 1 ? 1 : Maths.Clamp01((float)(Held / (double)Total));
    public bool IsRunning => Phase == Phase.Running;
}
