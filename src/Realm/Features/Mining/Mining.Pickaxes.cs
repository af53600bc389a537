/*
 * Keeps what a character has of pickaxes, wear and trial progress, and trades on it. Ownership is
 * counted from the belongings, while wear and choice live in the saved Miner state, keyed by the
 * item's template id. Trial, repair, replacement and refining each build a deal and change the
 * saved state only after it has closed. Whatever alters the pickaxes ends in ShowMe, either
 * directly or through Follow, which watches every deal.
 */
namespace Realm;

// A character's pickaxes, the warden's trial that gives the first, and the refinery.
public sealed partial class Mining
{
    const float WardenRadius = 10;
    /// <summary>So many crystals make one of the next grade.</summary>
    const int RefineRatio = 5;

    [Saved("miner")]
    sealed record Miner
    {
        /// <summary>By the kind of pickaxe, so that selling a worn one and buying another mends nothing.</summary>
        public Dictionary<int, int> Wear { get; init; } = [];
        /// <summary>
        /// A template id. It sorts first in ActivePickaxe, but one that is broken or no longer
        /// owned is passed over for the best of the others.
        /// </summary>
        public int Chosen { get; set; }
        /// <summary>
        /// 0 before the gift, 1 once it is given, 2 when the reward is paid too. ClaimTrial moves
        /// it one step at a time.
        /// </summary>
        public int Trial { get; set; }
        public long Mined { get; set; }
        public int Shards { get; set; }
        public DateTime TravelsAgain { get; set; }
    }

    sealed class Pickaxe(Definition entry)
    {
        /// <summary>
        /// Weights for finding one, two or three pieces, in that order. Row reads three of them, so
        /// an entry with fewer would throw there.
        /// </summary>
        readonly int[] weights = [.. entry.Numbers("yields").Select(static weight => weight.Number)];

        public int Item { get; } = entry.Link("name", "items");
        public string Name => entry.Name;
        public int Tier { get; } = entry.Int("tier");
        public int Milliseconds { get; } = entry.Thousandths("seconds");
        /// <summary>In percent of the usual chance of a rare find.</summary>
        public int Luck { get; } = entry.Int("luck", 100);
        /// <summary>0 for one that never breaks.</summary>
        public int MostWear { get; } = entry.Int("wear");

        public string Row => TextRows.Row(Item, Tier, Milliseconds, weights[0], weights[1], weights[2], Luck, MostWear, Name);

        /// <summary>
        /// With weights 60, 30 and 10, a roll up to 60 gives 1, up to 90 gives 2, and anything
        /// above gives 3. The weights need not add up to 100.
        /// </summary>
        public int RollCount(Dice dice) =>
            dice.Between(1, weights.Sum()) is var roll && roll <= weights[0] ? 1 : roll <= weights[0] + weights[1] ? 2 : 3;
    }

    readonly Pickaxe[] pickaxes;

    /// <summary>
    /// The order of the pickaxes matters: the first one is what the trial gives and what BuyAgain
    /// sells.
    /// </summary>
    Pickaxe Gift => pickaxes[0];

    static int CountOf(Player player, Pickaxe pickaxe) => CountIn(player.Belongings, pickaxe);

    /// <summary>
    /// Only bags and worn slots count, so a pickaxe kept anywhere else is not owned for mining.
    /// </summary>
    static int CountIn(Belongings owned, Pickaxe pickaxe) =>
        owned.Items.Count(item => item.Template == pickaxe.Item && item.Spot.Area is Area.Bags or Area.Worn);

    static int WearOf(Player player, Pickaxe pickaxe) => player.State<Miner>().Wear.GetValueOrDefault(pickaxe.Item);

    /// <summary>
    /// Null for an empty slot as well as for an item that is no known pickaxe.
    /// </summary>
    Pickaxe? InSlot(Belongings owned) => Array.Find(pickaxes, pickaxe => pickaxe.Item == owned.At(Spot.Worn("Pickaxe"))?.Template);

    /// <summary>The pickaxe in use, by the same rule as the client's: the chosen one, else the best that is whole.</summary>
    Pickaxe? ActivePickaxe(Player player) => pickaxes
        .Where(pickaxe => CountOf(player, pickaxe) > 0 && (pickaxe.MostWear == 0 || WearOf(player, pickaxe) < pickaxe.MostWear))
        .OrderBy(pickaxe => (pickaxe.Item != player.State<Miner>().Chosen, -pickaxe.Tier, pickaxe.Milliseconds))
        .FirstOrDefault();

    /// <summary>
    /// ActivePickaxe leaves out the broken ones, so if the player still owns any at this point, all
    /// of them are worn out.
    /// </summary>
    Pickaxe NeedPickaxe(Player player) => ActivePickaxe(player) ?? throw No("pick",
        Array.Exists(pickaxes, pickaxe => CountOf(player, pickaxe) > 0)
            ? "Your pickaxe is broken. Mend it in RESOURCES."
            : "You need a pickaxe first. The Trial in RESOURCES gives one.");

    /// <summary>Gives its wear after one more vein.</summary>
    static int WearDown(Player player, Pickaxe pickaxe, bool wholly) =>
        pickaxe.MostWear == 0 ? 0 : player.State<Miner>().Wear[pickaxe.Item] = wholly ? pickaxe.MostWear : WearOf(player, pickaxe) + 1;

    [Request(Subtype, "verb", "me")]
    void ShowMe(Player player)
    {
        var mine = player.State<Miner>();
        var owned = pickaxes.Where(pickaxe => CountOf(player, pickaxe) > 0);
        player.Tell("qelMine.me", new()
        {
            ["own"] =
                TextRows.Of(owned, pickaxe => TextRows.Row(pickaxe.Item, CountOf(player, pickaxe), WearOf(player, pickaxe), pickaxe.MostWear)),
            ["pref"] = mine.Chosen, ["auto"] = 1, ["trial"] = mine.Trial, ["mined"] = mine.Mined, ["shards"] = mine.Shards,
        });
    }

