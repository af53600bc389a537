namespace Realm;

// Bosses "announce" their great blows: the ground is marked, and whoever has left it when they fall is not hurt.
public sealed partial class Combat
{
    const string MarkEffect = "Ondara/FoeArea";
    const string Announces = "announces", BetweenMarks = "seconds between announcements";

    /// <summary>Seconds of a fight before the first, and that an arm takes to come down; degrees between the ways out that are looked at.</summary>
    const double FirstMarkAfter = 5;
    const float Downswing = 0.6f;
    const int Bearings = 30;
    /// <summary>In milliseconds: so far ahead of what the realm has heard of them somebody may have run out of a mark.</summary>
    const long LongestForgiven = 350;
    /// <summary>In milliseconds: a client tells of a step in the frame after it, and shows in the next what it hears.</summary>
    const long Frames = 50;

    /// <summary>A blow that is about to fall: on all around its middle, or on those before the striker.</summary>
    /// <param name="Way">Where the middle of a cone points.</param>
    sealed record Mark(Creature By, Definition Blow, Place Middle, Place Way, long Number)
    {
        public float Radius => Blow.Float("radius");

        public bool Covers(Place place)
        {
            if (Apart(place, Middle) > Radius) return false;
            if (!Blow.Has("cone")) return true;
            var off = place - Middle;
            var degrees = float.RadiansToDegrees(MathF.Atan2(Way.X * off.Z - Way.Z * off.X, Way.X * off.X + Way.Z * off.Z));
            return MathF.Abs(degrees) <= Blow.Float("cone") / 2;
        }
    }

    readonly List<Mark> marks = [];

    /// <summary>Whether a blow is about to fall on the next metre of a way.</summary>
    public bool IsBarred(Thing thing, Place goal)
    {
        var way = (goal - thing.Place) with { Y = 0 };
        return way.Length > 0 && IsMarked(thing.Instance, thing.Place + way * (1 / Math.Max(1, way.Length)));
    }

    /// <summary>
    /// The nearest place to step to from where a blow is about to fall, and of several one that does not lead through the striker; null for
    /// whoever stands safely.
    /// </summary>
    public Place? WayOut(Thing thing)
    {
        const float Stride = 0.5f, Farthest = 12;
        if (marks.Find(mark => mark.By.Instance == thing.Instance && mark.Covers(thing.Place)) is not { } threat) return null;
        var away = BearingOf(thing.Place - threat.By.Place);
        for (var far = Stride; far < Farthest; far += Stride)
            for (var turn = 0; turn < 360 / Bearings; turn++)
            {
                var ahead = Turn.Facing(away + Aside(turn, Bearings)).Forward;
                var place = thing.Place + ahead * far;
                if (!IsMarked(thing.Instance, place) && HasRoom(thing, place, seenFrom: thing)) return place + ahead * Stride;
            }
        return null;
    }

    bool IsMarked(Instance? instance, Place place) => marks.Exists(mark => mark.By.Instance == instance && mark.Covers(place));

    /// <summary>They come in their order. Null also while the foe is out of the next one's reach.</summary>
    Definition? DueMark(Creature creature, Fighter fighter, Thing foe)
    {
        if (Clock.Now < Math.Max(fighter.NextMarkAt, fighter.NextBlowAt)) return null;
        if (creature.Definition.Texts(Announces) is not { Length: > 0 } blows) return null;
        var next = World.Book.Find("abilities", blows[fighter.Marks % blows.Length])!;
        return Apart(creature.Place, foe.Place) <= next.Float("range") && !IsSheltered(foe, creature) ? next : null;
    }

