namespace Diya;

/// <summary>Something large that lets one look past while it stands between the main camera and whom that is kept on. Its shadow stays.</summary>
[Order(ComponentStep.Followers)] // After the player, who takes the camera along: a house would flash up for a frame.
public abstract class InTheWay : Component
{
    /// <summary>It comes back a moment later, lest it flicker in a scuffle or while somebody runs along it.</summary>
    public const float StaysAway = 0.3f;

    double backAt = double.NegativeInfinity;

    /// <summary>Whether one looks past it just now, as if it were not there.</summary>
    public bool IsLookedPast { get; private set; }

    /// <summary>The distance from the camera, in metres, within which anything fills its picture, even if it is no thicker than a pole.</summary>
    protected const float ArmsReach = 2.2f;

    /// <summary>The part of it that goes out of the picture.</summary>
    protected virtual SceneObject Look => Object;

    /// <summary>Whether it gives way to the camera's second subject, too.</summary>
    protected virtual bool ShowsBoth => false;

    /// <summary>Whether the look from the eye to its end passes through this, or this is right before the eye.</summary>
    protected abstract bool Hides(Vector3 eye, Vector3 end);

    /// <summary>Called in every frame.</summary>
    protected virtual void Show(bool isInTheWay)
    {
        if (isInTheWay == IsLookedPast) return;
        IsLookedPast = isInTheWay;
        Look.LooksPast += isInTheWay ? 1 : -1;
    }

    /// <summary>Whether a box is so close to the eye that it would fill much of the picture, though one may see past it.</summary>
    protected static bool IsRightBefore(Vector3 eye, Vector3 end, in Bounds box)
    {
        var way = end - eye;
        // Zoomed in, the camera stands close to the player: what is behind that one is in nobody's way.
        var half = MathF.Min(ArmsReach, 0.8f * way.Length) / 2;
        return box.SquaredDistance(eye + way.Normalised * half) < half * half;
    }

    protected internal override void OnLateFrame()
    {
        if (Camera.Main is { Subject: { } subject } camera && IsBefore(camera, subject)) backAt = Clock.UnscaledTime + StaysAway;
        Show(isInTheWay: Clock.UnscaledTime < backAt);
    }

    bool IsBefore(Camera camera, Vector3 subject)
    {
        var eye = camera.Object.Position;
        return Hides(eye, subject) || ShowsBoth && camera.SecondSubject is { } second && Hides(eye, second);
    }
}