    /// <summary>Pickaxes come and go by many ways, and putting one on chooses it.</summary>
    [On]
    void Follow(Dealt dealt)
    {
        if (World.FindPlayer(dealt.Character.Id) is not { IsPresent: true } player) return;
        // Compares the slot before and after the deal, so a deal that leaves the worn pickaxe in
        // place does not override a choice made by hand.
        var putOn = InSlot(player.Belongings) is { } worn && worn != InSlot(dealt.Before) ? worn : null;
        if (putOn is not null) player.State<Miner>().Chosen = putOn.Item;
        // Without this test every deal, even one for bread, would send the pickaxe list again.
        if (putOn is not null || Array.Exists(pickaxes, pickaxe => CountIn(dealt.Before, pickaxe) != CountOf(player, pickaxe))) ShowMe(player);
    }

    [Request(Subtype, "verb", "pick")]
    void Choose(Player player, Properties request)
    {
        var item = request.Need<int>("tid");
        // Owning it is enough. A broken one may be chosen, and comes into use once it is mended.
        if (!Array.Exists(pickaxes, pickaxe => pickaxe.Item == item && CountOf(player, pickaxe) > 0))
            throw No("pick", "You do not own that pickaxe.");
        player.State<Miner>().Chosen = item;
        ShowMe(player);
    }

    [Request(Subtype, "verb", "repair")]
    void Mend(Player player)
    {
        // The slot comes first because ActivePickaxe never returns a broken pickaxe, which is the
        // one most in need of mending.
        var pickaxe = InSlot(player.Belongings) ?? ActivePickaxe(player);
        if (pickaxe is null || WearOf(player, pickaxe) == 0) throw No("whole", "There is nothing to mend.");
        // The price is per point: 12 points at 5 each cost 60. Pay throws when the money is short,
        // so the wear is cleared only after payment.
        Pay(player, WearOf(player, pickaxe) * prices.Int("for a point of wear"), Ledger.Deal());
        player.State<Miner>().Wear.Remove(pickaxe.Item);
        ShowMe(player);
    }

    [Request(Subtype, "verb", "rebuy")]
    void BuyAgain(Player player)
    {
        if (player.State<Miner>().Trial < 1) throw No("trial", "Your first pickaxe is the Warden's gift.");
        if (CountOf(player, Gift) > 0) throw No("owned", "You have that pickaxe already.");
        Pay(player, prices.Int("for another gift"), Ledger.Deal().Give(player, Gift.Name));
    }

    /// <summary>
    /// The caller puts the goods into the deal, and the price is added here, so both go through or
    /// neither does. Every failure other than lack of room is told as lack of money.
    /// </summary>
    void Pay(Player player, long price, Deal deal)
    {
        if (!deal.Take(player, "Verida", price).Close())
            throw deal.Hindrance == Hindrance.NoRoom ? No("full", "Your bags are full.") : No("money", "You do not have enough Verida.");
        World.Raise(new Spent(player, "Verida", price));
    }

    /// <summary>
    /// True only before the gift is claimed; from then on shards no longer matter.
    /// </summary>
    bool NeedsShards(Player player) => player.State<Miner>() is { Trial: 0 } mine && mine.Shards < trial.Int("shards");

    [Request(Subtype, "verb", "trial")]
    void ClaimTrial(Player player)
    {
        NeedOpen();
        var mine = player.State<Miner>();
        // The guarded cases must stand before the plain ones of the same number, or the gift and
        // the reward would be given unearned. While shards are not wanted, the gift is free to
        // claim.
        var deal = mine.Trial switch
        {
            0 when Set.WantsShards && NeedsShards(player) => throw No("trial", "The Warden wants to see the shards first."),
            0 => Ledger.Deal().Give(player, Gift.Name),
            1 when mine.Mined < trial.Int("veins") => throw No("trial", "The Warden is still counting your veins."),
            1 => Ledger.Deal().Give(player, "Verida", trial.Int("pays")).OrByMail(),
            _ => throw No("trial", "You have passed the Warden's Trial."),
        };
        // Throwing before the step is counted lets the player make room and claim again.
        if (!deal.Close()) throw No("full", "Your bags are full.");
        mine.Trial++;
        ShowMe(player);
    }

    [Request(Subtype, "verb", "refine")]
    void Refine(Player player, Properties request)
    {
        NeedOpen();
        var key = request.Need<string>("fam");
        var tier = request.Need<int>("tier");
        var times = request.Need<int>("times");
        // The tier is that of the product, and it needs a form below it to be made from. A crystal
        // with three forms allows tiers 1 and 2.
        if (Array.Find(crystals, crystal => crystal.Key == key) is not { } family || tier < 1 || tier >= family.Forms.Length || times < 1)
            throw No("refine", "That cannot be refined.");
        var source = NameOf(family.Form(tier - 1));
        var made = NameOf(family.Form(tier));
        // Three times at tier 1 takes 15 of the lower form and gives 3 of the next. The cast comes
        // before the multiplication, since 500,000,000 times 5 would overflow an int.
        var deal = Ledger.Deal().Take(player, source, (long)times * RefineRatio).Give(player, made, times);
        if (!deal.Close())
            throw deal.Hindrance == Hindrance.NoRoom ? No("full", "Your bags are full.") : No("short", $"You do not have enough {source}.");
        player.Tell("qelMine.refined", new() { ["fam"] = key, ["tier"] = tier, ["times"] = times });
        World.Get<MiningMissions>().Count(player, [new("refine", times)]);
    }
}
