using Selvane;

namespace Qel;

/// <summary>
/// Enters into the room what the screen shows now, by how much it matters that it stays in sight: words, bars and whatever can be pressed, the rims
/// of windows, people in the middle of a fight. Behind an open window or a question nothing counts, since nobody reads or presses it there.
/// </summary>
sealed class ScreenChart(FreeRoom room)
{
    const string InTheWorld = "qel-in-world";
    /// <summary>Above the notices lie things that come and go too fast to step aside for, such as the card at the pointer.</summary>
    const float TopOrder = QelOverlay.SortingOrder;
    /// <summary>The weight of each square. Small pictures are things and buttons.</summary>
    const int Ground = 1, Thing = 8, Window = 10, Person = 30, Words = 60, Bar = 60, Border = 60, Control = 120, Another = 200, Edge = 400;
    /// <summary>In units.</summary>
    const float LargestThing = 400;
    /// <summary>How high the bars of progress and of health are: a rule is lower, a pane higher.</summary>
    const float ThinnestBar = 8, ThickestBar = 50;
    /// <summary>As much of a window's rim as has to stay in sight, and what stands in the middle of the upper one.</summary>
    const float Rim = 16, CrestWidth = 130, CrestHeight = 44;
    /// <summary>Room that stays free at the screen's edge.</summary>
    const float Margin = 16;
    const float PersonHeight = 2.5f, PersonBreadth = 0.45f;
    /// <summary>How much higher a giant is with the name over the head.</summary>
    const float WithName = 1.2f;

    readonly List<ShownPart> parts = [];
    readonly List<(CanvasGraphic Graphic, Rect Area)> graphics = [];
    /// <summary>Windows and veils, from the front to the back.</summary>
    readonly List<(Rect Area, Element Element)> covers = [];

    /// <summary>How many units a pixel measures.</summary>
    float scale;

    /// <summary>Something is asked in front of all windows.</summary>
    public bool HasQuestion { get; private set; }

    public void Draw(Panel units)
    {
        HasQuestion = false;
        scale = 1 / units.PixelsPerUnit;
        var (width, height) = (Screen.Width * scale, Screen.Height * scale);
        room.Clear(new(width, height));
        var insets = units.SafeInsets;
        AddRim(new(0, 0, width, height), insets.Left + Margin, insets.Top + Margin, insets.Right + Margin, insets.Bottom + Margin, Edge);
        AddDocumentsAndCanvases();
    }

    /// <summary>One that floats, too, and has found its place.</summary>
    public void AddPlaced(Lane lane)
    {
        room.Add(lane.Place, Another);
        if (lane.Rank == LaneRank.Window) AddCrest(lane.Place);
    }

    /// <summary>Keeps a place for somebody in the middle of a fight, with the name above the head.</summary>
    public void Add(SelvaneObjectNode? person, Camera camera)
    {
        if (person?.SceneObject.Live() is not { Position: var feet } body) return;
        var tall = body.Get<Mover>() is { } mover ? mover.Height * body.Scale.Y * WithName : 0;
        Vector3 low = camera.WorldToScreen(feet), high = camera.WorldToScreen(feet + new Vector3(0, MathF.Max(PersonHeight, tall), 0));
        if (low.Z <= 0 || high.Z <= 0) return;
        var height = high.Y - low.Y;
        room.Add(InUnits(new(low.X - height * PersonBreadth / 2, Screen.Height - high.Y, height * PersonBreadth, height)), Person);
    }

    void AddDocumentsAndCanvases()
    {
        covers.Clear();
        var above = float.PositiveInfinity;
        // An enumerator would be allocated.
        for (var i = 0; i < Panel.TopDown.Count; i++)
        {
            var panel = Panel.TopDown[i];
            if (panel.Order > TopOrder) continue;
            AddCanvases(panel.Order, above);
            above = panel.Order;
            parts.Clear();
            panel.FindParts(parts, Lanes.Moved, InTheWorld);
            for (var at = parts.Count - 1; at >= 0; at--) Add(parts[at]);
        }
        AddCanvases(float.NegativeInfinity, above);
    }

    /// <summary>The parts come from the front to the back.</summary>
    void Add(in ShownPart part)
    {
        if (IsBehind(part.Area, part.Element) || part.Element.IsCovered) return;
        var place = InUnits(part.Area);
        var isQuestion = part.Element.Classes.Has("k-dialog") || part.Element.Classes.Has("k-framed");
        var isWindow = isQuestion || part.Element.Classes.Has("win");
        Add(place, part.Kind switch
        {
            PartKind.Control => Control,
            PartKind.Text => Words,
            // Beside a large window there is no room, and beside a question always.
            PartKind.Backdrop when !isQuestion => 0,
            _ => isWindow ? Window : WeightOfPicture(place),
        });
        var isVeil = part.Kind == PartKind.Backdrop && !part.Element.IgnoresPointer;
        // The veil is there before the question on it, and leaves after it.
        HasQuestion |= isVeil && part.Element.Panel?.Order == TopOrder;
        if (isWindow || isVeil) covers.Add((part.Area, part.Element));
        if (isWindow) AddFrame(place);
    }

    void AddCanvases(float from, float below)
    {
        graphics.Clear();
        Canvas.FindShown(graphics, from, below);
        foreach (var (graphic, area) in graphics)
        {
            if (IsBackdrop(area) || IsBehind(area) || Arranger.IsInWorld(graphic.Object)) continue;
            var place = InUnits(area);
            var isWindow = graphic is CanvasPicture && MathF.Min(place.Width, place.Height) > LargestThing;
            Add(place, graphic is CanvasLabel ? Words : isWindow ? Window : WeightOfPicture(place));
            if (isWindow) AddFrame(place);
        }
    }

    void Add(Rect place, int weight)
    {
        if (weight >= Words) room.AddNeeded(place, weight);
        else room.Add(place, weight);
    }

    void AddFrame(Rect window)
    {
        AddRim(window, Rim, Rim, Rim, Rim, Border);
        AddCrest(window);
    }

    void AddCrest(Rect window) =>
        room.Add(new(window.Centre.X - CrestWidth / 2, window.Y - CrestHeight, CrestWidth, CrestHeight), Border);

    void AddRim(Rect area, float left, float top, float right, float bottom, int weight)
    {
        room.Add(new(area.X, area.Y, left, area.Height), weight);
        room.Add(new(area.Right - right, area.Y, right, area.Height), weight);
        room.Add(new(area.X, area.Y, area.Width, top), weight);
        room.Add(new(area.X, area.Bottom - bottom, area.Width, bottom), weight);
    }

    /// <param name="owner">Behind what is in it lies nobody.</param>
    bool IsBehind(Rect area, Element? owner = null)
    {
        foreach (var (cover, element) in covers)
            if (cover.Holds(area) && owner?.Holds(element) is not true) return true;
        return false;
    }

    static bool IsBackdrop(Rect pixels) => pixels.Width > Screen.Width / 2 && pixels.Height > Screen.Height / 2;

    static int WeightOfPicture(Rect place) =>
        place.Height is >= ThinnestBar and <= ThickestBar && place.Width > place.Height ? Bar
        : MathF.Max(place.Width, place.Height) <= LargestThing ? Thing : Ground;

    Rect InUnits(Rect pixels) => new(pixels.X * scale, pixels.Y * scale, pixels.Width * scale, pixels.Height * scale);
}
