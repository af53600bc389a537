using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>Has lost health. It comes before <see cref="Fell"/>.</summary>
public sealed record Wounded(Thing Thing, Thing By, int Amount);

/// <summary>Has been given health back.</summary>
public sealed record Healed(Thing Thing, Thing By, int Amount);

/// <summary>Has lost the last of its health. It still lies in the world.</summary>
public sealed record Fell(Thing Thing, Thing By);

/// <summary>Health, blows and what comes of them: foes that strike back, deaths, experience and duels.</summary>
[Feature]
public sealed partial class Combat(World world) : Feature(world)
{
    /// <summary>Somebody's part in a fight. Times are those of <see cref="RealmClock.Now"/>.</summary>
    sealed class Fighter
    {
        /// <summary>The target of its blows.</summary>
        public Thing? Foe;
        /// <summary>Where a player strikes without having asked for blows.</summary>
        public Place? Stand;
        /// <summary>Whom a player was striking when he last ended the blows, when that was, and whether he was hidden then.</summary>
        public (Thing Foe, long At, bool WasHidden)? Stopped;
        public long NextBlowAt, NextSpellAt, NextMarkAt, CalmAt;
        /// <summary>How many of its great blows a boss has announced.</summary>
        public int Marks;
        /// <summary>Where a creature stood when its fight began, until it is back there.</summary>
        public Place? Post;
        /// <summary>The players who have hurt it, the first one first.</summary>
        public readonly List<Player> Attackers = [];
        public (Thing By, int Amount)? LastWound;
        /// <summary>The experience that a player's last death has cost.</summary>
        public int Loss;
        /// <summary>Whether a player's last death was a fall in a match, which raises its own, also after it has ended.</summary>
        public bool FellInAMatch;
        public bool Sprints;
    }

    readonly int dodge = world.Book.Sheet("settings").Link("dodge", "abilities");
    readonly ConditionalWeakTable<Thing, Fighter> fighters = [];

    public static bool IsDead(Thing thing) => thing.Properties.Find<bool>("deadstate");

    public static bool IsFighting(Thing thing) => thing.Properties.Find<bool>("combatstate");

    /// <summary>Tells all around of a hit, a miss, a cast or an effect. A change of health goes out before it.</summary>
    public static void Report(string kind, Thing by, Thing target, int ability = -1, int effect = -1, int value = 0)
    {
        var report = ReportOf(kind, by, target, ability, effect, value);
        foreach (var witness in target.Instance?.Players ?? [])
            if (witness.IsPresent) witness.Tell("combat_event", report);
    }

    static Properties ReportOf(string kind, Thing by, Thing target, int ability = -1, int effect = -1, int value = 0) => new()
    {
        ["event"] = kind, ["caster"] = new Oid(by.Id), ["target"] = new Oid(target.Id), ["abilityID"] = ability, ["effectID"] = effect,
        ["value1"] = value, ["value2"] = 0, ["value3"] = "", ["value4"] = "",
    };

    /// <summary>Both have to live. Players strike one another in a duel, and where the rules of karma allow it.</summary>
    public bool MayStrike(Thing by, Thing target) =>
        by != target && by.Instance is not null && by.Instance == target.Instance && !IsDead(by) && !IsDead(target) && (by, target) switch
        {
            _ when Karma.IsLocked(by) => false,
            _ when World.Get<Arenas>().Allows(by, target) is { } isAllowed => isAllowed && target is not Player { IsPresent: false },
            (Player one, Player other) => other.IsPresent && (MayDuel(one, other) || World.Get<Karma>().Allows(one, other)),
            (_, Player player) => player.IsPresent,
            _ => target.Properties.Find<bool>("attackable"),
        };

    Fighter FighterOf(Thing thing) => fighters.GetOrCreateValue(thing);

    static int Stat(Thing thing, string name) => thing.Properties.Find<int>(name);

    /// <summary>Over the ground: the realm does not know the hills on which clients put its creatures.</summary>
    public static float Apart(Place one, Place other) => ((one - other) with { Y = 0 }).Length;

    long In(double seconds) => Clock.Now + (long)(seconds * 1000);

    [On]
    void TellSettings(Entered entered) => entered.Player.Tell("combatSettings", new() { ["DevMode"] = true, ["dodge"] = dodge });

    [On]
    void Fight(Tick tick)
    {
        // By index: a death may add things, and a duel's end may move players.
        for (var i = 0; i < World.Players.Count; i++) KeepStriking(World.Players[i]);
        foreach (var instance in World.Instances)
            for (var i = 0; i < instance.Things.Count; i++)
                if (instance.Things[i] is Creature creature && !IsDead(creature) && !Effects.IsHeld(creature)) Think(creature);
    }

    /// <summary>Clients tell these by themselves. Nothing here depends on them.</summary>
    [Request("sv.SET_BLOCK"), Request("combat.pvpAttack")]
    static void Overhear() { }
}
