namespace Selvane;

/// <summary>Pages of slots side by side, which the player swipes or flicks through. A slot may hand the bar a drag that began on it.</summary>
public sealed class PaginatedSkillBar : CanvasPart, ISwipedBar
{
    /// <summary>How far it follows a pull beyond its ends.</summary>
    const float Give = 0.35f;
    /// <summary>A finger that has held the bar still for so many seconds does not flick it.</summary>
    const double StillAfter = 0.1;

    public CanvasBox? viewport, content;
    public List<CanvasBox?> pages = [];
    public List<CanvasPicture?> indicatorDots = [];
    public int pageCount = 3, startPage;

    /// <summary>In units; and in units a second.</summary>
    public float swipeDistanceThreshold = 60, flickVelocityThreshold = 500;
    /// <summary>How briskly it settles, in shares of the way that is left, a second.</summary>
    public float snapSpeed = 14;
    public Colour dotActive = new(1, 0.85f, 0.4f), dotInactive = new(1, 1, 1, 0.35f);

    float pageWidth;
    bool isDragging, isSnapping;

    // Where the drag began, and where the strip would be if it gave way without end.
    float dragStart, pulled;
    float dragVelocity, sampledAt;
    double sampleTime;

    public int CurrentPage { get; private set; }
    public int PageCount => pageCount;

    float Target => -pageWidth * CurrentPage;
    float LastPage => pageWidth * (1 - pageCount);

    float Place
    {
        get => content.Live()?.AnchoredPosition.X ?? 0;
        set
        {
            if (content.Live() is { } strip) strip.AnchoredPosition = new(value, strip.AnchoredPosition.Y);
        }
    }

    public void NextPage() => Turn(1);
    public void PreviousPage() => Turn(-1);

    public void GoToPage(int index, bool animate)
    {
        if (pageCount < 1) return;
        CurrentPage = Math.Clamp(index, 0, pageCount - 1);
        isSnapping = animate;
        if (!animate) Place = Target;
        for (var i = 0; i < indicatorDots.Count; i++) indicatorDots[i].Live()?.Colour = i == CurrentPage ? dotActive : dotInactive;
    }

    public void OnBeginDrag(CanvasPointer pointer)
    {
        if (pageCount < 2 || content.Live() is null) return;
        isDragging = true;
        isSnapping = false;
        dragStart = sampledAt = Place;
        pulled = Beyond(Place, 1 / Give);
        // The move that made a drag of the press took the frame before.
        dragVelocity = 0;
        sampleTime = Clock.UnscaledTime - Clock.UnscaledStep;
    }

    public void OnDrag(CanvasPointer pointer)
    {
        if (!isDragging) return;
        pulled += pointer.Step.X / (Box.Canvas?.Scale ?? 1);
        Place = Beyond(pulled, Give);
        // Several moves can come in one frame.
        if (Clock.UnscaledTime <= sampleTime) return;
        dragVelocity = (Place - sampledAt) / (float)(Clock.UnscaledTime - sampleTime);
        sampledAt = Place;
        sampleTime = Clock.UnscaledTime;
    }

    public void OnEndDrag(CanvasPointer pointer)
    {
        if (!isDragging) return;
        isDragging = false;
        if (Clock.UnscaledTime - sampleTime > StillAfter) dragVelocity = 0;
        var way = Place - dragStart;
        var step = MathF.Abs(dragVelocity) > flickVelocityThreshold ? -MathF.Sign(dragVelocity)
            : MathF.Abs(way) > swipeDistanceThreshold ? -MathF.Sign(way)
            : 0;
        GoToPage(CurrentPage + step, animate: true);
    }

    protected override void OnEnabled()
    {
        for (var i = 0; i < pages.Count; i++) pages[i].Live()?.Object.Active = i < pageCount;
        for (var i = 0; i < indicatorDots.Count; i++) indicatorDots[i].Live()?.Object.Active = i < pageCount;
        viewport?.Resized += LayOut;
        LayOut();
        GoToPage(startPage, animate: false);
    }

    protected override void OnDisabled()
    {
        viewport?.Resized -= LayOut;
        isDragging = false;
    }

    protected override void OnFrame()
    {
        if (!isSnapping || isDragging) return;
        var place = Maths.Lerp(Place, Target, snapSpeed * Clock.UnscaledStep);
        isSnapping = MathF.Abs(place - Target) >= 0.5f;
        Place = isSnapping ? place : Target;
    }

    void Turn(int step)
    {
        if (pageCount > 1) GoToPage((CurrentPage + step + pageCount) % pageCount, animate: true);
    }

    void LayOut()
    {
        if (viewport.Live() is not { } view || content.Live() is not { } strip) return;
        pageWidth = view.Width;
        if (pageWidth <= 0) return;
        strip.Width = pageWidth * pageCount;
        for (var i = 0; i < pages.Count; i++)
        {
            if (pages[i].Live() is not { } page) continue;
            page.AnchoredPosition = new(pageWidth * i, page.AnchoredPosition.Y);
            page.Width = pageWidth;
        }
        Place = Target;
    }

    /// <summary>Stretches or shrinks what lies beyond the first and the last page.</summary>
    float Beyond(float place, float factor) =>
        place > 0 ? place * factor
        : place < LastPage ? LastPage + (place - LastPage) * factor
        : place;
}
