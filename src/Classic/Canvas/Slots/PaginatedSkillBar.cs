namespace Selvane;

/// <summary>
/// Pages of skill slots side by side, of which one is seen. The player swipes to the next or flicks at it; a drag that begins on a slot is
/// handed to the bar.
/// </summary>
public sealed class PaginatedSkillBar : CanvasPart, ISwipedBar
{
    const float Stretch = 0.35f, NearEnough = 0.5f, ShortestSample = 0.0001f;

    public CanvasBox? viewport, content;
    public List<CanvasBox> pages = [];
    public List<CanvasPicture> indicatorDots = [];
    public int pageCount = 3, startPage;

    /// <summary>How far a slow drag must go to turn the page, in units of the canvas.</summary>
    public float swipeDistanceThreshold = 60;

    /// <summary>How fast a drag of any length must end to turn it, in units a second.</summary>
    public float flickVelocityThreshold = 500;

    public float snapSpeed = 14;
    public Colour dotActive = new(1, 0.85f, 0.4f), dotInactive = new(1, 1, 1, 0.35f);

    float pageWidth, targetX, dragStartContentX, lastDragSampleContentX, dragVelocity;
    double lastDragSampleTime;
    bool isDragging, isSnapping;

    public int CurrentPage { get; private set; }
    public int PageCount => pageCount;

    float ContentX
    {
        get => content?.AnchoredPosition.X ?? 0;
        set => content?.AnchoredPosition = new(value, content.AnchoredPosition.Y);
    }

    public void NextPage() => Turn(1);
    public void PreviousPage() => Turn(-1);

    public void GoToPage(int index, bool animate)
    {
        if (pageCount <= 0) return;
        CurrentPage = Math.Clamp(index, 0, pageCount - 1);
        targetX = -pageWidth * CurrentPage;
        isSnapping = animate;
        if (!animate) ContentX = targetX;
        for (var i = 0; i < indicatorDots.Count; i++) indicatorDots[i].Colour = i == CurrentPage ? dotActive : dotInactive;
    }

    public void OnBeginDrag(CanvasPointer pointer)
    {
        if (pageCount < 2 || content is null) return;
        (isDragging, isSnapping, dragVelocity, lastDragSampleTime) = (true, false, 0, Clock.UnscaledTime);
        dragStartContentX = lastDragSampleContentX = ContentX;
    }

    public void OnDrag(CanvasPointer pointer)
    {
        if (!isDragging) return;
        var (x, last) = (ContentX + pointer.Step.X / (Box.Canvas?.Scale ?? 1), pageWidth * (1 - pageCount));
        // Beyond the first and the last page it gives way only a little.
        x = x > 0 ? x * Stretch : x < last ? last + (x - last) * Stretch : x;
        ContentX = x;
        dragVelocity = (x - lastDragSampleContentX) / MathF.Max((float)(Clock.UnscaledTime - lastDragSampleTime), ShortestSample);
        (lastDragSampleContentX, lastDragSampleTime) = (x, Clock.UnscaledTime);
    }

    public void OnEndDrag(CanvasPointer pointer)
    {
        if (!isDragging) return;
        isDragging = false;
        var way = MathF.Abs(dragVelocity) > flickVelocityThreshold ? dragVelocity
            : ContentX - dragStartContentX is var moved && MathF.Abs(moved) > swipeDistanceThreshold ? moved
            : 0;
        GoToPage(CurrentPage - MathF.Sign(way), animate: true);
    }

    protected override void OnEnabled()
    {
        (isDragging, pageWidth) = (false, 0);
        for (var i = 0; i < pages.Count; i++) pages[i].Object.Active = i < pageCount;
        for (var i = 0; i < indicatorDots.Count; i++) indicatorDots[i].Object.Active = i < pageCount;
        LayOut();
        GoToPage(startPage, animate: false);
    }

    protected override void OnFrame()
    {
        if (viewport?.Rect.Width != pageWidth) LayOut();
        if (!isSnapping || isDragging || content is null) return;
        var x = Maths.Lerp(ContentX, targetX, Maths.Clamp01(snapSpeed * Clock.UnscaledStep));
        isSnapping = MathF.Abs(x - targetX) >= NearEnough;
        ContentX = isSnapping ? x : targetX;
    }

    void Turn(int by)
    {
        if (pageCount > 1) GoToPage((CurrentPage + by + pageCount) % pageCount, animate: true);
    }

    void LayOut()
    {
        if (viewport is null || content is null) return;
        pageWidth = viewport.Rect.Width;
        if (pageWidth <= 0) return;
        content.Size = new(pageWidth * pageCount, content.Size.Y);
        foreach (var (number, page) in pages.Index())
        {
            page.AnchoredPosition = new(pageWidth * number, page.AnchoredPosition.Y);
            page.Size = new(pageWidth, page.Size.Y);
        }
        ContentX = targetX = -pageWidth * CurrentPage;
    }
}
