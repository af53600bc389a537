/*
 * Sells permits to open a stall, counter slots and skins, pays out old licences, and takes up
 * permits that are items. Requests arrive under one name and are told apart by their verb; each
 * works out a refusal word, or null for success, which Answer sends. Buying and redeeming then
 * send the terms again through TellTerms. Payments go through Ledger deals, and the player's
 * Keeper is changed only after they have closed. Limits and prices come from Data, some of them by
 * the player's patronage.
 */
namespace Realm;

// The stall office: permits, counter slots, skins, and old licences. A refusal is a word that clients have a text for.
public sealed partial class Stalls
{
    const string Vend = "sv.QEL_VEND", PlainSkin = "classic";

    /// <param name="Paid">Counts towards the next permit if this one is never used.</param>
    /// <param name="Item">What is used up when the stall opens, and has its owner keep it in person; 0 for a permit of the office.</param>
    sealed record Permit(int Hours, string Skin, long Paid, long Item = 0);

    [Saved("stall keeper")]
    sealed record Keeper
    {
        /// <summary>
        /// Counted in packs, not slots, so SlotsOf follows a change of tier or of pack size at
        /// once.
        /// </summary>
        public int Packs { get; set; }
        /// <summary>
        /// Only those bought: the plain skin belongs to everybody, so Owns and TellTerms add it
        /// themselves.
        /// </summary>
        public List<string> Skins { get; init; } = [];
        public Permit? Permit { get; set; }
        /// <summary>One that was unrolled, and goes before that of the office.</summary>
        public Permit? InHand { get; set; }
    }

    string FeeCurrency => Data.Text("currency");

    /// <summary>
    /// The tier is the index, so the list needs a part for each tier, the first for tier 0.
    /// </summary>
    Definition TierOf(Player player) => Data.Parts("by patronage")[World.Get<Patronage>().TierOf(player)];

    /// <summary>
    /// For example, 10 slots by tier and 3 packs of 5 make 25, cut to 20 if that is the most.
    /// </summary>
    int SlotsOf(Player player) =>
        Math.Min(Data.Int("most slots"), TierOf(player).Int("slots") + player.State<Keeper>().Packs * Data.Int("slots of a pack"));

    static bool Owns(Player player, string skin) => skin == PlainSkin || player.State<Keeper>().Skins.Contains(skin);

    [Request(Vend, "verb", "open")]
    void GrantPermit(Player player, Properties request)
    {
        var hours = Math.Clamp(request.Need<int>("hours"), 1, Data.Int("most hours"));
        var skin = request.Need<string>("skin");
        var keeper = player.State<Keeper>();
        var paid = keeper.Permit?.Paid ?? 0;
        // For 10 hours with 4 free, at 100 an hour and with 200 paid before, the fee is 6 * 100 -
        // 200 = 400. Earlier payments above the price make it 0, not a refund.
        var fee = Math.Max(0, Math.Max(0, hours - TierOf(player).Int("free hours")) * Data.Long("price of an hour") - paid);
        // The first ground that applies is the answer. Charge has to stay last, because it takes
        // the money as it tests.
        var refusal =
            Combat.IsDead(player) ? "dead"
            : player.Instance.IsPrivate ? "instance"
            : StallsOf(player).Count() >= TierOf(player).Int("stalls") ? "limit"
            : !Owns(player, skin) ? "skin"
            : !Charge(player, FeeCurrency, fee) ? "funds"
            : null;
        Answer(player, "open", refusal, new() { ["fee"] = fee, ["hours"] = hours });
        if (refusal is not null) return;
        // Carries the whole credit on: 200 before and 400 now make 600, and a fee of 0 leaves it
        // as it was.
        keeper.Permit = new(hours, skin, paid + fee);
        // One in hand would go before the permit just granted.
        keeper.InHand = null;
        player.Tell("start_player_shop", new() { ["slots"] = SlotsOf(player) });
    }

    [Use("Stall Permit")]
    void Unroll(Player player, Item permit)
    {
        // The item is not taken here; only its id is noted. Unrolling another replaces the note.
        player.State<Keeper>().InHand = new(Data.Int("most hours"), PlainSkin, 0, permit.Id);
        player.Tell("start_player_shop", new() { ["slots"] = Data.Int("slots in person") });
    }

