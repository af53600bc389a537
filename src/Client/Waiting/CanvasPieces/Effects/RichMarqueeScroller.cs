namespace Selvane;

/// <summary>Lets a line that is longer than its box run past, with a rest at either end.</summary>
public sealed class RichMarqueeScroller : Component, IMayLeaveScreen
{
    /// <summary>The one beside it and its parent, when not set.</summary>
    public CanvasLabel? richLabel;
    public CanvasBox? viewport;

    /// <summary>In units a second.</summary>
    public float speed = 35;
    /// <summary>In seconds.</summary>
    public float pauseDuration = 1.2f;
    /// <summary>The room that is left behind the text at its end.</summary>
    public float endGap = 12;

    string? lastText;
    float textWidth, viewportWidth, elapsed;
    bool needsScroll;

    public void ResolveRefs()
    {
        richLabel ??= Get<CanvasLabel>();
        viewport ??= richLabel?.Box.Parent;
    }

    public void Refresh()
    {
        if (richLabel.Live() is not { } label || viewport.Live() is not { } view) return;
        lastText = label.Text;
        elapsed = 0;
        textWidth = label.PreferredWidth;
        viewportWidth = view.Width;
        needsScroll = textWidth > viewportWidth + 0.5f;
        if (!needsScroll)
        {
            ResetVisualState();
            return;
        }
        label.Wrap = false;
        label.Ellipsis = false;
        label.Box.LowerAnchor = Vector2.Zero;
        label.Box.UpperAnchor = Vector2.Up;
        label.Box.Pivot = new(0, 0.5f);
        label.Box.Width = textWidth;
        label.Box.AnchoredPosition = Vector2.Zero;
    }

    public void ResetVisualState()
    {
        if (richLabel.Live() is not { } label) return;
        label.Ellipsis = true;
        label.Box.Pivot = new(0.5f, 0.5f);
        label.Box.Stretch();
    }

    protected override void OnEnabled()
    {
        ResolveRefs();
        Refresh();
    }

    protected override void OnDisabled() => ResetVisualState();

    protected override void OnFrame()
    {
        if (richLabel.Live() is not { } label || viewport.Live() is not { } view) return;
        if (label.Text != lastText || view.Width != viewportWidth) Refresh();
        if (!needsScroll) return;
        elapsed += Clock.Step;
        var way = textWidth - viewportWidth + endGap;
        var travel = way / MathF.Max(speed, 1);
        var moment = Maths.Repeat(elapsed, travel + 2 * pauseDuration) - pauseDuration;
        label.Box.AnchoredPosition = new(-way * Maths.Clamp01(moment / travel), 0);
    }
}
