using Selvane;

namespace Qel;

/// <summary>
/// Gives all that floats over the screen its place: notices, banners, what was received. None lies on another, nor on what is to be read or
/// pressed in the windows and the HUD, as long as there is room. A question waits for nobody, so the others step aside. Nothing is done while
/// nothing floats.
/// </summary>
public static class Lanes
{
    /// <summary>The class of a plate that floats.</summary>
    public const string Mark = "qel-floats";

    /// <summary>The class of every element that is moved here, whose light and shadows hide nothing.</summary>
    internal const string Moved = "qel-lane";
    const string InTheWorld = "qel-in-world";
    /// <summary>Above the notices lie things that come and go too fast to step aside for, such as the card at the pointer.</summary>
    const float TopOrder = QelOverlay.SortingOrder;
    const float LookSeconds = 0.2f;
    /// <summary>On a screen of another size windows find their form step by step.</summary>
    const int FramesToSettle = 4;
    /// <summary>How much it matters that something stays in sight, for each square of the chart. Small pictures are things and buttons.</summary>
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

    static readonly List<Lane> all = [], placed = [];
    static readonly List<Func<Rect>> elsewhere = [];
    static readonly List<ShownPart> parts = [];
    static readonly List<Rect> windows = [];
    static readonly FreeRoom room = new();
    static readonly Action arrange = Arrange;
    static double arrangedAt;
    static Vector2 screen;
    static int settledAt;

    /// <param name="element">Holds the plates that float, each marked by the class, and stays where its sheet puts it.</param>
    /// <param name="leastLength">For a line that may be shorter than the element: its least length.</param>
    /// <param name="about">Whoever it speaks of, and must not cover.</param>
    public static void Open(Element element, LaneRank rank, float leastLength = 0, Func<SelvaneObjectNode?>? about = null)
    {
        all.RemoveAll(lane => lane.Element == element || lane.Element.Panel is null);
        element.Classes.Add(Moved);
        all.Add(new(element, rank) { LeastLength = leastLength, About = about });
        all.Sort(static (one, other) => one.Rank.CompareTo(other.Rank));
    }

    /// <summary>For what does not stand in a document, such as a line on the canvas: the others keep off it.</summary>
    /// <param name="area">In pixels from the bottom left; empty while nothing is shown.</param>
    public static void KeepOff(Wiring wiring, Func<Rect> area)
    {
        elsewhere.Add(area);
        wiring.AtEnd(() => elsewhere.Remove(area));
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        all.Clear();
        elsewhere.Clear();
        arrangedAt = double.NegativeInfinity;
        screen = default;
        settledAt = 0;
        Engine.Each(FrameStep.Animation, Frame);
    }

    static void Frame()
    {
        Element? someone = null;
        var hasChanged = false;
        foreach (var lane in all)
        {
            hasChanged |= lane.Look();
            if (!lane.Wish.IsEmpty) someone ??= lane.Element;
        }
        if (someone is null) return;
        var now = new Vector2(Screen.Width, Screen.Height);
        if (now != screen) settledAt = Clock.Frame + FramesToSettle;
        var isSettling = Clock.Frame < settledAt;
        if (isSettling)
            foreach (var lane in all) lane.BeginAnew();
        if (!hasChanged && !isSettling && Clock.UnscaledTime - arrangedAt < LookSeconds) return;
        screen = now;
        arrangedAt = Clock.UnscaledTime;
        someone.Schedule.AfterLayout(arrange);
    }

    static void Arrange()
    {
        Panel? panel = null;
        foreach (var lane in all)
        {
            lane.Look();
            if (!lane.Wish.IsEmpty) panel ??= lane.Element.Panel;
        }
        if (panel is null) return;
        placed.Clear();
        Chart(panel);
        // Windows may open over the hero, and words may not.
        Place(LaneRank.Menu, LaneRank.Window, theNew: true);
        AddPeople(1 / panel.PixelsPerUnit);
        Place(LaneRank.Celebration, LaneRank.Place, theNew: false);
        Place(LaneRank.Celebration, LaneRank.Place, theNew: true);
    }

    /// <summary>Finds places for lanes; those that were there before keep their room.</summary>
    static void Place(LaneRank first, LaneRank last, bool theNew)
    {
        foreach (var lane in all)
        {
            if (lane.Rank < first || lane.Rank > last || lane.IsNew && !theNew || lane.Wish.IsEmpty || placed.Contains(lane)) continue;
            placed.Add(lane);
            lane.FindPlace(room);
            room.Add(lane.Place, Another);
            if (lane.Rank == LaneRank.Window) AddCrest(lane.Place);
        }
    }