    /// <summary>
    /// Leaves the office's permit alone, and with it what was paid.
    /// </summary>
    [Request("sv.CANCEL_SHOP")]
    static void RollUp(Player player) => player.State<Keeper>().InHand = null;

    /// <summary>
    /// The id must be sent for slots as well, though only skins use it. The terms follow a refusal
    /// too.
    /// </summary>
    [Request(Vend, "verb", "buy")]
    void SellExtra(Player player, Properties request)
    {
        var what = request.Need<string>("what");
        var id = request.Need<string>("id");
        var refusal = what switch { "slots" => SellSlots(player), "skin" => SellSkin(player, id), _ => "verb" };
        Answer(player, "buy", refusal, new() { ["what"] = what, ["id"] = id, ["slots"] = SlotsOf(player) });
        TellTerms(player);
    }

    string? SellSlots(Player player)
    {
        // SlotsOf stops at this limit, so a further pack would cost money and add nothing.
        if (SlotsOf(player) >= Data.Int("most slots")) return "owned";
        if (!Charge(player, FeeCurrency, Data.Long("price of a pack"))) return "funds";
        player.State<Keeper>().Packs++;
        return null;
    }

    string? SellSkin(Player player, string skin)
    {
        // Both tests come before the deal, so no tickets go for a skin already owned or not on
        // sale.
        if (Owns(player, skin)) return "owned";
        if (!Data.Part("skins").Has(skin)) return "verb";
        if (!Ledger.Deal().Take(player, Data.Text("ticket"), Data.Part("skins").Int(skin)).Close()) return "tickets";
        player.State<Keeper>().Skins.Add(skin);
        return null;
    }

    [Request(Vend, "verb", "redeem")]
    void Redeem(Player player, Properties request)
    {
        var licence = World.Book.Find("items", request.Need<int>("item"));
        // An unknown item, or one that is not redeemed, gives 0; then there is no deal and the
        // refusal is "item".
        var amount = licence?.Long("redeemed for") ?? 0;
        var deal = amount > 0 ? Ledger.Deal().Take(player, licence!.Name).Give(player, Data.Text("licences are paid in"), amount) : null;
        // A licence that the player lacks is also "item"; "ceiling" is only for more money than
        // the player can hold.
        var refusal = deal?.Close() is true ? null : deal?.Hindrance == Hindrance.TooMuchMoney ? "ceiling" : "item";
        Answer(player, "redeem", refusal, new() { ["amount"] = amount });
        TellTerms(player);
    }

    /// <summary>
    /// A charge of nothing succeeds without a deal and raises no Spent. Otherwise Spent is raised
    /// only once the money is gone.
    /// </summary>
    bool Charge(Player player, string currency, long amount)
    {
        if (amount == 0) return true;
        if (!Ledger.Deal().Take(player, currency, amount).Close()) return false;
        World.Raise(new Spent(player, currency, amount));
        return true;
    }

    static void Answer(Player player, string verb, string? refusal, Properties more) =>
        player.Tell("qel_vend_result", new(more) { ["verb"] = verb, ["ok"] = refusal is null, ["reason"] = refusal ?? "" });

    /// <summary>Again whenever the player's patronage has changed.</summary>
    public void TellTerms(Player player)
    {
        var tier = World.Get<Patronage>().TierOf(player);
        var currency = Ledger.Currency(FeeCurrency).Id;
        // Lists go as text: skins joined by commas with the plain one first, and ticket prices as
        // pairs of name:number.
        player.Tell("qel_vend_state", new()
        {
            ["enabled"] = true, ["vip"] = tier > 0, ["tier"] = tier, ["maxShops"] = TierOf(player).Int("stalls"),
            ["freeHours"] = TierOf(player).Int("free hours"), ["maxHours"] = Data.Int("most hours"),
            ["hourPrice"] = Data.Long("price of an hour"), ["hourCurrency"] = currency,
            ["slots"] = SlotsOf(player), ["packPrice"] = Data.Long("price of a pack"), ["packCurrency"] = currency,
            ["skins"] = string.Join(',', player.State<Keeper>().Skins.Prepend(PlainSkin)),
            ["ticketItem"] = Data.Link("ticket", "items"),
            ["skinTickets"] = string.Join(',', Data.Numbers("skins").Select(skin => $"{skin.Name}:{skin.Number}")),
        });
    }
}
