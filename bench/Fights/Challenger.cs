using Realm;

namespace Bench;

/// <summary>
/// A player who fights well without a client: uses each skill when it is ready, steps out of what is about to fall, drinks in need, and rests
/// between fights. The realm's time passes only while he acts.
/// </summary>
sealed class Challenger
{
    const double Beat = 0.1;
    /// <summary>Shares of the whole health: when he drinks or heals, and how long he rests.</summary>
    const float Drinks = 0.45f, Rested = 0.95f;
    /// <summary>Seconds between two things that he does with his hands, and until he has seen what is coming.</summary>
    const double Hands = 0.9, Eyes = 0.6;

    readonly World world;
    readonly Combat combat;
    readonly string potion;
    readonly Dictionary<int, double> readyAt = [];
    double now, handsFreeAt, seenAt = double.MaxValue;

    /// <param name="gear">What he wears, by slot: an item, and "+3" for one that was upgraded.</param>
    public Challenger(World world, string name, int path, int level, IEnumerable<(string Slot, string Item, int Upgrade)> gear, string potion,
        bool isNew = false)
    {
        this.world = world;
        this.potion = potion;
        combat = world.Get<Combat>();
        Player = world.Companion(name);
        Player.Answers = Answers.Never;
        Player.Character.Properties["aspectId"] = path;
        world.Try(Player, $"level {level}");
        Wear(gear);
        world.Try(Player, $"give {potion} 20");
        Train(isNew);
    }

    public Companion Player { get; }
    /// <summary>Without it he stands still, as automatic play does.</summary>
    public bool Dodges { get; init; } = true;
    public bool HasFlasks { get; init; } = true;
    public float Health => (float)Stat("health") / Stat("health-max");
    public float LeastHealth { get; private set; } = 1;
    public int Potions { get; private set; }
    public int Deaths { get; private set; }
    public double Seconds => now;
    /// <summary>Counts health and fights anew.</summary>
    public void BeginAnew()
    {
        LeastHealth = 1;
        LongestFight = default;
        Potions = 0;
        Deaths = 0;
    }

    /// <summary>What his latest foe had left when he last looked.</summary>
    public float FoeHealth { get; private set; }

    /// <summary>How long his longest fight took, and against whom.</summary>
    public (double Seconds, string Foe) LongestFight { get; private set; }

    public void Wear(IEnumerable<(string Slot, string Item, int Upgrade)> gear) => world.Do(_ =>
    {
        foreach (var (slot, item, upgrade) in gear)
        {
            var deal = world.Ledger.Deal();
            if (Player.Belongings.At(Spot.Worn(slot)) is { } worn) deal.Take(Player, worn.Id, 1);
            deal.Give(Player, world.Ledger.Make(item) with { Level = upgrade }, Spot.Worn(slot)).Close();
        }
    });

    /// <summary>Spends new points on his path's blows, and unless he is new to the game, on muscle and heart in turn.</summary>
    public void Train(bool isNew = false)
    {
        var path = Player.Character.Properties["aspectId"];
        var skills = world.Book.Features["disciplines"].Parts("paths").Single(entry => entry.Int("class").Equals(path)).Part("skills").Keys.ToArray();
        for (var round = 0; round < 5; round++)
            foreach (var skill in skills) Player.Command($"/skillIncrease {world.Book.Find("skills", skill)!.Id}");
        for (var points = isNew ? 0 : Player.Level * 5; points > 0; points--)
            Player.Command($"/skillIncrease {world.Book.Find("skills", points % 2 == 0 ? "Muscle" : "Heart")!.Id}");
    }

    /// <summary>False when he fell. He rises at the gate then.</summary>
    public bool Slay(Thing foe, double longest = 900)
    {
        var begun = now;
        var end = now + longest;
        while (!Combat.IsDead(foe) && foe.Instance is not null)
        {
            if (Combat.IsDead(Player) || now > end)
            {
                Deaths++;
                Player.Command("/release");
                return false;
            }
            Act(foe);
            Pass();
        }
        if (now - begun > LongestFight.Seconds) LongestFight = (now - begun, foe.Name);
        return true;
    }

