using SkiaSharp;

namespace Diya;

// What an element shows, and how far it reaches. Whoever changes it says so before the change, so that the region it covered is painted
// anew as well.
public partial class Element
{
    /// <summary>How much of an element differs from its last painting.</summary>
    enum Unrest : byte { No, Own, All }

    // Replaced, never changed: a step may add or remove steps while they run.
    Action<Brush>[] paintSteps = [];
    PaintedSteps? drawing;
    Rect reach;
    bool knowsReach;
    Unrest unrest;

    /// <summary>
    /// Adds drawing of your own: above the element's ground and border, below its children, and in the order of the calls. It may leave the
    /// element's box. The action runs when the element is first shown, when its size or style changes, and after <see cref="Repaint"/>, not
    /// every frame.
    /// </summary>
    public void AddPaintStep(Action<Brush> step)
    {
        Repaint();
        paintSteps = [.. paintSteps, step];
    }

    public void RemovePaintStep(Action<Brush> step)
    {
        var at = Array.IndexOf(paintSteps, step);
        if (at < 0) return;
        Repaint();
        paintSteps = [.. paintSteps[..at], .. paintSteps[(at + 1)..]];
    }

    /// <summary>Has the element, and only its region, painted anew in this frame.</summary>
    public void Repaint()
    {
        Disturb(Unrest.Own);
        drawing?.Forget();
        ForgetReach();
    }

    /// <summary>
    /// Runs the paint steps again, but has only these areas of the element, in local units, painted anew: for a large element of which
    /// little changes, such as the rim of a window. What the steps do otherwise must stay as it was.
    /// </summary>
    public void Repaint(params ReadOnlySpan<Rect> areas)
    {
        drawing?.Forget();
        ForgetReach();
        if (!HasPlace || Panel?.Picture is not { } picture) return;
        SpoilSwings(picture, this);
        foreach (var area in areas) picture.Spoil(SeenOnPanel(area), Panel);
    }

    /// <summary>Shows what this kind of element has besides its box, in local units.</summary>
    private protected virtual void PaintContent(SKCanvas canvas, float opacity) { }

    /// <summary>How far that reaches, in local units; empty when there is nothing.</summary>
    private protected virtual Rect ContentReach => default;

    internal void PaintOwn(SKCanvas canvas, float opacity)
    {
        if (Now.Visibility == Visibility.Hidden) return;
        BoxLooks.Paint(canvas, Box, Now, opacity);
        PaintContent(canvas, opacity);
        if (paintSteps.Length > 0) Drawing.Paint(canvas, opacity);
        if (LivePicture is { } live) Panel!.Picture!.Watch(this, live);
    }

    /// <summary>The picture in it that changes by itself, or has yet to arrive.</summary>
    internal Picture? LivePicture =>
        Now.BackgroundImage is { IsLive: true } or { IsPending: true } ? Now.BackgroundImage : paintSteps.Length > 0 ? drawing?.Live : null;

    /// <summary>Its live picture shows something else.</summary>
    internal void FollowLivePicture() => Disturb(Unrest.Own);

    /// <summary>Whether nothing it paints lies over something else it paints, so that it can be faded without an extra picture.</summary>
    internal bool FadesByItself => BoxLooks.CountLayers(Now) + (ContentReach.IsEmpty ? 0 : 1) + (paintSteps.Length > 0 ? 1 : 0) <= 1;

    /// <summary>Whether anything but its children can be seen.</summary>
    internal bool PaintsItself => Now.Visibility == Visibility.Visible && (BoxLooks.HasLook(Now) || !ContentReach.IsEmpty || paintSteps.Length > 0);

    PaintedSteps Drawing => (drawing ??= new()).Of(this, paintSteps);

    /// <summary>The area that the element covers without its children, in local units.</summary>
    internal Rect OwnReach
    {
        get
        {
            if (Now.Visibility == Visibility.Hidden) return default;
            var own = Rect.Union(BoxLooks.Reach(Box, Now), ContentReach);
            return paintSteps.Length > 0 ? Rect.Union(own, Drawing.Reach) : own;
        }
    }

