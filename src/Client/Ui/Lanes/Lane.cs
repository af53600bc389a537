using Selvane;

namespace Qel;

/// <summary>Of two that want the same room the first keeps it.</summary>
public enum LaneRank { Menu, Window, Celebration, Line, Refusal, Received, Place }

/// <summary>
/// One thing that floats over the screen: an element with plates of the class "qel-floats" in it. Its sheet puts them where they would like to
/// be, and the lane moves them from there.
/// </summary>
sealed class Lane(Element element, LaneRank rank)
{
    /// <summary>How much worse its place may become before it looks for another: nobody can read what jumps about.</summary>
    const float Patience = 40, PatienceInAll = 1.25f;
    /// <summary>A line gives up so much of its length at a time, and each time has to hide so much less for it.</summary>
    const float Shorter = 200, ShorterFor = 10;

    /// <summary>What a card may hide before it lies down: some ground, and the edge of a picture.</summary>
    const int MostHidden = 100;

    /// <summary>The class of one that has found no room as it is, and lies down: its sheet may make it wide and flat.</summary>
    const string Flat = "qel-lane--flat";

    bool isNew;

    /// <summary>It has just come, and goes where the others leave room.</summary>
    public bool IsNew => isNew;
    Vector2 shift;
    Element? plate;
    Rect line;

    public Element Element => element;
    public LaneRank Rank => rank;

    /// <summary>
    /// The length down to which its one plate may shrink where it would hide something; else it is as long as the element. 0 for plates that have
    /// a size of their own.
    /// </summary>
    public float LeastLength { get; init; }

    /// <summary>The person that it speaks of, who has to stay in sight.</summary>
    public Func<SelvaneObjectNode?>? About { get; init; }

    /// <summary>Where its plates would like to be; empty while none is shown.</summary>
    public Rect Wish { get; private set; }

    /// <summary>Where they are.</summary>
    public Rect Place => Wish.IsEmpty ? default : LeastLength > 0 ? line : Wish.Moved(shift);

    /// <summary>False when its wish is what it was.</summary>
    public bool Look()
    {
        var before = Wish;
        Wish = !element.IsShown ? default : element.Classes.Has(Lanes.Mark) ? PlaceOf(element) : PlatesIn(element);
        if (LeastLength > 0 && !Wish.IsEmpty) (Wish, plate) = (PlaceOf(element), element.InnerChildren[0]);
        isNew |= before.IsEmpty;
        if (Wish.IsEmpty && !before.IsEmpty) element.Classes.Remove(Flat);
        return Wish != before;
    }

    /// <summary>On a screen of another size everything has another place.</summary>
    public void BeginAnew() => isNew = true;

    /// <param name="isAsked">Whether a question is open. It is soon answered: whoever stands free does not go home for so short a time.</param>
    public void FindPlace(FreeRoom room, bool isAsked)
    {
        // Nothing moves away from under the pointer.
        if (!isNew && rank <= LaneRank.Window) return;
        var standsFree = !isNew && !IsCrowded(room, Place);
        if (standsFree && isAsked) return;
        var best = LeastLength > 0 ? FindLength(room) : room.Find(Wish);
        var liesDown = rank == LaneRank.Received && !element.Classes.Has(Flat) && IsCrowded(room, best);
        if (liesDown && standsFree) return;
        if (!isNew && !liesDown && room.Price(Place, Wish) <= room.Price(best, Wish) * PatienceInAll + Patience) return;
        if (liesDown) element.Classes.Add(Flat);
        // Its new form looks for a place of its own.
        isNew = liesDown;
        shift = best.Centre - Wish.Centre;
        line = best;
        element.Style.Translate = shift;
        plate?.Style.Width = best.Width;
    }

    static bool IsCrowded(FreeRoom room, Rect place) => !room.IsFree(place) || room.HiddenBy(place) > MostHidden;

    Rect FindLength(FreeRoom room)
    {
        var best = room.Find(Wish);
        var price = room.Price(best, Wish);
        for (var length = Wish.Width - Shorter; length >= LeastLength && price > 0; length -= Shorter)
        {
            var wish = new Rect(Wish.Centre.X - length / 2, Wish.Y, length, Wish.Height);
            var place = room.Find(wish);
            var itsPrice = room.Price(place, wish) + (Wish.Width - length) / Shorter * ShorterFor;
            if (itsPrice < price) (best, price) = (place, itsPrice);
        }
        return best;
    }

    static Rect PlatesIn(Element within)
    {
        var all = default(Rect);
        foreach (var child in within.InnerChildren)
        {
            if (!child.Displayed) continue;
            all = Rect.Union(all, child.Classes.Has(Lanes.Mark) ? PlaceOf(child) : PlatesIn(child));
        }
        return all;
    }

    /// <summary>As the layout has it: on its way in and out it is moved and scaled.</summary>
    static Rect PlaceOf(Element plate)
    {
        var place = plate.Box;
        for (var at = plate; at is not null; at = at.Parent) place = place.Moved(at.Place.Position);
        return place;
    }
}
