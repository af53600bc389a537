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
    const float LookSeconds = 0.2f;
    /// <summary>On a screen of another size windows find their form step by step.</summary>
    const int FramesToSettle = 4;

    static readonly List<Lane> all = [], placed = [];
    static readonly FreeRoom room = new();
    static readonly ScreenChart chart = new(room);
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

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        all.Clear();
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
            // Whoever has just lain down has another form now, and no place for it.
            hasChanged |= lane.Look() || lane.IsNew && !lane.Wish.IsEmpty;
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
        chart.Draw(panel);
        // Windows may open over the hero, and words may not.
        Place(LaneRank.Menu, LaneRank.Window, theNew: true);
        AddPeople();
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
            lane.FindPlace(room, chart.HasQuestion);
            chart.AddPlaced(lane);
        }
    }

    static void AddPeople()
    {
        if (QelHudSystem.Instance is not { IsDisplayed: true } || Camera.Main is not { } camera) return;
        chart.Add(QelSafeClient.Player, camera);
        chart.Add(ClientAPI.GetTargetObject(), camera);
        foreach (var lane in all)
            if (!lane.Wish.IsEmpty && lane.About?.Invoke() is { } subject) chart.Add(subject, camera);
    }
}