    /// <summary>Enters what is on the screen now.</summary>
    static void Chart(Panel units)
    {
        var scale = 1 / units.PixelsPerUnit;
        var (width, height) = (Screen.Width * scale, Screen.Height * scale);
        room.Clear(new(width, height));
        var insets = units.SafeInsets;
        AddRim(new(0, 0, width, height), insets.Left + Margin, insets.Top + Margin, insets.Right + Margin, insets.Bottom + Margin, Edge);

        foreach (var area in elsewhere)
        {
            var pixels = area();
            room.Add(new(pixels.X * scale, (Screen.Height - pixels.Bottom) * scale, pixels.Width * scale, pixels.Height * scale), Another);
        }

        windows.Clear();
        // An enumerator would be allocated.
        for (var i = 0; i < Panel.TopDown.Count; i++)
        {
            var panel = Panel.TopDown[i];
            if (panel.Order > TopOrder) continue;
            parts.Clear();
            panel.FindParts(parts, Moved, InTheWorld);
            var above = windows.Count;
            foreach (var part in parts)
            {
                if (IsHidden(part.Area, above) || part.Element.IsCovered) continue;
                var place = new Rect(part.Area.X * scale, part.Area.Y * scale, part.Area.Width * scale, part.Area.Height * scale);
                var weight = WeightOf(part, place);
                if (weight >= Words) room.AddNeeded(place, weight);
                else room.Add(place, weight);
                if (!part.Element.Classes.Has("win")) continue;
                windows.Add(part.Area);
                AddRim(place, Rim, Rim, Rim, Rim, Border);
                AddCrest(place);
            }
        }
    }

    static void AddCrest(Rect window) =>
        room.Add(new(window.Centre.X - CrestWidth / 2, window.Y - CrestHeight, CrestWidth, CrestHeight), Border);

    static void AddRim(Rect area, float left, float top, float right, float bottom, int weight)
    {
        room.Add(new(area.X, area.Y, left, area.Height), weight);
        room.Add(new(area.Right - right, area.Y, right, area.Height), weight);
        room.Add(new(area.X, area.Y, area.Width, top), weight);
        room.Add(new(area.X, area.Bottom - bottom, area.Width, bottom), weight);
    }

    static void AddPeople(float scale)
    {
        if (QelHudSystem.Instance is not { IsDisplayed: true } || Camera.Main is not { } camera) return;
        Add(QelSafeClient.Player, camera, scale);
        Add(ClientAPI.GetTargetObject(), camera, scale);
        foreach (var lane in all)
            if (!lane.Wish.IsEmpty && lane.About?.Invoke() is { } subject) Add(subject, camera, scale);
    }

    /// <param name="above">How many windows lie above it.</param>
    static bool IsHidden(Rect area, int above)
    {
        for (var i = 0; i < above; i++)
            if (windows[i].Holds(area)) return true;
        return false;
    }

    static int WeightOf(in ShownPart part, Rect place) => part.Kind switch
    {
        PartKind.Control => Control,
        PartKind.Text => Words,
        PartKind.Backdrop => 0,
        _ when part.Element.Classes.Has("win") => Window,
        _ when place.Height is >= ThinnestBar and <= ThickestBar && place.Width > place.Height => Bar,
        _ => MathF.Max(place.Width, place.Height) <= LargestThing ? Thing : Ground,
    };

    /// <summary>Keeps a place for somebody in the middle of a fight, with the name above the head.</summary>
    static void Add(SelvaneObjectNode? person, Camera camera, float scale)
    {
        if (person?.SceneObject.Live() is not { Position: var feet } body) return;
        var tall = body.Get<Mover>() is { } mover ? mover.Height * body.Scale.Y * WithName : 0;
        Vector3 low = camera.WorldToScreen(feet), high = camera.WorldToScreen(feet + new Vector3(0, MathF.Max(PersonHeight, tall), 0));
        if (low.Z <= 0 || high.Z <= 0) return;
        var height = high.Y - low.Y;
        room.Add(new((low.X - height * PersonBreadth / 2) * scale, (Screen.Height - high.Y) * scale, height * PersonBreadth * scale, height * scale), Person);
    }
}
