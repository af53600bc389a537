namespace Selvane;

/// <summary>
/// Gives everything that hangs in the world its place on the screen: names, signs, marks, numbers, the labels of drops. Where two would
/// cover each other, the one that matters less steps aside, or goes. Nothing shines through a window or a piece of the HUD.
/// </summary>
public static class Arranger
{
    const float TickSeconds = 0.1f, LookSeconds = 0.2f, SettleSeconds = 0.25f;
    /// <summary>In pixels: what two may share unseen, and how much room is wanted by what is gone or has stepped aside.</summary>
    const float Shared = 2, Wanted = 4;
    /// <summary>A share of the screen. What is larger only tints the world.</summary>
    const float Veil = 0.97f;

    static readonly List<Hanging> all = [], waiting = [];
    static readonly List<(Rect Area, Weight Weight, bool IsAside)> taken = [];
    static readonly List<ShownPart> parts = [];
    static readonly List<(CanvasGraphic Graphic, Rect Area)> graphics = [];
    /// <summary>The areas of the screen that lie over the world, and those of heads in it.</summary>
    static readonly List<Rect> covered = [], faces = [];
    static readonly Comparison<Hanging> weightiestFirst = static (one, other) =>
        one.Weight != other.Weight ? one.Weight.CompareTo(other.Weight) : one.Standing.CompareTo(other.Standing);

    static double arrangedAt, lookedAt, settlesUntil;
    static Vector2 screen;
    static bool wasWatched;

