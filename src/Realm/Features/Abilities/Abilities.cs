using System.Runtime.CompilerServices;

namespace Realm;

/// <summary>The players' abilities beyond plain blows: their costs, their casts, whom they reach and when they can be used again.</summary>
[Feature]
public sealed partial class Abilities : Feature
{
    const string Global = "GLOBAL";

    /// <summary>Somebody's casts and cooldowns. Times are those of <see cref="RealmClock.Now"/>.</summary>
    sealed class Caster
    {
        public readonly Dictionary<string, (long Length, long EndsAt)> Cooldowns = [];
        /// <summary>The cast or the charge that is under way.</summary>
        public Attempt? Attempt;
        public (Definition Opener, Definition FollowUp, Alarm End)? Offer;
        public (Definition Ability, Thing Foe, long At)? LastHit;
        /// <summary>Where the player has ended the blows since the last skill was asked for.</summary>
        public Place? LeftTheFightAt;
    }

    // By character, so that no cooldown is shaken off by logging out.
    readonly ConditionalWeakTable<Character, Caster> casters = [];
    readonly Definition dodge;

    public Abilities(World world) : base(world)
    {
        dodge = world.Book.Find("abilities", world.Book.Sheet("settings").Link("dodge", "abilities"))!;
        // So that a wrong name stops the start.
        foreach (var ability in world.Book["abilities"]) _ = (ability.Link("leaves", "effects"), ability.Link("followed by", "abilities"));
    }

    /// <summary>The plain blow and the dodge, and what the player's skills give and scrolls have taught.</summary>
    public IEnumerable<int> KnownTo(Player player) => World.Get<Skills>().AbilitiesOf(player)
        .Append(dodge.Id).Prepend(Data.Link("plain blow", "abilities")).Concat(player.State<Lessons>().Learnt).Distinct();

    /// <summary>Tells the player what is known now. What came without being chosen goes onto the first bar.</summary>
    public void Teach(Player player)
    {
        int[] known = [.. KnownTo(player)];
        player.Set("abilities", known.Cast<object?>().ToArray());
        Arrange(player, known);
    }

    Caster CasterOf(Player player) => casters.GetOrCreateValue(player.Character);

    Definition Named(string name) => World.Book.Find("abilities", name) ?? throw new Refusal($"There is no ability called {name}.");

    /// <summary>The name that all ranks of an ability share.</summary>
    static string FirstRankOf(Definition ability) => ability.Text("like", ability.Name);

    /// <summary>The rank of its skill that gives an ability.</summary>
    static int RankOf(Definition ability) => ability.Book["skills"]
        .SelectMany(static skill => skill.Amounts("abilities", "abilities")).Where(given => given.Id == ability.Id).Select(static given => given.Count)
        .FirstOrDefault(1);

    /// <summary>All ranks of an ability cool together.</summary>
    internal static string CooldownOf(Definition ability) =>
        ability.Text("cools with", $"{(ability.Has("like") ? ability.Link("like", "abilities") : ability.Id)}");

    [On]
    void Remind(Entered entered)
    {
        var player = entered.Player;
        Teach(player);
        foreach (var name in CasterOf(player).Cooldowns.Keys.Where(name => Cools(player, name))) TellCooldown(player, name);
    }

    [On]
    void Forget(Left left)
    {
        CasterOf(left.Player).Attempt = null;
        CasterOf(left.Player).Offer = null;
    }

    bool Cools(Player player, string name) => CasterOf(player).Cooldowns.GetValueOrDefault(name).EndsAt > Clock.Now;

    bool IsReady(Player player, Definition ability) =>
        !Cools(player, CooldownOf(ability)) && !(ability.Flag("shares cooldown", true) && Cools(player, Global));

    void StartCooldown(Player player, string name, long length)
    {
        if (length <= 0) return;
        CasterOf(player).Cooldowns[name] = (length, Clock.Now + length);
        TellCooldown(player, name);
    }

    void TellCooldown(Player player, string name)
    {
        var (length, endsAt) = CasterOf(player).Cooldowns[name];
        player.Tell("cooldown", new() { ["CdType"] = name, ["CdLength"] = length, ["CdStart"] = endsAt - Clock.Now });
    }

    [Request("combat.DODGE"), Request("sv.DODGE_REQ")]
    void Dodge(Player player)
    {
        if (!IsReady(player, dodge) || Combat.IsDead(player)) return;
        if (CasterOf(player).Attempt is { } attempt) BreakOff(attempt);
        Begin(player, dodge, player, null);
    }

    [Use("Potion"), Use("Orb")]
    void Consume(Player player, Item item)
    {
        var ability = Named(Ledger.FindDefinition(item)!.Text("use"));
        if (Combat.IsDead(player)) Refuse(player, Obstacle.Dead);
        else if (!IsReady(player, ability)) Refuse(player, Obstacle.NotYet);
        else if (Ledger.Deal().Take(player, item.Id, 1).CloseOrTell(player)) Finish(new(player, ability, player, player.Place));
    }

    [Request("inventory.DRAW_WEAPON")]
    static void DrawWeapon(Player player, Properties request) => player.Set("weaponIsDrawn", request.Need<bool>("draw"));

    /// <summary>Lying down and getting up. No other property is a client's to set.</summary>
    [Command("/setStringProperty")]
    static void Pose(Player player, string property, string value)
    {
        if ((property, value) is not ("currentAnim", "lie" or "null")) throw new Refusal("That is not yours to set.");
        player.Set(property, value);
    }

    /// <summary>Any ability, known or not, at the nearest foe.</summary>
    [Practice("cast")]
    void TryCast(Player player, string name)
    {
        var foes = player.Instance.Things.Where(thing => World.Get<Combat>().MayStrike(player, thing));
        Begin(player, Named(name), foes.MinBy(foe => (foe.Place - player.Place).Length), null);
    }

    [Practice("as cast")]
    void CastAs(Companion companion, string name) => TryCast(companion, name);
}
