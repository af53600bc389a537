namespace Diya;

/// <summary>A value between two ends. Without a handle, and not interactable, it is a bar.</summary>
public sealed class CanvasSlider : CanvasControl, IDraggable
{
    float value;

    public event Action<float>? Changed;

    public float Low { get; set => SetEnd(ref field, value); }
    public float High { get; set => SetEnd(ref field, value); } = 1;
    public bool InWholeSteps { get; set; }

    /// <summary>It runs from the bottom up, and not from the left.</summary>
    public bool IsUpright { get; set; }

    /// <summary>Reaches from the beginning of its parent to the value.</summary>
    public CanvasBox? Fill { get; set; }

    /// <summary>Is anchored at the value within its parent.</summary>
    public CanvasBox? Handle { get; set; }

    public float Value
    {
        get => value;
        set
        {
            if (Set(value)) Guarded.Raise(Changed, this.value);
        }
    }

    /// <summary>The value from 0 at the low end to 1 at the high one.</summary>
    public float Share { get => Maths.InverseLerp(Low, High, value); set => Value = Maths.Lerp(Low, High, value); }

    internal override bool DragsAtOnce => true;

    public void SetSilently(float to) => Set(to);

    public void OnDrag(CanvasPointer pointer)
    {
        var track = (Handle ?? Fill)?.Parent ?? Box;
        if (!IsUsable || !track.TryLocalPoint(pointer.Position, out var at)) return;
        var area = track.Rect;
        Share = IsUpright ? Maths.InverseLerp(area.Y, area.Bottom, at.Y) : Maths.InverseLerp(area.X, area.Right, at.X);
    }

    internal override void Press(CanvasPointer pointer) => OnDrag(pointer);

    protected internal override void OnEnabled() => Set(value);
    protected internal override void OnCopied(Component original) => value = ((CanvasSlider)original).value;

    void SetEnd(ref float end, float to)
    {
        if (float.IsFinite(to)) end = to;
        Set(value);
    }

    bool Set(float to)
    {
        var before = value;
        if (!float.IsNaN(to)) value = Math.Clamp(InWholeSteps ? MathF.Round(to) : to, Low, MathF.Max(Low, High));
        Fill?.UpperAnchor = AtValue(Fill.UpperAnchor);
        Handle?.LowerAnchor = AtValue(Handle.LowerAnchor);
        Handle?.UpperAnchor = AtValue(Handle.UpperAnchor);
        return value != before;
    }

    Vector2 AtValue(Vector2 anchor) => IsUpright ? new(anchor.X, Share) : new(Share, anchor.Y);
}