    internal static void Add(Hanging hanging) => all.Add(hanging);
    internal static void Remove(Hanging hanging) => all.Remove(hanging);

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        all.Clear();
        arrangedAt = double.NegativeInfinity;
        lookedAt = double.NegativeInfinity;
        settlesUntil = 0;
        screen = default;
        Engine.Each(FrameStep.Arrangement, Frame);
    }

    static void Frame()
    {
        if (all.Count == 0 || Camera.Main is not { } camera) return;
        // In a window of another size everything has another place, and nobody is to see it wander there. While nobody looks, the canvas
        // draws nothing that could be kept off.
        if (screen != new Vector2(Screen.Width, Screen.Height) || Screen.IsWatched && !wasWatched) settlesUntil = Clock.UnscaledTime + SettleSeconds;
        screen = new(Screen.Width, Screen.Height);
        wasWatched = Screen.IsWatched;
        var settles = Clock.UnscaledTime < settlesUntil;
        var looks = settles || Clock.UnscaledTime - lookedAt >= LookSeconds;
        if (looks) Look();
        // The two take turns, so that no frame pays for both.
        if (settles || !looks && Clock.UnscaledTime - arrangedAt >= TickSeconds) Arrange(camera, atOnce: settles);
        foreach (var hanging in all) hanging.Follow(Clock.UnscaledStep);
    }

    static void Look()
    {
        lookedAt = Clock.UnscaledTime;
        covered.Clear();
        // An enumerator would be allocated.
        for (var i = 0; i < Panel.TopDown.Count; i++)
        {
            parts.Clear();
            Panel.TopDown[i].FindParts(parts, "qel-in-world");
            foreach (var part in parts)
                if (!part.IsBlank) Cover(part.Area);
        }
        graphics.Clear();
        Canvas.FindShown(graphics);
        foreach (var (graphic, area) in graphics)
            if (!IsInWorld(graphic.Object)) Cover(area);
    }

    /// <summary>The canvas also shows plates, numbers and labels that hang over something in the world.</summary>
    internal static bool IsInWorld(SceneObject? piece)
    {
        for (; piece is not null; piece = piece.Parent)
        {
            var parts = piece.Components;
            for (var i = 0; i < parts.Count; i++)
                if (parts[i] is IHangs or GroundItemDisplayCanvas) return true;
        }
        return false;
    }

    /// <param name="area">From the top left.</param>
    static void Cover(Rect area)
    {
        if (area.Width > Veil * Screen.Width && area.Height > Veil * Screen.Height) return;
        area = new(area.X, Screen.Height - area.Bottom, area.Width, area.Height);
        foreach (var other in covered)
            if (other.Holds(area)) return;
        covered.Add(area);
    }

    static void Arrange(Camera camera, bool atOnce)
    {
        arrangedAt = Clock.UnscaledTime;
        waiting.Clear();
        taken.Clear();
        faces.Clear();
        foreach (var hanging in all)
        {
            if (!hanging.Wishes(camera)) continue;
            waiting.Add(hanging);
            if (!hanging.Face.IsEmpty) faces.Add(hanging.Face);
        }
        waiting.Sort(weightiestFirst);
        foreach (var hanging in waiting)
        {
            var step = FindRoom(hanging);
            var mark = hanging.Mark.Moved(step ?? default);
            var hasMark = !mark.IsEmpty && (step is not null || IsFree(mark, hanging.Weight, Shared, isAside: false));
            // A name without its mark is better than none.
            if (step is null && !hasMark && !mark.IsEmpty && IsFree(hanging.Text, hanging.Weight, Shared, isAside: false)) step = default(Vector2);
            hanging.Give(step, hasMark, atOnce, isCovered: step is null && IsCovered(hanging.Text));
            if (step is { } by && !hanging.Text.IsEmpty) taken.Add((hanging.Text.Moved(by), hanging.Weight, by != default));
            if (hasMark) taken.Add((mark, hanging.Weight, false));
        }
    }

    /// <summary>How far it steps aside; null when it has to go.</summary>
    static Vector2? FindRoom(Hanging one)
    {
        var last = one.IsSeen ? one.WantedStep : default;
        if (one.GoesHome(IsFree(one, default, one.IsSeen && last == default ? Shared : -Wanted))) return default(Vector2);
        if (last != default && IsFree(one, last, Shared)) return last;
        if (one.Reach <= 0 || FindObstacle(one) is not { } obstacle) return null;
        Vector2? nearest = null;
        var shortest = float.PositiveInfinity;
        // The label of a drop goes downwards: upwards the numbers would drive it on, away from the pointer.
        Consider(new(0, one.Weight == Weight.Drop ? obstacle.Y - Wanted - one.Text.Bottom : obstacle.Bottom + Wanted - one.Text.Y));
        Consider(new(obstacle.X - Wanted - one.Text.Right, 0));
        Consider(new(obstacle.Right + Wanted - one.Text.X, 0));
        return nearest;

        void Consider(Vector2 step)
        {
            // It goes on to the side that it has taken: there and back again would be worse than a longer way.
            var length = step.Length * (Vector2.Dot(step, last) > 0 ? 0.5f : 1);
            if (length >= shortest || step.Length > one.Reach || !IsFree(one, step, Shared)) return;
            nearest = step;
            shortest = length;
        }
    }

    static bool IsFree(Hanging one, Vector2 step, float shared) =>
        IsFree(one.Text.Moved(step), one.Weight, shared, step != default) && IsFree(one.Mark.Moved(step), one.Weight, shared, step != default);

    /// <param name="shared">So much of it may be covered at each edge; below 0, so much more has to be free.</param>
    static bool IsFree(Rect area, Weight weight, float shared, bool isAside)
    {
        if (area.IsEmpty) return true;
        area = area.Grown(-shared);
        foreach (var (other, itsWeight, isOtherAside) in taken)
            if (area.Overlaps(other) && (isAside || isOtherAside || !AreSettled(weight, itsWeight))) return false;
        return !IsCovered(area) && (weight != Weight.Sign || FaceBelow(area) is null);
    }

    /// <summary>Names hang over heads, but the sign of a stall as high as the head of its keeper.</summary>
    static Rect? FaceBelow(Rect sign)
    {
        foreach (var face in faces)
            if (sign.Overlaps(face)) return face;
        return null;
    }

    static bool IsCovered(Rect area)
    {
        foreach (var other in covered)
            if (area.Overlaps(other)) return true;
        return false;
    }

    /// <summary>Numbers, and the labels of drops, have found room among themselves before they ask for any here. Whoever steps aside asks anew.</summary>
    static bool AreSettled(Weight one, Weight other) => one == other && (one == Weight.Number || one == Weight.Drop);

    static Rect? FindObstacle(Hanging one)
    {
        foreach (var (area, _, _) in taken)
            if (area.Overlaps(one.Text) || area.Overlaps(one.Mark)) return area;
        return one.Weight == Weight.Sign ? FaceBelow(one.Text) : null;
    }
}
