namespace Diya;

/// <summary>Something large that lets one look past while it stands between the main camera and whom that is kept on.</summary>
[Order(ComponentStep.Followers)] // After the player, who takes the camera along: a house would flash up for a frame.
public abstract class InTheWay : Component
{
    /// <summary>It comes back a moment later, lest it flicker in a scuffle or while somebody runs along it.</summary>
    public const float StaysAway = 0.3f;

    double backAt = double.NegativeInfinity;

    /// <summary>Whether the look from the eye to its end passes through this.</summary>
    protected abstract bool Hides(Vector3 eye, Vector3 end);

    /// <summary>Called in every frame.</summary>
    protected abstract void Show(bool isInTheWay);

    protected internal override void OnLateFrame()
    {
        if (Camera.Main is { Subject: { } subject } camera && Hides(camera.Object.Position, subject)) backAt = Clock.UnscaledTime + StaysAway;
        Show(isInTheWay: Clock.UnscaledTime < backAt);
    }
}
