using Selvane;

namespace Tests;

/// <summary>Makes a door of any body: it opens three seconds after it was pressed, without a word to the realm.</summary>
public sealed class SlowDoor : Component, IWorldDoor
{
    double? pressedAt;

    public string DisplayName => "Door";
    public float CastSeconds => 3;
    public float OpeningProgress => Maths.Clamp01((float)(Clock.UnscaledTime - pressedAt ?? 0) / CastSeconds);
    public bool IsOpen => OpeningProgress >= 1;
    public bool IsOpening => pressedAt is not null && !IsOpen;
    public bool IsLocalCast => IsOpening;

    public bool InReach(Vector3 from) => true;
    public float ReachDistance(Vector3 from) => 0;
    public void Press() => pressedAt = Clock.UnscaledTime;

    public bool Cancel(string reason)
    {
        pressedAt = null;
        return true;
    }
}
