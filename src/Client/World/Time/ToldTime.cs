namespace Qel;

/// <summary>A server's time in Unix milliseconds: as it was last told, and going on by the device's clock since then.</summary>
public struct ToldTime
{
    double heardAt;

    /// <summary>The value as the server told it; 0 until then.</summary>
    public long Told { get; private set; }

    public readonly long Now => Told > 0 ? Told + (long)((Clock.RealTime - heardAt) * 1000) : 0;

    /// <summary>Without a time in a reply, the last one goes on.</summary>
    public void Hear(long milliseconds)
    {
        if (milliseconds > 0) (Told, heardAt) = (milliseconds, Clock.RealTime);
    }
}
