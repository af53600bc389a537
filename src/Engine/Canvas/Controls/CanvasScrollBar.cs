namespace Diya;

/// <summary>An upright bar whose thumb shows which part of something is in view.</summary>
public sealed class CanvasScrollBar : CanvasControl, IDraggable
{
    const float ShortestThumb = 0.08f;

    float value = 1;

    // Where the thumb was taken, from its foot, in shares of the track.
    float grip;

    public event Action<float>? Changed;

    public CanvasBox? Thumb { get; set; }

    /// <summary>1 at the top, 0 at the foot.</summary>
    public float Value
    {
        get => value;
        set
        {
            var before = this.value;
            SetSilently(value);
            if (this.value != before) Guarded.Raise(Changed, this.value);
        }
    }

    /// <summary>How much of the whole is in view.</summary>
    public float InView
    {
        get;
        set
        {
            field = MathF.Max(ShortestThumb, Maths.Clamp01(value));
            SetSilently(this.value);
        }
    } = 0.25f;

    float Foot => value * (1 - InView);

    internal override bool DragsAtOnce => true;

    public void SetSilently(float to)
    {
        value = Maths.Clamp01(to);
        Thumb?.LowerAnchor = new(Thumb.LowerAnchor.X, Foot);
        Thumb?.UpperAnchor = new(Thumb.UpperAnchor.X, Foot + InView);
    }

    public void OnDrag(CanvasPointer pointer)
    {
        if (IsUsable && InView < 1) Value = (ShareAt(pointer) - grip) / (1 - InView);
    }

    internal override void Press(CanvasPointer pointer)
    {
        grip = ShareAt(pointer) - Foot;
        if (grip < 0 || grip > InView) grip = InView / 2;
        OnDrag(pointer);
    }

    float ShareAt(CanvasPointer pointer) =>
        Box.TryLocalPoint(pointer.Position, out var at) && Box.Area is { Height: > 0 } track ? (at.Y - track.Y) / track.Height : Foot + grip;
}
