/*
 * Puts the objects of a map's sheet into each instance and lets players use them or walk through
 * them. Use is for those that are clicked: it checks the player, runs a timed task and leaves the
 * outcome to Finish, which takes the price, leads away or sets the new state. WalkThrough is for
 * ways marked "open", which lead on at once. Both ask Admits whether the player meets the profile,
 * and both travel by Lead. A state lives in the object itself, so every instance has its own.
 */
namespace Realm;

/// <summary>The maps' "objects": shrines and levers that keep a state, and ways to another place that are used or walked into.</summary>
[Feature]
public sealed class Objects(World world) : Feature(world)
{
    /// <summary>In metres: the reach of what has no profile, and the steps that the realm has not heard of yet.</summary>
    const float Reach = 4, Leeway = 3;

    /// <summary>
    /// Has two ids: its own as a thing in the realm, and that of its entry, by which clients name
    /// it in requests. State is empty until somebody first uses an object with states.
    /// </summary>
    sealed class Usable(long id, Definition entry, Definition? profile) : Thing(id, entry.Name, ThingKind.Prop, entry.Text("model"))
    {
        public Definition Entry => entry;
        public Definition? Profile => profile;
        public string[] States { get; } = [.. entry.Texts("states")];
        public string State { get; set; } = "";
        public bool LeadsAway => entry.Has("to") || entry.Has("map");
    }

    protected override void Furnish(Instance instance)
    {
        foreach (var entry in instance.Map.Sheet.Parts("objects"))
        {
            // Null for an object without a profile. It then asks nothing of a player, uses Reach
            // as its distance and is sent with profile -1.
            var profile = World.Book.Find("interactive-objects", entry.Link("profile", "interactive-objects"));
            var thing = new Usable(World.NextId(), entry, profile) { Place = instance.Map.PlaceOf(entry), Turn = Turn.Facing(entry.Float("facing")) };
            // So that a way to nowhere stops the start.
            if (thing.LeadsAway) World.Get<Travel>().Landing(entry, instance.Map);
            // An "open" object is marked as not interactive, since it is walked into and Use
            // ignores it.
            thing.Set(new()
            {
                ["displayName"] = thing.Name, ["objectId"] = entry.Id, ["profileId"] = profile?.Id ?? -1, ["interactveObject"] = !entry.Flag("open"),
            });
            instance.Add(thing);
        }
    }

    /// <summary>
    /// Sends the states as they are now, so that a newcomer sees a lever as others left it.
    /// </summary>
    [On]
    static void Show(Entered entry)
    {
        foreach (var thing in entry.Player.Instance.Things.OfType<Usable>())
            entry.Player.Tell("interactive_object_spawn", new(StateOf(thing)) { ["go"] = thing.Name });
    }

    /// <summary>
    /// A click on a portal or an altar asks as well, and those are served elsewhere. A quest journal asks for the gates of the atlas.
    /// </summary>
    [Request("sv.INTERACT_WITH_OBJECT", "objectID")]
    void Use(Player player, Properties request)
    {
        var id = request.Need<int>("objectID");
        // Ids that belong to a gate or to nothing here end without a refusal, because the same
        // request serves other things as well.
        if (World.Get<Travel>().TakesGate(player, id) || Find(player, id) is not { } thing || thing.Entry.Flag("open")) return;
        var work = World.Get<Workshops>();
        var wish = request.Find<string>("state") ?? "";
        if (Combat.IsDead(player) || work.IsAtWork(player)) throw new Refusal("You cannot do that now.");
        // Without a profile this allows 4 + 3 = 7 m; a profile with a distance of 2 allows 5.
        if (!thing.IsNear(player, (thing.Profile?.Float("distance") ?? Reach) + Leeway)) throw new Refusal("You are too far away.");
        // An object with states takes only a wish from its own list. Admits stands last because it
        // tells the player what is missing, which should not happen for a wish that is void
        // anyway.
        if (thing.States.Length > 0 && !thing.States.Contains(wish) || !Admits(player, thing)) return;

        var seconds = thing.Entry.Float("seconds", 1.5f);
        player.Tell("start_interactive_task", new() { ["length"] = seconds, ["intObjId"] = thing.Entry.Id });
        // Nothing is taken or changed until the time is up; an interruption only tells the player.
        work.Begin(player, seconds, () => Finish(player, thing, wish), () => player.Tell("interactive_task_interrupted", []));
    }

    [Request("sv.CHANGE_INSTANCE")]
    void WalkThrough(Player player, Properties request)
    {
        // Must both lead somewhere and be "open"; a way that needs a click is refused here and
        // goes through Use.
        if (Find(player, request.Need<int>("instanceID")) is not { LeadsAway: true } way || !way.Entry.Flag("open"))
            throw new Refusal("There is no way there.");
        if (Combat.IsDead(player)) throw new Refusal("The dead do not travel.");
        if (!way.IsNear(player, Reach + Leeway)) throw new Refusal("You are too far away.");
        if (Admits(player, way)) Lead(player, way);
    }

    static Usable? Find(Player player, int id) => player.Instance.Things.OfType<Usable>().FirstOrDefault(thing => thing.Entry.Id == id);

    static Properties StateOf(Usable thing) => new() { ["nodeID"] = thing.Entry.Id, ["active"] = true, ["state"] = thing.State };

    /// <summary>Tells whoever lacks something what that is.</summary>
    bool Admits(Player player, Usable thing)
    {
        // Fails in two manners: too low a level or a missing item is reported and gives false,
        // while too high a level throws. The level is looked at first, so only one reason is told.
        if (thing.Profile is not { } needs) return true;
        if (player.Level < needs.Int("lowest level"))
            player.Report("requirement_failed_event", "RequirementResultLevelTooLow", needs.Int("lowest level"));
        else if (player.Level > needs.Int("highest level", int.MaxValue)) throw new Refusal($"You have outgrown the {thing.Name}.");
        else if (needs.Goods("item").Any(need => Ledger.Count(player, need.Name) < need.Count))
            player.Report("requirement_failed_event", "You dont have required item");
        else return true;
        return false;
    }

    void Finish(Player player, Usable thing, string wish)
    {
        // Asked again because level and goods may have changed while the task ran.
        if (!Admits(player, thing)) return;
        var deal = Ledger.Deal();
        if (thing.Profile?.Flag("takes them") is true)
            foreach (var (name, count) in thing.Profile.Goods("item")) deal.Take(player, name, count);
        // The price comes before the effect: if the deal does not close, nobody travels and the
        // state stays.
        if (!deal.CloseOrTell(player)) return;
        if (thing.LeadsAway) Lead(player, thing);
        if (thing.States.Length == 0) return;
        // An object that also leads away has already moved the player by now. The witnesses are
        // therefore taken from the object's instance and not from the player's.
        thing.State = wish;
        foreach (var witness in thing.Instance!.Players.Where(static witness => witness.IsPresent))
            witness.Tell("interactive_object_state", StateOf(thing));
    }

    void Lead(Player player, Usable way)
    {
        var (map, landing) = World.Get<Travel>().Landing(way.Entry, player.Instance.Map);
        // A way within the same map keeps the player in the present instance; only another map
        // means its public one.
        World.TakeTo(player, map == player.Instance.Map ? player.Instance : World.PublicInstance(map.Scene)!, landing);
    }
}
