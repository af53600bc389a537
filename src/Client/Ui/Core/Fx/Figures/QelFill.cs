namespace Qel;

/// <summary>Shows how full a bar is by the size of its filling: a share of the size that the layout gives it, or of a range.</summary>
public sealed class QelFill
{
    /// <summary>A smaller change is not seen.</summary>
    const float Finest = 0.0005f;

    const float GlideSeconds = 0.25f;

    readonly Element? el;
    readonly bool horizontal;
    (float Min, float Max)? range;
    float? full, last;
    Element? track;
    bool isMeasuring;

    /// <summary>The filling's size in its own style, before it was given another.</summary>
    (Length? Size, Length? FarEdge) natural;

    public QelFill(Element? el, bool horizontal = true, bool animate = false)
    {
        this.el = el;
        this.horizontal = horizontal;
        if (el is null) return;
        if (animate) QelHudFx.AnimateWidth(el, GlideSeconds);
        el.On<GeometryChange>(_ =>
        {
            if (full is null) Apply();
        });
    }

    /// <summary>Empty and full are these two sizes, whatever the layout says.</summary>
    public QelFill Pixels(float min, float max)
    {
        range = min >= 0 ? (min, max) : null;
        return this;
    }

    /// <summary>A filling that has not been laid out yet shows the share as soon as it is.</summary>
    public void Set(float frac)
    {
        frac = Maths.Clamp01(frac);
        if (el is null || last is { } shown && MathF.Abs(frac - shown) < Finest) return;
        last = frac;
        Apply();
    }

    void Apply()
    {
        if (last is not { } share || isMeasuring) return;
        if (range is var (min, max)) Size = Maths.Lerp(min, max, share);
        else if ((full ??= Measure()) is { } whole) Size = share * whole;
    }

    float? Measure()
    {
        var size = horizontal ? el!.Resolved.Width : el!.Resolved.Height;
        if (!(size > 0)) return null;
        natural = (Size, FarEdge);
        // A filling that is stretched between two edges takes no size of its own.
        FarEdge = Length.Auto;
        if (track is null) (track = el.Parent)?.On<GeometryChange>(MeasureAnew);
        return size;
    }

    /// <summary>Gives the filling back to the layout for an unseen moment; without a glide, which would be measured on its way.</summary>
    void MeasureAnew(GeometryChange change)
    {
        if (full is null || isMeasuring || change.Place.Size == change.Previous.Size) return;
        isMeasuring = true;
        var glides = el!.Style.Transitions;
        el.Style.Transitions = [];
        (Size, FarEdge) = natural;
        el.Schedule.AfterLayout(() =>
        {
            full = null;
            isMeasuring = false;
            Apply();
            el.Style.Transitions = glides;
        });
    }

    Length? Size
    {
        get => horizontal ? el!.Style.Width : el!.Style.Height;
        set
        {
            if (horizontal) el!.Style.Width = value;
            else el!.Style.Height = value;
        }
    }

    Length? FarEdge
    {
        get => horizontal ? el!.Style.Right : el!.Style.Top;
        set
        {
            if (horizontal) el!.Style.Right = value;
            else el!.Style.Top = value;
        }
    }
}
