/*
 * Keeps the ranks that players hold in skills and works out what they can still buy. A rank is the
 * sum of what the character began with, what was bought and what was granted. Skill and talent
 * points have no stored balance: Unspent derives it from the level, the extra points and the ranks
 * in Bought, while God Skill Points are a count that goes down. Raise, Lower and LearnFromTheGods
 * check their rules and then call Change, and both Change and Grant end in Apply, which passes the
 * new state to the client, to combat and to the abilities.
 */
namespace Realm;

/// <summary>Ranks in skills and talents, the points that buy them, and the abilities that they give.</summary>
[Feature]
public sealed partial class Skills(World world) : Feature(world)
{
    const int HighestRank = 10, TalentPointsOfALevel = 5;

    [Saved("skills")]
    sealed record Training
    {
        /// <summary>By skill: the ranks that points were spent on.</summary>
        public Dictionary<int, int> Bought { get; init; } = [];
        /// <summary>By skill: the ranks that a game master took, which cost no points.</summary>
        public Dictionary<int, int> Granted { get; init; } = [];
        /// <summary>Beside those that levels give.</summary>
        public int ExtraPoints { get; set; }
        /// <summary>
        /// Points bought with Verida. The number also sets the price of the next one.
        /// </summary>
        public int PaidPoints { get; set; }
        /// <summary>Beside those that caste ranks give, less all that were spent.</summary>
        public int GodPoints { get; set; }
    }

    public int RankOf(Player player, Definition skill)
    {
        var training = player.State<Training>();
        return FirstRanks(player, skill) + training.Bought.GetValueOrDefault(skill.Id) + training.Granted.GetValueOrDefault(skill.Id);
    }

    /// <summary>Gives ranks whatever the skill asks for, as far as it has any left. The answer is the new rank.</summary>
    public int Grant(Player player, Definition skill, int ranks)
    {
        var granted = player.State<Training>().Granted;
        // The grant is cut to the ranks still open: asking for 5 at rank 8 of 10 adds 2. It is
        // kept apart from Bought, so Unspent does not charge for it.
        granted[skill.Id] = granted.GetValueOrDefault(skill.Id) + Math.Min(ranks, RanksOf(skill) - RankOf(player, skill));
        Apply(player, skill);
        return RankOf(player, skill);
    }

    /// <summary>The abilities of every rank that is reached. Those that the character began with come first.</summary>
    public IEnumerable<int> AbilitiesOf(Player player) =>
        from skill in FirstSkills(player).Union(World.Book["skills"])
        let rank = RankOf(player, skill)
        where rank > 0
        from ability in skill.Amounts("abilities", "abilities")
        where ability.Count <= rank
        select ability.Id;

    static int PriceOf(Definition skill) => skill.Int("points", 1);

    /// <summary>The point of the first level has bought the skill that the character was born with.</summary>
    static int Earned(Player player, bool forTalents)
    {
        var training = player.State<Training>();
        // Extra points count in both pools, bought ones only for skills. At level 10 with two
        // bought points and no extra ones that makes 12 skill points and 45 talent points.
        return training.ExtraPoints + (forTalents ? (player.Level - 1) * TalentPointsOfALevel : player.Level + training.PaidPoints);
    }

    /// <summary>
    /// First ranks are charged like bought ones, which uses up the point of the first level.
    /// Granted ranks and god skills are left out, since they are not paid from these pools. The
    /// floor of 0 covers a character whose ranks cost more than was earned.
    /// </summary>
    int Unspent(Player player, bool forTalents) => Math.Max(0, Earned(player, forTalents) - World.Book["skills"]
        .Where(skill => IsTalent(skill) == forTalents && !IsGod(skill))
        .Sum(skill => PriceOf(skill) * (FirstRanks(player, skill) + player.State<Training>().Bought.GetValueOrDefault(skill.Id))));

    /// <summary>
    /// The price grows by the first price with each point bought: if the first costs 100, the third
    /// costs 300.
    /// </summary>
    int PriceOfAPoint(Player player) => Data.Int("price of the first point") * (player.State<Training>().PaidPoints + 1);

    Definition SkillAt(int id) => World.Book.Find("skills", id) ?? throw new Refusal("There is no such skill.");

    [On] void Greet(Entered entered) => Tell(entered.Player);

