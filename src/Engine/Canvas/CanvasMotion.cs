namespace Diya;

/// <summary>Lets an element grow and slide into its place, and back out of it. It may be dragged meanwhile.</summary>
public sealed class CanvasMotion : CanvasPart
{
    // 0 away, 1 in its place.
    float share = 1, goal = 1;

    Vector3 ownScale;
    /// <summary>How far the motion has shifted the box from its own place.</summary>
    Vector2 moved;

    /// <summary>How large it is when it sets out, and how far off its place, in units.</summary>
    public float StartScale { get; set; } = 0.94f;
    public Vector2 StartOffset { get; set; }

    /// <summary>In seconds, also while the game pauses.</summary>
    public float Duration { get; set; } = 0.16f;

    public Easing.Curve Curve { get; set; } = Easing.OutCubic;

    public bool IsMoving => share != goal;

    /// <summary>Lets the box come in: from its start, or from where it is on its way out.</summary>
    public void MoveIn()
    {
        if (!IsMoving) Put(0);
        goal = 1;
    }

    /// <summary>Lets the box go. It stays away until it moves in again. To layouts, "Hide" means what the window itself does.</summary>
    public void MoveOut() => goal = 0;

    protected internal override void OnLateFrame()
    {
        if (IsMoving) Put(Maths.MoveTowards(share, goal, Duration > 0 ? Clock.UnscaledStep / Duration : 1));
    }

    protected internal override void OnDisabled()
    {
        goal = 1;
        if (share < 1) Put(1);
    }

    void Put(float to)
    {
        if (share >= 1) ownScale = Object.LocalScale;
        share = to;
        var way = share >= 1 ? 1 : Curve(share);
        Object.LocalScale = ownScale * Maths.LerpUnclamped(StartScale, 1, way);
        var offset = StartOffset * (1 - way);
        if (offset != moved) Box.AnchoredPosition += offset - moved;
        moved = offset;
    }
}
