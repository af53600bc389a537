namespace Diya;

public enum ScrollAxes { Vertical, Horizontal, Both }

public enum ScrollerVisibility
{
    /// <summary>Only while there is something to scroll to.</summary>
    Auto,
    Always,
    Hidden,
}

public enum TouchScrolling
{
    /// <summary>Stops at the ends.</summary>
    Clamped,
    /// <summary>Gives way a little at the ends and springs back.</summary>
    Elastic,
    None,
}

/// <summary>Shows a part of something larger. What is added to it goes into its content.</summary>
public partial class ScrollView : Element
{
    public const string ClassName = "scroll-view";
    readonly Element content = new();
    ScrollAxes axes;
    Vector2 overshoot;
    // What should come into sight as soon as it has its place.
    Element? wanted;
    ScrollerVisibility verticalScrollerVisibility, horizontalScrollerVisibility;

    public ScrollView()
    {
        Classes.Add(ClassName);
        Classes.Add("scroll-view--vertical");
        Viewport.Classes.Add("scroll-view__viewport");
        content.Classes.Add("scroll-view__content");
        Viewport.Add(content);
        AddInner(Viewport);
        AddInner(HorizontalScroller);
        AddInner(VerticalScroller);
        Viewport.On<GeometryChange>(_ => Measure());
        content.On<GeometryChange>(_ => Measure());
        motion = new(this);
        foreach (var scroller in (Scroller[])[VerticalScroller, HorizontalScroller])
        {
            scroller.OnChange(_ => PlaceContent());
            // A hand on the thumb ends every other movement.
            scroller.On<PointerDown>(_ => motion.Stop(), Way.Down);
        }
    }

    public override Element Content => content;

    /// <summary>The part that is seen; it cuts off the rest.</summary>
    public Element Viewport { get; } = new();
    public Scroller VerticalScroller { get; } = new();
    public Scroller HorizontalScroller { get; } = new(horizontal: true);

    public ScrollAxes Axes
    {
        get => axes;
        set
        {
            if (axes == value) return;
            axes = value;
            Classes.Set("scroll-view--vertical", value == ScrollAxes.Vertical);
            Classes.Set("scroll-view--horizontal", value == ScrollAxes.Horizontal);
            Classes.Set("scroll-view--both", value == ScrollAxes.Both);
            Measure();
        }
    }

    public ScrollerVisibility VerticalScrollerVisibility
    {
        get => verticalScrollerVisibility;
        set
        {
            verticalScrollerVisibility = value;
            Measure();
        }
    }

    public ScrollerVisibility HorizontalScrollerVisibility
    {
        get => horizontalScrollerVisibility;
        set
        {
            horizontalScrollerVisibility = value;
            Measure();
        }
    }

    /// <summary>How far the content is moved, from 0 to <see cref="LargestOffset"/>.</summary>
    public Vector2 Offset
    {
        get => new(HorizontalScroller.Value, VerticalScroller.Value);
        set
        {
            motion.Stop();
            MoveTo(value);
        }
    }

    public Vector2 LargestOffset => new(HorizontalScroller.High, VerticalScroller.High);

    /// <summary>Moves as little as it takes to show an element of the content.</summary>
    public void ScrollTo(Element element)
    {
        // It may have come just now and get its place only in this frame's layout.
        wanted = element;
        Schedule.Once(() => wanted = null, 1);
        BringIn(element);
    }

    void BringIn(Element element)
    {
        if (!content.Holds(element) || !element.HasPlace) return;
        var area = content.ToLocalArea(element.PanelArea);
        Offset = new(Nearest(Offset.X, area.X, area.Right, Viewport.Place.Width), Nearest(Offset.Y, area.Y, area.Bottom, Viewport.Place.Height));
    }

    static float Nearest(float offset, float start, float end, float seen) =>
        start < offset || end - start > seen ? start : end > offset + seen ? end - seen : offset;

    internal void MoveTo(Vector2 offset)
    {
        if (axes != ScrollAxes.Vertical) HorizontalScroller.Value = offset.X;
        if (axes != ScrollAxes.Horizontal) VerticalScroller.Value = offset.Y;
    }

    /// <summary>Moves the content beyond its ends, as far as it gives way to a finger.</summary>
    internal Vector2 Overshoot
    {
        get => overshoot;
        set
        {
            if (overshoot.Equals(value)) return;
            overshoot = value;
            PlaceContent();
        }
    }

    void PlaceContent() => content.Style.Translate = -Offset - overshoot;

    void Measure()
    {
        Vector2 seen = Viewport.Place.Size, whole = content.Place.Size;
        if (!(seen.X > 0 && seen.Y > 0)) return;
        Measure(HorizontalScroller, axes != ScrollAxes.Vertical, horizontalScrollerVisibility, whole.X, seen.X);
        Measure(VerticalScroller, axes != ScrollAxes.Horizontal, verticalScrollerVisibility, whole.Y, seen.Y);
        if (wanted is not null) BringIn(wanted);
    }

    static void Measure(Scroller scroller, bool scrolls, ScrollerVisibility visibility, float whole, float seen)
    {
        if (scrolls) scroller.Show(scroller.Value, whole, seen, visibility);
        else scroller.Show(0, 0, seen, ScrollerVisibility.Hidden);
    }
}
