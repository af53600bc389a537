/*
 * Answers the store window's requests about packs: their state, opening one, claiming rewards and
 * picking an item. Due finds the unclaimed rewards within the player's level, and Pay hands them
 * out in one deal and marks them claimed once it has closed. The free ladder takes the same path
 * but needs no opening. Methods that change something return null on success or a word of refusal,
 * which Answer passes on after a fresh state. What a player has opened, claimed and picked is kept
 * in Progress.
 */
namespace Realm;

/// <summary>Packs that a pass opens on one character and that pay out as it levels, and the free ladder of gifts, which is pack 0.</summary>
[Feature]
public sealed partial class StarterPacks : Feature
{
    const string Subtype = "sv.QEL_STARTER";

    [Saved("starter packs")]
    sealed record Progress
    {
        public HashSet<int> Opened { get; init; } = [];
        /// <summary>By pack.</summary>
        public Dictionary<int, int> Picks { get; init; } = [];
        /// <summary>The rewards of all packs.</summary>
        public HashSet<int> Claimed { get; init; } = [];
    }

    readonly Pack ladder;
    readonly Pack[] packs;

    public StarterPacks(World world) : base(world)
    {
        ladder = ReadPack(Data.Part("free ladder"));
        packs = [.. Data.Parts("packs").Select(ReadPack)];
    }

    /// <summary>The web shop's price for a pass that its catalogue does not list; null for any other item.</summary>
    public int? PriceOfPass(int item) => World.Book.Find("items", item) is { } pass && pass.Has("pass price") ? pass.Int("pass price") : null;

    /// <summary>
    /// One claimed set serves the ladder and the packs, so a reward id must be unique across them
    /// all. With rewards at levels 5, 10 and 15, a level 12 player who has claimed the first is due
    /// only the second.
    /// </summary>
    static Reward[] Due(Player player, Pack pack) =>
        Array.FindAll(pack.Rewards, reward => player.Level >= reward.Level && !player.State<Progress>().Claimed.Contains(reward.Id));

    /// <summary>
    /// The ladder is open without ever being entered in Opened.
    /// </summary>
    bool IsOpen(Player player, Pack pack) => pack == ladder || player.State<Progress>().Opened.Contains(pack.Id);

    [Request(Subtype, "verb", "status")]
    void TellState(Player player)
    {
        var mine = player.State<Progress>();
        string ClaimedOf(Pack pack) => string.Join(',', pack.Rewards.Select(static reward => reward.Id).Where(mine.Claimed.Contains));

        var state = new Properties
        {
            ["enabled"] = 1, ["level"] = player.Level, ["n"] = packs.Length, ["bookRev"] = Revision,
            ["freeClaimed"] = ClaimedOf(ladder), ["freeReady"] = Due(player, ladder).Length,
        };
        foreach (var (i, pack) in packs.Index())
        {
            var isOpen = IsOpen(player, pack);
            state[$"pack{i}"] = pack.Id;
            state[$"active{i}"] = Flag(isOpen);
            state[$"held{i}"] = (int)Ledger.Count(player, pack.Pass.Name);
            // Stays 0 until an item has been picked from this pack.
            state[$"pick{i}"] = mine.Picks.GetValueOrDefault(pack.Id);
            state[$"claimed{i}"] = ClaimedOf(pack);
            // A closed pack reports 0 even when the player's level has reached some rewards, since
            // Claim would turn them down.
            state[$"ready{i}"] = isOpen ? Due(player, pack).Length : 0;
        }
        player.Tell("qelStarter.state", state);
    }

    /// <summary>
    /// The switch runs before Answer does, so the state that Answer sends already holds the change.
    /// The check for an open pack comes before Open, or a second pass would be taken for nothing.
    /// </summary>
    [Request(Subtype, "verb", "activate")]
    void Activate(Player player, Properties request) => Answer(player, request, PackOf(request) switch
    {
        null => "NoPack",
        var pack when IsOpen(player, pack) => "AlreadyActive",
        var pack => Open(player, pack),
    });

    string? Open(Player player, Pack pack)
    {
        if (Ledger.Count(player, pack.Pass.Name) < 1) return "NoPass";
        // The pass and the rewards reached so far share one deal: a level 12 player gets those up
        // to level 12 at once. With none due, the deal still takes the pass. Only a closed deal
        // opens the pack, so a failure leaves it shut.
        if (!Pay(player, Ledger.Deal().Take(player, pack.Pass.Name), Due(player, pack))) return "Failed";
        player.State<Progress>().Opened.Add(pack.Id);
        return null;
    }

    /// <summary>
    /// PackOf searches only the paid packs, so the ladder is chosen here by the text "0". The list
    /// pattern needs at least one due reward; an empty array falls through to "NothingReady" and
    /// starts no deal.
    /// </summary>
    [Request(Subtype, "verb", "claim")]
    void Claim(Player player, Properties request) => Answer(player, request, (request.Need<string>("data") == "0" ? ladder : PackOf(request)) switch
    {
        null => "NoPack",
        var pack when !IsOpen(player, pack) => "NotActive",
        var pack when Due(player, pack) is [_, ..] due => Pay(player, Ledger.Deal(), due) ? null : "Failed",
        _ => "NothingReady",
    });