    void Announce(Creature creature, Thing foe, Definition blow)
    {
        var fighter = FighterOf(creature);
        var length = blow.Float("cast");
        var isAroundIt = blow.Text("area") == "PlayerRadius";
        var mark = new Mark(creature, blow, isAroundIt ? creature.Place : foe.Place, (foe.Place - creature.Place) with { Y = 0 }, World.NextId());
        fighter.Marks++;
        fighter.NextMarkAt = In(length + creature.Definition.Float(BetweenMarks, Data.Float(BetweenMarks)));
        fighter.NextBlowAt = In(length + Recovered);
        marks.Add(mark);
        StayAlert(creature);
        creature.Stop();
        creature.Show(MarkEffect, mark.Number, new()
        {
            ["dpoint"] = mark.Middle, ["way"] = mark.Way, ["radius"] = mark.Radius, ["cone"] = blow.Float("cone"), ["length"] = length,
        });
        // The arm comes down as the blow does.
        creature.After(Math.Max(0, length - Downswing), () => ShowDownswing(mark, foe));
        creature.After(length, () => Land(mark));
    }

    void ShowDownswing(Mark mark, Thing foe)
    {
        if (!marks.Contains(mark)) return;
        mark.By.Show(SpellEffect, World.NextId(), new() { ["targetOID"] = new Oid(foe.Id), ["abilityID"] = mark.Blow.Id, ["length"] = Downswing });
    }

    void Land(Mark mark)
    {
        if (!marks.Remove(mark)) return;
        var (creature, blow, _, _, _) = mark;
        if (blow.Has("shows")) World.Get<Spectacle>().Show(blow.Text("shows"), creature, creature);
        var damage = (creature.Definition.Int("highest damage", 1) + Stat(creature, Might)) * blow.Float("times", 1);
        foreach (var player in creature.Instance!.Players.ToArray())
        {
            if (!mark.Covers(player.Place) || HasRunOut(player, mark) || !MayStrike(creature, player) || IsSheltered(player, creature)) continue;
            Hurt(creature, player, (int)damage, blow.Id);
            if (blow.Has("leaves")) World.Get<Effects>().Lay(creature, player, blow.Text("leaves"), quietly: true);
        }
    }

    /// <summary>
    /// Whether somebody has left a mark by the time at which they see the blow fall. The realm hears of their steps later, and they see the mark
    /// later: it goes by the way on which they were last heard to run.
    /// </summary>
    bool HasRunOut(Player player, Mark mark)
    {
        var unheard = Clock.Now - player.MovedAt;
        if (unheard > LongestForgiven) return false;
        var place = player.Place + player.Heading * (Math.Min(unheard + player.LineDelay + Frames, LongestForgiven) / 1000f);
        return !mark.Covers(place) && !IsWalledOff(player, place);
    }

    /// <summary>Takes back the marks of somebody who has fallen, fled or been lulled, and so strikes nobody.</summary>
    void TakeBack(Thing by)
    {
        foreach (var mark in marks.FindAll(mark => mark.By == by))
        {
            marks.Remove(mark);
            by.Show(MarkEffect, mark.Number, new() { ["cancel"] = true });
        }
    }

    bool IsAnnouncing(Creature creature) => marks.Exists(mark => mark.By == creature);

    [On] void TakeBack(Fell fell) => TakeBack(fell.Thing);

    [On]
    void TakeBack(EffectChanged change)
    {
        if (marks.Count > 0 && Effects.IsHeld(change.Thing)) TakeBack(change.Thing);
    }

    /// <summary>Their alarms ended with whoever was taken out of the world.</summary>
    [On] void Forget(Tick tick) => marks.RemoveAll(static mark => mark.By.Instance is null or { HasEnded: true });

    /// <summary>The next of the nearest boss's, at once.</summary>
    [Practice("announce")]
    void DrawAMark(Player player)
    {
        var bosses = player.Instance.Things.OfType<Creature>().Where(static creature => !IsDead(creature) && creature.Definition.Has(Announces));
        var boss = bosses.MinBy(creature => Apart(creature.Place, player.Place)) ?? throw new Refusal("Nobody here announces a blow.");
        var blows = boss.Definition.Texts(Announces);
        Announce(boss, player, World.Book.Find("abilities", blows[FighterOf(boss).Marks % blows.Length])!);
    }
}
