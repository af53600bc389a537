/*
 * Computes corners and a common scale for a card and its optional compare card. Find picks a
 * wanted corner beside the window, over it, beside the slot or near the top centre, then pushes it
 * onto the screen and off the slot. On the way the helpers set scale and onTheLeft and may drop
 * compare, and Group follows from that, so the order of steps matters and an instance serves one
 * Find.
 */
namespace Qel;

/// <summary>Where a card and its compare card go: on the screen, off the slot, and beside the window that asked if they can.</summary>
/// <param name="stacked">The compare card goes below the other, if the screen is high enough, instead of beside it.</param>
sealed class CardPlacement(Vector2 screen, Vector2 main, Vector2? compare, bool stacked = false)
{
    public const float Margin = 14, MinScale = 0.55f, Gap = 12;
    const float Rise = 40, TopWithoutAnchor = 0.2f;

    /// <summary>
    /// The pair needs a gap and two margins, 40 in all: on a screen 1000 wide, cards of 500 and 470
    /// leave 30, so compare is dropped. Without a compare card the difference is null, the test is
    /// false and it stays null.
    /// </summary>
    Vector2? compare = (stacked ? screen.Y - main.Y - compare?.Y : screen.X - main.X - compare?.X) < Gap + 2 * Margin ? null : compare;
    float scale = 1;
    bool onTheLeft;

    Vector2 Group => compare is not { } other ? main
        : stacked ? new(Math.Max(main.X, other.X), main.Y + Gap + other.Y)
        : new(main.X + Gap + other.X, Math.Max(main.Y, other.Y));

    float ScaleForHeight => Math.Min((screen.Y - 2 * Margin) / Math.Max(Group.Y, 1), 1);

    /// <summary>The top left corners; none for a compare card that has no room.</summary>
    public (Vector2 Main, Vector2? Compare, float Scale) Find(Rect? anchor, Rect? avoid, bool mayCoverAnchor)
    {
        Vector2 wanted = (anchor, avoid) switch
        {
            (_, { } window) => new(BesideWindow(window) ?? OverWindow(window, anchor), anchor?.Y - Rise ?? window.Y),
            ({ } slot, _) => new(BesideAnchor(slot), slot.Y),
            _ => new((screen.X - Group.X) / 2, TopWithoutAnchor * screen.Y),
        };
        // Only now, because finding the wanted corner settles the scale and whether compare stays.
        var size = Group * scale;
        var least = new Vector2(Margin, Margin);
        // The least corner is applied last, so cards too big for the screen keep their top left in
        // view.
        var at = Vector2.Max(Vector2.Min(wanted, screen - size - least), least);
        if (anchor is { } covered && !mayCoverAnchor) at.Y = TopClearOf(covered, new(at.X, at.Y, size.X, size.Y));

        if (compare is not { } other) return (at, null, scale);
        if (stacked) return (at, at + new Vector2(0, scale * (main.Y + Gap)), scale);
        // On the left the compare card takes the outer place, so the main card stays next to what
        // was asked about.
        return onTheLeft ? (After(other), at, scale) : (at, After(main), scale);

        Vector2 After(Vector2 first) => at + new Vector2(scale * (first.X + Gap), 0);
    }

    float BesideAnchor(Rect anchor)
    {
        onTheLeft = anchor.Right + Margin + Group.X > screen.X - Margin;
        return Beside(anchor);
    }

    float? BesideWindow(Rect window)
    {
        var leftRoom = window.X - 2 * Margin;
        var rightRoom = screen.X - window.Right - 2 * Margin;
        // With 300 free on the left, 200 on the right and a group 400 wide, the scale is 0.75 if
        // the height allows it, and the left side wins.
        scale = Math.Min(ScaleForHeight, Math.Max(leftRoom, rightRoom) / Group.X);
        // At full size the left is taken whenever the group fits there; when shrunk, the roomier
        // side is.
        onTheLeft = scale >= 1 ? Group.X <= leftRoom : leftRoom >= rightRoom;
        return scale >= MinScale ? Beside(window) : null;
    }

    float Beside(Rect area) => onTheLeft ? area.X - Margin - Group.X * scale : area.Right + Margin;

    /// <summary>Over the half that the anchor is not in.</summary>
    float OverWindow(Rect window, Rect? anchor)
    {
        var half = window.Width / 2 - 2 * Margin;
        // Dropping compare narrows Group, so Fitting is worked out again below and may give a
        // larger scale.
        if (Fitting() < MinScale) compare = null;
        // Never below MinScale, even if the card then reaches past its half.
        scale = Math.Clamp(Fitting(), MinScale, 1);
        // Without an anchor the comparison is false, and the right half is used.
        onTheLeft = anchor?.Centre.X > window.Centre.X;
        return (onTheLeft ? window.X : window.Centre.X) + Margin;

        float Fitting() => Math.Min(ScaleForHeight, half / Group.X);
    }

    float TopClearOf(Rect anchor, Rect cards)
    {
        if (!cards.Overlaps(anchor)) return cards.Y;
        var below = anchor.Bottom + Margin;
        var above = anchor.Y - Margin - cards.Height;
        // Below the slot comes first, then above; if neither has room, the cards stay where they
        // were and cover it.
        if (below + cards.Height <= screen.Y - Margin) return below;
        return above >= Margin ? above : cards.Y;
    }
}
