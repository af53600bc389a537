namespace Realm;

/// <summary>The players that the realm plays itself: who they are, where they stand, and how they walk after somebody.</summary>
[Feature]
public sealed partial class Companions : Feature
{
    /// <summary>In metres: it sets out beyond the first distance, stops at the second, and is simply there from beyond the third.</summary>
    const float SetsOutAt = 4.5f, StopsAt = 2.5f, LostAt = 45;

    /// <summary>The first follower walks up to the leader. The others stand on a ring around, and set out and stop by their place on it.</summary>
    const float RingRadius = 2.6f, SetsOutForTheRingAt = 2, StopsOnTheRingAt = 0.6f;
    /// <summary>In degrees. However many follow, this step from one to the next spreads them evenly.</summary>
    const float GoldenAngle = 137.5f;

    /// <summary>In metres a second, as a player runs.</summary>
    const float Speed = 6;

    /// <summary>The map of those who can be written to and whispered at, but are never met.</summary>
    static readonly Map elsewhere = new("Elsewhere");

    public Companions(World world) : base(world)
    {
        foreach (var definition in World.Book["companions"]) _ = definition.Links("wears", "items");
        foreach (var map in World.Maps.Values)
            foreach (var entry in map.Sheet.Parts("companions"))
                _ = (entry.Link("name", "companions"), map.PlaceOf(entry));
    }

    /// <inheritdoc cref="World.Companion"/>
    public Companion Call(string name)
    {
        if (World.FindPlayer(name) is Companion present) return present;
        var character = CharacterOf(name);
        var definition = DefinitionOf(name);
        var companion = new Companion(World, World.Accounts.OwnerOf(character), character)
        {
            Answers = definition.Flag("declines") ? Answers.No : Answers.Yes,
        };
        if (definition != Definition.Empty && !definition.Has("model")) World.Admit(companion, World.Open(elsewhere));
        else if (StandOf(companion) is not { } stand) World.Admit(companion);
        else
        {
            World.Admit(companion, World.Home);
            companion.Place = World.Home.Map.PlaceOf(stand);
            companion.Turn = Turn.Facing(stand.Float("facing"));
        }
        World.Enter(companion);
        return companion;
    }

    /// <summary>A companion's character, online or not. It is made at the first question.</summary>
    public Character CharacterOf(string name)
    {
        if (World.Accounts.FindCharacter(name) is { } known)
            return Plays(known) ? known : throw new Refusal($"{name} is somebody's character.");
        var definition = DefinitionOf(name);
        var properties = new Properties(definition.Values("properties"))
        {
            ["model"] = definition.Text("model", "Bodies/Woman/Traveller"), ["level"] = definition.Int("level", 1),
        };
        return World.Accounts.AddCompanion(definition.Name.Length > 0 ? definition.Name : name, properties);
    }

    /// <summary>As <see cref="CharacterOf"/>; null when a player has taken the name.</summary>
    public Character? FindCharacter(string name) =>
        World.Accounts.FindCharacter(name) is { } known && !Plays(known) ? null : CharacterOf(name);

    /// <summary>Whether the realm itself plays a character, online or not.</summary>
    public bool Plays(Character character) => World.Accounts.OwnerOf(character).Password.Length == 0;

    /// <summary>Whether a character is one of those whom the world's files name. All others are players to them.</summary>
    public bool IsOfTheWorld(Character character) => Plays(character) && DefinitionOf(character.Name) != Definition.Empty;

    /// <summary>An item by "name", "count" and "level": one that it carries, else a new one. Null when its bags are full.</summary>
    public Item? Procure(Companion companion, Definition entry)
    {
        var sample = Ledger.Make(entry.Name, entry.Int("count", 1)) with { Level = entry.Int("level") };
        Item? Carried() => companion.Belongings.In(Area.Bags).FirstOrDefault(sample.StacksWith);
        if (Carried() is null) Ledger.Deal().Give(companion, sample).Close();
        return Carried();
    }

    /// <summary>Ends a companion's following, and puts it back where it stood at first.</summary>
    public void SendHome(Companion companion)
    {
        companion.Follows = null;
        if (companion.Instance.Map == elsewhere) return;
        World.TakeTo(companion, World.Home, World.Home.Map.PlaceOf(StandOf(companion) ?? Definition.Empty));
    }

    protected override void Inhabit()
    {
        foreach (var definition in World.Book["companions"])
        {
            // A player may have taken the name while the realm was bare.
            if (FindCharacter(definition.Name) is not { } character) continue;
            Dress(character, definition);
            if (!definition.Flag("offline")) Call(definition.Name);
        }
    }

    /// <summary>Puts on what is missing.</summary>
    void Dress(Character character, Definition definition)
    {
        foreach (var name in definition.Texts("wears"))
        {
            var piece = Ledger.Make(name) with { Level = definition.Int("enchanted"), Durability = 0 };
            Ledger.Deal().Give(character, piece, Spot.Worn(Ledger.DefinitionOf(piece).Text("slot"))).Close();
        }
    }

    [On]
    void Walk(Tick tick)
    {
        for (var i = 0; i < World.Players.Count; i++)
            if (World.Players[i] is Companion companion && companion.Instance.Map != elsewhere) Walk(companion);
    }

    void Walk(Companion companion)
    {
        var leader = companion.Follows;
        var combat = World.Get<Combat>();
        if (leader is { HasLeft: true }) SendHome(companion);
        else if (leader is { IsPresent: true } && !leader.IsNear(companion, LostAt)) World.TakeTo(companion, leader.Instance, leader.Place);
        else if (Combat.IsDead(companion) || Effects.IsHeld(companion)) Step(companion, companion.Place);
        else if (companion.Answers != Answers.Never && combat.WayOut(companion) is { } safe) Step(companion, safe, setsOutAt: 0, stopsAt: 0.3f);
        else if (companion.Approaches is { } foe)
        {
            Step(companion, combat.IsBarred(companion, foe.Place) ? companion.Place : foe.Place);
            if (companion.Answers != Answers.Never && companion.Heading == default) UseSkill(companion, foe);
        }
        else if (leader is not { IsPresent: true })
        {
            // One whom a test leads runs on until it says otherwise.
            if (companion.Answers != Answers.Never) Step(companion, companion.Place);
        }
        else if (RankBehind(leader, companion) is > 0 and var rank)
            Step(companion, leader.Place + Turn.Facing(rank * GoldenAngle).Forward * RingRadius, SetsOutForTheRingAt, StopsOnTheRingAt);
        else Step(companion, leader.Place);
    }

    static void Step(Companion companion, Place goal, float setsOutAt = SetsOutAt, float stopsAt = StopsAt)
    {
        var way = goal - companion.Place;
        var place = companion.Place + companion.Heading * Tick.Seconds;
        var isWalking = companion.Heading != default;
        if (way.Length > (isWalking ? stopsAt : setsOutAt)) companion.Move(way * (Speed / way.Length), place, Turn.Towards(way));
        else if (isWalking) companion.Move(default, place, companion.Turn);
    }

    int RankBehind(Player leader, Companion follower)
    {
        var rank = 0;
        for (var i = 0; World.Players[i] != follower; i++)
            if (World.Players[i] is Companion other && other.Follows == leader) rank++;
        return rank;
    }

    Definition DefinitionOf(string name) => World.Book.Find("companions", name) ?? Definition.Empty;

    Definition? StandOf(Companion companion) => Array.Find(World.Home.Map.Sheet.Parts("companions"), entry => entry.Name == companion.Name);
}