    /// <summary>
    /// The deal may already hold a taking, as it does from Open. The rewards must come fresh from
    /// Due, because nothing here checks level or earlier claims.
    /// </summary>
    bool Pay(Player player, Deal deal, Reward[] rewards)
    {
        foreach (var reward in rewards) deal.Give(player, reward.Name, reward.Count);
        // Claims are recorded only after this succeeds, so rewards from a failed deal stay due and
        // can be claimed again.
        if (!deal.OrByMail(WebShop.Parcel).Close()) return false;
        player.State<Progress>().Claimed.UnionWith(rewards.Select(static reward => reward.Id));
        TellPaid(player, rewards, deal.WasMailed);
        return true;
    }

    static void TellPaid(Player player, Reward[] rewards, bool wasMailed)
    {
        var paid = new Properties { ["n"] = rewards.Length, ["mailed"] = Flag(wasMailed) };
        foreach (var (i, reward) in rewards.Index())
        {
            // A reward is either an item or a currency, and the keys tell the client which: item0,
            // qty0 and enc0 for the one, cur0 and amt0 for the other. The index runs through both
            // kinds together.
            if (reward.Item > 0)
            {
                paid[$"item{i}"] = reward.Item;
                paid[$"qty{i}"] = (int)reward.Count;
                paid[$"enc{i}"] = 0;
            }
            else (paid[$"cur{i}"], paid[$"amt{i}"]) = (reward.Currency, reward.Count);
        }
        player.Tell("qelStarter.reward", paid);
    }

    [Request(Subtype, "verb", "picks")]
    void TellWhatFits(Player player, Properties request)
    {
        var pack = PackOf(request) ?? throw new Refusal("There is no such pack.");
        var verdicts = new Properties { ["pack"] = pack.Id, ["n"] = pack.Choices.Length };
        // These verdicts only inform the window; SendPick tests the chosen item again.
        foreach (var (i, item) in pack.Choices.Index()) (verdicts[$"kitem{i}"], verdicts[$"kok{i}"]) = (item.Id, Flag(Suits(player, item)));
        player.Tell("qelStarter.picks", verdicts);
    }

    [Request(Subtype, "verb", "pick")]
    void Pick(Player player, Properties request) =>
        Answer(player, request, PackOf(request) is { } pack ? SendPick(player, pack, request.Number(1)) : "NoPack");

    string? SendPick(Player player, Pack pack, long wanted)
    {
        var picks = player.State<Progress>().Picks;
        if (!IsOpen(player, pack)) return "NotActive";
        // A pack gives one item for good, as no code here takes a pick back.
        if (picks.ContainsKey(pack.Id)) return "AlreadyPicked";
        if (Array.Find(pack.Choices, item => item.Id == wanted) is not { } chosen) return "NotAChoice";
        if (!Suits(player, chosen)) return "CantEquip";
        // The item gets its level from the pack, not from the choice. The pick is noted only after
        // the deal closes, so a failed sending can be tried again.
        if (!Ledger.Deal().Send(player, WebShop.Parcel, Ledger.Make(chosen.Name) with { Level = pack.Enchant }).Close()) return "Failed";
        picks[pack.Id] = chosen.Id;
        return null;
    }

    /// <summary>
    /// An item without "suits" fits everyone. An aspectId below 1 counts as class 1, so a character
    /// with 0 may pick what class 1 may.
    /// </summary>
    static bool Suits(Player player, Definition item) =>
        !item.Has("suits") || item.Links("suits", "classes").Contains(Math.Max(1, player.Character.Properties.Find<int>("aspectId")));

    /// <summary>
    /// The coins come from the chest's definition, and one deal takes the chest and pays them, so a
    /// chest cannot pay without being used up.
    /// </summary>
    [Use("Coin Chest")]
    void EmptyChest(Player player, Item chest) =>
        Ledger.Deal().Take(player, chest.Id, 1).Give(player, "Verida", Ledger.DefinitionOf(chest).Long("holds")).CloseOrTell(player);

    /// <summary>
    /// Using a pass directly takes nothing; only Open and Craft take passes, in their own deals.
    /// </summary>
    [Use("Store Pass")]
    static void PointTheWay(Player player) => player.Inform("A pack's pass is used in the store, a crafting pass on a recipe.");

    Pack? PackOf(Properties request) => Array.Find(packs, pack => pack.Id == request.Number(0));

    /// <summary>The state goes first, so that a window which hears the result has it already.</summary>
    void Answer(Player player, Properties request, string? refusal)
    {
        TellState(player);
        player.Tell("qelStarter.result", new()
        {
            ["verb"] = request.Need<string>("verb"), ["ok"] = Flag(refusal is null), ["reason"] = refusal ?? "", ["detail"] = request.Word(0),
        });
    }
}
