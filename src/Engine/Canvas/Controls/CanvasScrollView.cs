namespace Diya;

/// <summary>Moves a box that hangs from the top of a smaller one up and down, by the wheel, by dragging and by a bar.</summary>
public sealed class CanvasScrollView : CanvasPart, IScrollable, IDraggable, IBoxContent
{
    const int LinesPerNotch = 3;

    /// <summary>With its <see cref="Offset"/>.</summary>
    public event Action<float>? Scrolled;

    public CanvasBox? Viewport { get; set; }
    public CanvasBox? Content { get; set; }

    /// <summary>Shown only while there is something to scroll.</summary>
    public CanvasScrollBar? Bar { get; set; }

    /// <summary>Units for each line that the wheel turns.</summary>
    public float Sensitivity { get; set; } = 24;

    /// <summary>How much of the content lies above the view.</summary>
    public float Offset
    {
        get => Content.Live()?.AnchoredPosition.Y ?? 0;
        set
        {
            if (Content.Live() is not { } content || Viewport.Live() is not { } viewport) return;
            var (before, spare) = (Offset, Spare);
            content.AnchoredPosition = new(content.AnchoredPosition.X, Math.Clamp(value, 0, spare));
            Bar?.Object.Active = spare > 0.5f;
            Bar?.InView = viewport.Height / MathF.Max(1, content.Height);
            Bar?.SetSilently(VerticalPosition);
            if (Offset != before) Guarded.Raise(Scrolled, Offset);
        }
    }

    /// <summary>1 at the top, 0 at the end.</summary>
    public float VerticalPosition { get => 1 - Maths.InverseLerp(0, Spare, Offset); set => Offset = (1 - Maths.Clamp01(value)) * Spare; }

    float Spare => MathF.Max(0, (Content?.Height ?? 0) - (Viewport?.Height ?? 0));

    public void OnScroll(CanvasPointer pointer) => Offset += pointer.Wheel.Y * LinesPerNotch * Sensitivity;

    public void OnDrag(CanvasPointer pointer)
    {
        if (Box.TryLocalPoint(pointer.Position, out var to) && Box.TryLocalPoint(pointer.Position - pointer.Step, out var from))
            Offset += to.Y - from.Y;
    }

    float IBoxContent.Wanted(BoxFit side) => Content?.Wanted(side) ?? 0;

    protected internal override void OnCreated()
    {
        Content?.Resized += KeepWithinEnds;
        Viewport?.Resized += KeepWithinEnds;
        Bar?.Changed += position => VerticalPosition = position;
    }

    protected internal override void OnStarted() => KeepWithinEnds();

    void KeepWithinEnds() => Offset = Offset;
}