    /// <summary>Everything that the element and those in it cover, in local units.</summary>
    internal Rect Reach
    {
        get
        {
            if (knowsReach) return reach;
            reach = default;
            for (var i = 0; i < Inner.Count; i++)
                if (Inner[i].HasPlace && Inner[i].Now.Display != Display.None) reach = Rect.Union(reach, Inner[i].InParent.Around(Inner[i].Reach));
            if (Now.Overflow == Overflow.Hidden) reach = Rect.Intersect(reach, Box);
            reach = Rect.Union(reach, OwnReach);
            if (Now.Filter.Blur > 0) reach = reach.Grown(Now.Filter.Blur * 3);
            knowsReach = true;
            return reach;
        }
    }

    void ForgetReach()
    {
        knowsReach = false;
        for (var above = Parent; above is { knowsReach: true }; above = above.Parent) above.knowsReach = false;
    }

    /// <summary>The region of the panel on which an area of this element can be seen; empty when it cannot.</summary>
    Rect SeenOnPanel(Rect area)
    {
        for (var at = this; ; at = at.Parent)
        {
            if (at.Now is { Display: Display.None } or { Opacity: <= 0 }) return default;
            area = at.InParent.Around(area);
            if (at.Parent is not { } parent) return area;
            if (parent.Now.Overflow == Overflow.Hidden) area = Rect.Intersect(area, parent.Box);
            if (area.IsEmpty) return default;
        }
    }

    bool IsAllRestless => unrest == Unrest.All;

    /// <summary>Everything in it is about to change, move or go.</summary>
    internal void DisturbAll() => Disturb(Unrest.All);

    void Disturb(Unrest what, bool onlyItsShowing = false)
    {
        if (!HasPlace || Panel?.Picture is not { } picture) return;
        SpoilSwings(picture, onlyItsShowing ? Parent : this);
        if (unrest >= what) return;
        if (unrest == Unrest.No) picture.Restless.Add(this);
        unrest = what;
        picture.Spoil(SeenOnPanel(what == Unrest.All ? Reach : OwnReach), Panel);
    }

    static void SpoilSwings(UiPicture picture, Element? from)
    {
        if (picture.Swinging.Count == 0) return;
        for (var at = from; at is not null; at = at.Parent) at.Swing?.Spoil();
    }

    /// <summary>Everything is where it belongs now: marks the region that the element covers after the change.</summary>
    internal void ComeToRest()
    {
        var what = unrest;
        unrest = Unrest.No;
        if (Panel is { Picture: { } picture } && HasPlace) picture.Spoil(SeenOnPanel(what == Unrest.All ? Reach : OwnReach), Panel);
    }

    /// <summary>Called before a style property changes.</summary>
    void BeforeChange(Property property)
    {
        var affects = property.Affects;
        if (affects == Affects.Showing)
        {
            Disturb(Unrest.All, onlyItsShowing: true);
            if (property != Properties.Translate) StartSwing();
        }
        else if ((affects & Affects.Showing) != 0) Disturb(Unrest.All);
        else if ((affects & (Affects.Paint | Affects.Text | Affects.Ink)) != 0) Disturb(Unrest.Own);
    }

    /// <summary>Set while the element is being scaled, turned or faded.</summary>
    internal Swing? Swing { get; private set; }

    void StartSwing()
    {
        if (Panel?.Picture is not { } picture) return;
        if (Swing is null) picture.Swinging.Add(this);
        (Swing ??= new(this)).Move();
    }

    /// <summary>Makes its finished picture, or ends the swing. False when it has ended.</summary>
    internal bool GoOnSwinging()
    {
        if (Swing!.Prepare(glides is { Count: > 0 })) return true;
        Swing = null;
        return false;
    }

    /// <summary>Called after style properties changed.</summary>
    void Settled(Affects effects)
    {
        if (effects == Affects.Nothing) return;
        if ((effects & Affects.Layout) != 0) MarkLayout();
        if ((effects & (Affects.Text | Affects.Ink)) != 0) RefreshText(effects);
        if ((effects & (Affects.Paint | Affects.Text | Affects.Ink)) != 0) drawing?.Forget();
        ForgetReach();
    }

    /// <summary>The style of the element's text changed.</summary>
    private protected virtual void RefreshText(Affects effects) { }

    void Resized() => drawing?.Forget();
}