    /// <summary>
    /// Nothing is stored for a new level, because Earned reads the level itself. The client only
    /// has to hear the new totals.
    /// </summary>
    [On] void Reward(Levelled deed) => Tell(deed.Player);

    [Command("/skillIncrease")]
    void Raise(Player player, int id)
    {
        var skill = SkillAt(id);
        if (IsGod(skill))
        {
            if (LearnFromTheGods(player, skill) is { } objection) throw new Refusal(objection);
            // LearnFromTheGods has already spent the God Skill Point and changed the rank, so
            // going on would raise the skill a second time.
            return;
        }
        if (IsTalent(skill) && withShutChakras.Contains(player.Id)) throw new Refusal("Your chakras are shut.");
        if (Objection(player, skill) is { } why) throw new Refusal(why);
        // Objection leaves the price out, so it is checked here, against the pool that the skill
        // belongs to.
        if (Unspent(player, IsTalent(skill)) < PriceOf(skill)) throw new Refusal("You do not have enough points.");
        Change(player, skill, +1);
    }

    [Command("/skillDecrease")]
    void Lower(Player player, int id)
    {
        // Only bought ranks can be given back, not first or granted ones. The point needs no
        // refund, as Unspent rises once Bought falls.
        if (player.State<Training>().Bought.GetValueOrDefault(id) == 0) throw new Refusal("You have spent no points on that.");
        if (IsChosen(SkillAt(id))) throw new Refusal("Points spent stay spent.");
        Change(player, SkillAt(id), -1);
    }

    [Request("combat.PURCHASE_SKILL_POINT")]
    void BuyPoint(Player player)
    {
        // The price is read before the count goes up, and the point is counted only if the deal
        // closes.
        if (!Ledger.Deal().Take(player, "Verida", PriceOfAPoint(player)).CloseOrTell(player)) return;
        player.State<Training>().PaidPoints++;
        Tell(player);
    }

    [Practice("points")]
    void GivePoints(Player player, int count = 10)
    {
        // A negative count adds nothing, and one call adds at most as many points as there are
        // levels.
        player.State<Training>().ExtraPoints += Math.Clamp(count, 0, Combat.LastLevel);
        Tell(player);
    }

    /// <summary>
    /// Checks neither price nor limits, so callers must have done that before.
    /// </summary>
    void Change(Player player, Definition skill, int by)
    {
        var bought = player.State<Training>().Bought;
        bought[skill.Id] = bought.GetValueOrDefault(skill.Id) + by;
        Apply(player, skill);
    }

    void Apply(Player player, Definition changed)
    {
        Tell(player);
        World.Get<Combat>().Restate(player);
        // Talents work through the bonuses of AddTalents, so a change to one does not teach
        // abilities anew.
        if (!IsTalent(changed)) World.Get<Abilities>().Teach(player);
    }

    void Tell(Player player)
    {
        // Talents are listed even at rank 0, other skills only from rank 1. Crafts are kept out
        // here because they follow with rows of their own.
        var known = World.Book["skills"].Where(skill => IsTalent(skill) || !IsCraft(skill) && RankOf(player, skill) > 0).ToArray();
        var values = new Properties
        {
            ["skillPoints"] = Unspent(player, forTalents: false), ["totalSkillPoints"] = Earned(player, forTalents: false),
            ["talentPoints"] = Unspent(player, forTalents: true), ["totalTalentPoints"] = Earned(player, forTalents: true),
            ["skillPointCost"] = PriceOfAPoint(player), ["numSkills"] = known.Length + Crafts.Length,
        };
        foreach (var (n, skill) in known.Index())
        {
            var rank = RankOf(player, skill);
            values.AddRow($"skill{n}",
                new() { ["ID"] = skill.Id, ["Current"] = rank, ["Level"] = rank, ["Max"] = RanksOf(skill), ["Xp"] = 0, ["XpMax"] = 0 });
        }
        // The numbering goes on where the known skills end: after six of them the first craft is
        // skill6. This has to agree with numSkills, which counts both.
        foreach (var (n, craft) in Crafts.Index()) values.AddRow($"skill{known.Length + n}", Describe(player, craft));
        player.Set("godSkillPoints", GodPointsOf(player));
        player.Tell("skills", values);
    }
}
