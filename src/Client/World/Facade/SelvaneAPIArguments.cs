/*
 * Carries the data of SelvaneAPI's events in objects that are filled once and have only getters,
 * so listeners called one after another read the same values.
 */
namespace Selvane;

public sealed class ScriptingFrameEventArgs(float timeSinceLastFrame) : EventArgs
{
    /// <summary>
    /// For NewSecond too this is the time passed to OnFrameStarted, not the length of a second.
    /// </summary>
    public float TimeSinceLastFrame { get; } = timeSinceLastFrame;
}

public sealed class ProgressUpdateEventArgs(float percentage) : EventArgs
{
    public float Percentage { get; } = percentage;
}

public sealed class ErrorEventArgs(string errorMessage) : EventArgs
{
    public string ErrorMessage { get; } = errorMessage;
}

public sealed class WaterEventArgs(bool underwater) : EventArgs
{
    public bool Underwater { get; } = underwater;
}

public sealed class ZoneEventArgs(string zoneName, string zoneType) : EventArgs
{
    public string ZoneName { get; } = zoneName;
    public string ZoneType { get; } = zoneType;
}

public sealed class RegionEventArgs(string regionName, bool entering) : EventArgs
{
    public string RegionName { get; } = regionName;
    public bool Entering { get; } = entering;
}
