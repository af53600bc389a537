using System.Numerics;

namespace Realm;

// Where a creature stands beside somebody: near enough, and neither in them nor in anybody else.
public sealed partial class Combat
{
    /// <summary>From the middle of a body to its edge, in metres; a creature that is larger says so by its "girth".</summary>
    const float PlayerGirth = 0.35f, UsualGirth = 0.5f;
    /// <summary>Degrees between the places around somebody that are looked at, on either side of the nearest.</summary>
    const float Elbowroom = 25;
    const int PlacesASide = 4;
    /// <summary>Metres from those who wait behind to those who have found a place, and how many rows there are.</summary>
    const float NextRow = 1.5f;
    const int Rows = 3;
    /// <summary>For less than this nobody sets out anew; in metres.</summary>
    const float Worthwhile = 0.2f;

    /// <summary>
    /// Where to send a creature that wants to be near somebody: its own place when it has come near enough, and must not walk into them.
    /// Null while it stands or walks well.
    /// </summary>
    /// <param name="standoff">So near it walks up.</param>
    /// <param name="reach">No farther than this it follows their small steps.</param>
    public static Place? NextStand(Creature creature, Thing other, float standoff, float reach)
    {
        var goesOnWell = creature.IsUnderWay && Suits(creature.Goal, reach);
        if (goesOnWell && IsSteppingBack(creature, other)) return null;
        // One who is met half-way stops there.
        if (Suits(creature.Place, creature.IsUnderWay ? standoff : reach)) return creature.IsUnderWay ? creature.Place : null;
        if (goesOnWell) return null;
        var stand = StandBeside(creature, other, standoff);
        return Apart(stand, creature.Stand) < Worthwhile ? null : stand;

        bool Suits(Place place, float farthest) => Apart(place, other.Place) <= farthest && IsFree(creature, place);
    }

    static bool IsSteppingBack(Creature creature, Thing from) =>
        Vector2.Dot((creature.Goal - creature.Place).OnGround, (creature.Place - from.Place).OnGround) > 0;

    /// <summary>The free place that is nearest to where it comes from. Where there is none it waits behind the others.</summary>
    static Place StandBeside(Creature creature, Thing other, float standoff)
    {
        var bearing = creature.Place == other.Place ? 0 : BearingOf(creature.Place - other.Place);
        for (var row = 0; row < Rows; row++)
            for (var place = 0; place <= 2 * PlacesASide; place++)
            {
                var stand = other.Place + Turn.Facing(bearing + Aside(place, Elbowroom)).Forward * (standoff + row * NextRow);
                if (IsFree(creature, stand) && HasRoom(creature, stand, seenFrom: other)) return stand;
            }
        return creature.Place;
    }

    /// <summary>Straight ahead first, then to both sides in turn.</summary>
    static float Aside(int turn, float degrees) => (turn + 1) / 2 * (turn % 2 == 0 ? -degrees : degrees);

    /// <summary>Whether one could stand there without being in a wall or behind it.</summary>
    static bool HasRoom(Thing thing, Place place, Thing seenFrom) =>
        !IsWalledOff(seenFrom, place) && thing.Instance!.Map.HasRoom(place, GirthOf(thing));

    /// <summary>Whether nobody stands there, or is about to.</summary>
    static bool IsFree(Creature creature, Place place)
    {
        var instance = creature.Instance!;
        for (var i = 0; i < instance.Things.Count; i++)
            if (instance.Things[i] is Creature other && other != creature && !IsDead(other) && Touches(other, other.Stand)) return false;
        for (var i = 0; i < instance.Players.Count; i++)
            if (!IsDead(instance.Players[i]) && Touches(instance.Players[i], instance.Players[i].Place)) return false;
        return true;

        bool Touches(Thing other, Place at) => Apart(at, place) < GirthOf(creature) + GirthOf(other);
    }

    public static float GirthOf(Definition creature) => creature.Float("girth", UsualGirth);

    internal static float GirthOf(Thing thing) => thing is Creature creature ? GirthOf(creature.Definition) : PlayerGirth;

    static float BearingOf(Place way) => float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
}
