using static Qel.KitElements;
using static Qel.QelEventFeed;
using static Qel.RewardPieces;
using static Qel.TokenPage;

namespace Qel;

/// <summary>
/// Tokens for rewards. The trades are the recipes of the server's direct crafting that use the token up. What came of the last one is told
/// until the player turns to another event.
/// </summary>
sealed class ExchangePage
{
    enum XState { None, Asking, Ready }

    /// <summary>So long a first press on MAX waits for the second, which trades everything.</summary>
    const double ArmSeconds = 4;

    readonly AlmanacStage stage;
    readonly EventWells wells;
    readonly TokenPage tokens;
    readonly GiftPage gifts;
    readonly IAlmanacFrame almanac;
    readonly Func<Ev?> findShown;

    readonly List<TradeRow> rows = [];
    string eventId = "";
    /// <summary>The trades that have rows; null until there are any.</summary>
    string? book;
    string? sent, armed;
    double armedAt;
    (string Text, bool IsBad) word = ("", false);
    ScheduledJob? refresh;

    /// <param name="findShown">The event whose page the player has before him.</param>
    public ExchangePage(
        Wiring wiring, AlmanacStage stage, EventWells wells, TokenPage tokens, GiftPage gifts, IAlmanacFrame almanac, Func<Ev?> findShown)
    {
        this.stage = stage;
        this.wells = wells;
        this.tokens = tokens;
        this.gifts = gifts;
        this.almanac = almanac;
        this.findShown = findShown;
        if (QelCraftHub.Source is not { } source) return;
        source.Changed += OnCraftsChanged;
        source.Crafted += OnCrafted;
        source.Said += OnCraftSaid;
        wiring.AtEnd(() =>
        {
            source.Changed -= OnCraftsChanged;
            source.Crafted -= OnCrafted;
            source.Said -= OnCraftSaid;
        });
    }

    static ICraftSource Source => QelCraftHub.Source!;

    /// <summary>Null while another page is shown.</summary>
    Ev? Trading => findShown() is { } one && one.id == eventId ? one : null;

    static IEnumerable<CraftRecipe> TradesFor(int token) =>
        token < 1 || QelCraftHub.Source is not { } source ? []
        : source.Recipes.Where(recipe => recipe.id.Length > 0 && Array.Exists(recipe.ings, need => need.tid == token && need.n > 0));

    static XState ExchangeOf(Ev one) =>
        one.token < 1 || QelCraftHub.Source is not { } source ? XState.None
        : !source.Ready ? XState.Asking
        : TradesFor(one.token).Any() ? XState.Ready
        : XState.None;

    public static bool HasExchange(Ev one) => ExchangeOf(one) != XState.None;

    /// <summary>Forgets what came of the last trade, unless it was one of this event.</summary>
    public void TurnTo(string id)
    {
        if (id == eventId) return;
        eventId = "";
        rows.Clear();
        book = null;
        sent = null;
        armed = null;
        word = ("", false);
    }

    public void StageExchange(Ev one)
    {
        // The crafting window tells of what was made, as of every other batch.
        _ = QelCraftDirect.Live;
        var isAsking = ExchangeOf(one) == XState.Asking;
        if (isAsking || eventId != one.id) Source.Ask();
        eventId = one.id;
        if (isAsking)
        {
            if (one.tiers.Count > 0) tokens.StageTiers(one, null);
            else tokens.PaintStrip(one, [], QelAlmanacWindow.Src.Have(one.token), next: "", all: "");
            stage.Section("OPENING THE EXCHANGE...");
            return;
        }
        stage.Section("TRADE YOUR " + TokenWords(one).ToUpperInvariant());
        if (EventDoors.GiftCode(one).Length > 0) gifts.GiftCards(one);
        AddRows(one);
        Refresh(one);
    }

    /// <summary>The groups in the server's order; what has none comes last, without a heading.</summary>
    void AddRows(Ev one)
    {
        book = BookOf(one.token);
        rows.Clear();
        var groups = TradesFor(one.token).GroupBy(static recipe => recipe.group.Trim())
            .OrderBy(static group => group.Key.Length == 0)
            .ThenBy(static group => group.Min(static recipe => recipe.groupSort))
            .ThenBy(static group => group.Key, StringComparer.Ordinal);
        foreach (var group in groups)
        {
            if (group.Key.Length > 0) stage.Cards.Add(Words(group.Key, "t-label xch__h"));
            foreach (var recipe in group) Add(recipe, Capitals(Either(group.Key, "The exchange")));
        }
    }

