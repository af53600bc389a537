/*
 * Puts creatures into the world and lets them live from tick to tick. Furnish fills an instance
 * from the entries of its map, while the public methods bring single ones by name, as replacements
 * or at an administrator's wish. All of them build the creature with Make, adjust its level if an
 * entry asks for that, and pass it to Add, which announces it. A creature's Entry ties it to its
 * place on the map; Definition.Empty means that it has none.
 */
namespace Realm;

/// <summary>A creature has come into the world, and those who are there see it.</summary>
public sealed record Spawned(Creature Creature);

/// <summary>The people and creatures that the maps list, so that nobody stands there alone.</summary>
[Feature]
public sealed class Inhabitants : Feature
{
    public Inhabitants(World world) : base(world)
    {
        // So that a fault in the files stops every start, also that of the bare realm.
        foreach (var definition in World.Book["creatures"]) Make(0, definition, Definition.Empty, default);
        // The results are thrown away: the calls are made for the faults they raise on a bad
        // entry.
        foreach (var map in World.Maps.Values)
            foreach (var entry in Entries(map))
                _ = (entry.Link("name", "creatures"), map.PlaceOf(entry), entry.Places("round"));
    }

    /// <inheritdoc cref="World.Spawn"/>
    public Creature Spawn(string name, Instance instance, Place? place = null)
    {
        var definition = World.Book.Find("creatures", name) ?? throw new Refusal($"There is no creature {name}.");
        // Without a place, the map's first entry of that name supplies one, with its round and
        // level. With a place, the creature belongs to no entry, so Replace will not bring it
        // back.
        var entry = place is null ? Entries(instance.Map).FirstOrDefault(entry => entry.Name == definition.Name) : null;
        return Spawn(definition, instance, entry ?? Definition.Empty, place);
    }

    /// <summary>Brings another of its kind to where a creature first stood, if the map lists that one.</summary>
    public void Replace(Creature creature, Instance instance)
    {
        // Creatures without an entry are not replaced, nor are those whose entry has been changed
        // in this instance.
        if (creature.Entry != Definition.Empty && !World.Get<Spawns>().HasChanged(creature.Entry, instance))
            Spawn(creature.Definition, instance, creature.Entry, null);
    }

    /// <summary>Brings one to where an administrator wants it. It has the map's level while it is of the kind that the map's entry names.</summary>
    public Creature Post(Definition definition, Instance instance, Posting posting, Definition entry)
    {
        // Made with an empty entry on purpose of the rule in Replace: the entry passed in lends
        // only its level.
        var creature = Make(World.NextId(), definition, Definition.Empty, posting.Place, posting);
        if (definition.Name == entry.Name) TakeLevel(creature, entry);
        return Add(creature, instance);
    }

    [On]
    void Walk(Tick tick)
    {
        // A creature that gives no way in this tick causes no message.
        foreach (var instance in World.Instances)
            foreach (var thing in instance.Things)
                if (thing is Creature creature && creature.Live(Clock.Now) is { } way) instance.TellAll(way);
    }

    [Practice("spawn")]
    void SpawnAhead(Player player, string name)
    {
        const float Ahead = 3;
        var creature = Spawn(name, player.Instance, player.Place + player.Turn.Forward * Ahead);
        player.Inform($"{creature.Name} stands before you.");
    }

    /// <summary>
    /// People come before spawns, so for a name in both lists a search finds the person first.
    /// </summary>
    static IEnumerable<Definition> Entries(Map map) => map.Sheet.Parts("people").Concat(map.Sheet.Parts("spawns"));

    protected override void Furnish(Instance instance)
    {
        // Goes by entry and not by name, so a name listed twice gives two creatures. The
        // constructor has already followed each entry's link to its creature.
        foreach (var entry in Entries(instance.Map)) Spawn(World.Book.Find("creatures", entry.Name)!, instance, entry, null);
    }

    Creature Spawn(Definition definition, Instance instance, Definition entry, Place? place)
    {
        var creature = Make(World.NextId(), definition, entry, place ?? instance.Map.PlaceOf(entry));
        // Before Add, so that the creature has its level when others first see it.
        TakeLevel(creature, entry);
        return Add(creature, instance);
    }

    void TakeLevel(Creature creature, Definition entry)
    {
        // An entry without a level keeps the one of the definition. With a definition of level 3,
        // an entry of 5 makes it grow to 5, and an entry of 3 changes nothing.
        if (entry.Int("level") is > 0 and var level && level != creature.Definition.Int("level", 1)) World.Get<Combat>().Grow(creature, level);
    }

    Creature Add(Creature creature, Instance instance)
    {
        // Stands in the instance before Spawned is raised, so listeners can find it there.
        instance.Add(creature);
        World.Raise(new Spawned(creature));
        return creature;
    }

    /// <summary>
    /// Only builds the creature and adds it nowhere, which lets the constructor use it as a trial
    /// with id 0.
    /// </summary>
    static Creature Make(long id, Definition definition, Definition entry, Place start, Posting? posting = null)
    {
        // Steps are measured from the start, which is added as the last mark to close the round:
        // from 10, steps of 2 and 4 lead to 12, 14 and back to 10. Without steps there are no
        // marks, and a posting's round goes before both.
        var round = entry.Places("round");
        // Union leaves out a role that definition and posting both name.
        string[] roles = [.. definition.Texts("roles").Union(posting?.Roles ?? [])];
        var health = definition.Int("health", 100);
        var creature = new Creature(id, definition.Name, definition.Text("model"))
        {
            Definition = definition,
            Entry = entry,
            Roles = roles,
            Place = start,
            Posting = posting,
            Turn = posting?.Turn ?? Turn.Facing(entry.Float("facing", 180)),
            Speed = definition.Float("speed", 1.4f),
            Marks = posting?.Round ?? (round.Length == 0 ? [] : [.. round.Select(step => new Mark(start + step)), new(start)]),
            Properties = new()
            {
                ["displayName"] = definition.Name, ["model"] = definition.Text("model"), ["level"] = definition.Int("level", 1),
                ["health"] = health, ["health-max"] = health,
                ["attackable"] = definition.Flag("attackable"), ["reaction"] = definition.Int("reaction", definition.Flag("attackable") ? 0 : 1),
            },
        };
        // Anyone with a role or a greeting can be spoken to; for the others the property is left
        // out.
        if (roles.Length > 0 || definition.Has("greeting")) creature.Properties["dialogue_available"] = 1;
        creature.Properties.AddRow("", definition.Values("properties"));
        return creature;
    }
}