    /// <summary>All at once. Whoever falls lies there until it is over.</summary>
    public static bool SlayTogether(Challenger[] party, Thing foe, double longest = 1800)
    {
        var leader = party[0];
        for (var end = leader.now + longest; !Combat.IsDead(foe) && leader.now < end && !Array.TrueForAll(party, static one => Combat.IsDead(one.Player));)
        {
            foreach (var one in party)
                if (!Combat.IsDead(one.Player)) one.Act(foe);
            leader.world.Pass(TimeSpan.FromSeconds(Beat));
            foreach (var one in party) one.Age();
        }
        return Combat.IsDead(foe);
    }

    /// <summary>Until he is whole, or somebody falls upon him.</summary>
    public void Rest()
    {
        for (var before = 0f; Health is < Rested and var health && health >= before; before = health) Pass();
    }

    int Stat(string name) => Player.Properties.Find<int>(name);

    void Act(Thing foe)
    {
        FoeHealth = (float)foe.Properties.Find<int>("health") / foe.Properties.Find<int>("health-max");
        if (Flees()) return;
        var reach = world.Book.Find("abilities", Stat("combat.autoability"))!.Float("range");
        if (Combat.Apart(Player.Place, foe.Place) > Math.Min(reach, 15) - 0.5f)
        {
            if (!Dodges || !combat.IsBarred(Player, foe.Place)) Step(foe.Place);
        }
        else
        {
            if (combat.StruckBy(Player) != foe.Id) world.Do(_ => world.Raise(new Attack(Player, foe.Id, "strike", Starts: true)));
            UseHands(foe);
        }
    }

    /// <summary>Runs out of what is about to fall on him, once he has seen it.</summary>
    bool Flees()
    {
        if (!Dodges || combat.WayOut(Player) is not { } safe)
        {
            seenAt = double.MaxValue;
            return false;
        }
        seenAt = Math.Min(seenAt, now + Eyes);
        if (now < seenAt) return false;
        Step(safe);
        return true;
    }

    void UseHands(Thing foe)
    {
        if (now < handsFreeAt || Player.Properties.Find<bool>("casting")) return;
        var flask = Player.Belongings.In(Area.Bags).FirstOrDefault(item => world.Ledger.DefinitionOf(item).Name == potion);
        if (HasFlasks && flask is not null && Health < Drinks && Ready(-1))
        {
            Player.Use(flask);
            Potions++;
            Spend(-1, 10);
            return;
        }
        var known = world.Get<Abilities>().KnownTo(Player).Select(id => world.Book.Find("abilities", id)!).ToArray();
        var choice = known.Where(ability => Ready(Kind(ability)) && ability.Int("cost") is > 0 and var cost && cost <= Stat("mana"))
            .Where(ability => ability.Has("hurts") || Health < 0.7f && ability.Has("heals") || IsWard(ability))
            .OrderByDescending(static ability => ability.Has("heals")).ThenByDescending(IsWard)
            .ThenByDescending(static ability => ability.Int("hurts")).FirstOrDefault();
        if (choice is null) return;
        Player.Command($"/ability {choice.Id} -1 -1", choice.Has("hurts") ? foe : Player);
        Spend(Kind(choice), choice.Float("cooldown") + choice.Float("cast"));
    }

    static bool IsWard(Definition ability) => ability.Text("leaves") is "Iron Skin" or "Mind Ward" or "Veiled";

    /// <summary>All ranks of a skill are one.</summary>
    int Kind(Definition ability) => ability.Has("like") ? world.Book.Find("abilities", ability.Text("like"))!.Id : ability.Id;

    bool Ready(int what) => now >= readyAt.GetValueOrDefault(what);

    void Spend(int what, double seconds)
    {
        readyAt[what] = now + seconds;
        handsFreeAt = now + Hands;
    }

    void Step(Place goal)
    {
        var way = (goal - Player.Place) with { Y = 0 };
        // In hundredths of a metre a second. Whoever is chilled gets out of the way too late.
        var length = (float)(Stat("movement_speed") / 100.0 * Beat);
        Player.StepTo(way.Length <= length ? goal : Player.Place + way * (length / way.Length));
    }

    public void Pass()
    {
        world.Pass(TimeSpan.FromSeconds(Beat));
        Age();
    }

    void Age()
    {
        now += Beat;
        if (!Combat.IsDead(Player)) LeastHealth = Math.Min(LeastHealth, Health);
    }
}