    void Add(CraftRecipe recipe, string heading)
    {
        var row = new TradeRow(wells, recipe, heading);
        row.Trade.Clicked += () => Trade(row, all: false);
        row.Max.Clicked += () => Trade(row, all: true);
        rows.Add(row);
        stage.Cards.Add(row.Card);
    }

    static string BookOf(int token) => string.Join(';', TradesFor(token).Select(InShort));
    static string InShort(CraftRecipe recipe) => $"{recipe.id}|{recipe.outTid}|{recipe.qty}|{recipe.group}";

    /// <summary>Bags, purse and book change in bursts.</summary>
    void OnCraftsChanged()
    {
        const float BurstMs = 60;
        if (Trading is null)
        {
            if (findShown() is { token: > 0 }) almanac.PaintSoon();
        }
        else if (refresh is not { IsRunning: true }) refresh = stage.Detail.Schedule.Once(RefreshTrades, BurstMs);
    }

    /// <summary>The rows stay while the trades do.</summary>
    void RefreshTrades()
    {
        if (Trading is not { } one) return;
        if (BookOf(one.token) == book) Refresh(one);
        else almanac.PaintSoon();
    }

    void Refresh(Ev one)
    {
        if (!Source.Busy) sent = null;
        if (Clock.UnscaledTime - armedAt >= ArmSeconds) armed = null;
        var marks = TradesFor(one.token).Select(recipe => new Mark(
            recipe.ings.Where(need => need.tid == one.token).Sum(static need => (long)need.n),
            new() { item = recipe.outTid, count = Math.Max(1, recipe.qty) }));
        tokens.PaintStrip(one, marks.DistinctBy(static mark => mark.Cost), Source.Have(one.token), "NEXT TRADE AT", "EVERY TRADE OPEN");
        if (word.Text.Length > 0) stage.Progress.Add(Words(word.Text, "xch__rct").With("xch__rct--bad", word.IsBad));
        foreach (var row in rows) row.Paint(one.token, isSent: sent == row.Recipe.id, isArmed: armed == row.Recipe.id);
    }

    void Refresh()
    {
        if (Trading is { } one) Refresh(one);
    }

    void Trade(TradeRow row, bool all)
    {
        var recipe = row.Recipe;
        if (Source.Busy) return;
        var most = Source.Affordable(recipe);
        if (!Source.On || most < 1) Refuse(Source.On ? Missing(recipe) : "The exchange opens soon.");
        else if (all && most > 1 && armed != recipe.id) Arm(recipe);
        else Send(recipe, all ? most : 1);
    }

    void Arm(CraftRecipe recipe)
    {
        Router.CountOnce();
        QelUIAudio.Tick();
        armed = recipe.id;
        armedAt = Clock.UnscaledTime;
        stage.Detail.Schedule.Once(Refresh, (float)ArmSeconds * 1000 + 50);
        Refresh();
    }

    void Send(CraftRecipe recipe, int times)
    {
        QelUIAudio.Confirm();
        armed = null;
        sent = recipe.id;
        Source.Craft(recipe.id, times);
        Refresh();
        // A server that never answers must not keep the buttons.
        stage.Detail.Schedule.Once(Refresh, (QelCraftSource.BusyTimeout + 0.5f) * 1000);
    }

    void OnCrafted(CraftReceipt receipt)
    {
        if (sent is null || receipt.recipe != sent) return;
        var made = $"Traded: {ItemName(receipt.tid)} ×{Math.Max(1, receipt.qty)}.";
        Tell(Either(receipt.text, receipt.made < 1 ? "The trade failed." : made), isBad: receipt.made < 1);
    }

    /// <summary>Shows a message of the crafting that comes while a trade is under way: it is about that trade.</summary>
    void OnCraftSaid(string text, bool warns)
    {
        if (sent is not null && text.Length > 0) Tell(text, warns);
    }

    void Tell(string text, bool isBad)
    {
        if (Trading is null) return;
        sent = null;
        word = (text, isBad);
        Refresh();
    }

    void Refuse(string why)
    {
        QelUIAudio.Tick();
        word = (why, true);
        Refresh();
    }

    static string Missing(CraftRecipe recipe)
    {
        if (Array.Find(recipe.ings, static need => Source.Have(need.tid) < need.n) is { } lacking)
            return $"You need {QelNum.N(lacking.n)} {Either(ItemName(lacking.tid), $"Item {lacking.tid}")} for one trade.";
        return recipe.fee > 0 ? $"You need {QelNum.N(recipe.fee)} Verida for one trade." : "You cannot make this trade yet.";
    }
}
