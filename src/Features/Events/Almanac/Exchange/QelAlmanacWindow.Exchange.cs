using static Qel.QelEventFeed;

namespace Qel;

// Tokens for rewards. The trades are the recipes of the server's direct crafting that use the token up.
public sealed partial class QelAlmanacWindow
{
    enum XState { None, Asking, Ready }

    /// <summary>That of the event whose page was shown last.</summary>
    TokenExchange? exchange;
    ScheduledJob? exchangeRefresh;

    static ICraftSource? Crafts => QelCraftHub.Source;

    void ListenToExchange(Wiring wiring)
    {
        if (Crafts is not { } source) return;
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

    static IEnumerable<CraftRecipe> TradesFor(int token) => token < 1 || Crafts is not { } source ? [] : source.Recipes.Where(recipe =>
        recipe.id.Length > 0 && Array.Exists(recipe.ings, need => need.tid == token && need.n > 0));

    static XState ExchangeOf(Ev one) =>
        one.token < 1 || Crafts is not { } source ? XState.None
        : !source.Ready ? XState.Asking
        : TradesFor(one.token).Any() ? XState.Ready
        : XState.None;

    /// <summary>The exchange stands in the place of the forge, so no button leads there.</summary>
    static bool ExchangeTakesDoor(Ev one) => DoorKind(one) == "forge" && ExchangeOf(one) != XState.None;

    bool IsTrading => IsUp && exchange is not null && SelFeed?.id == exchange.EventId;

    void StageExchange(Ev one)
    {
        // The crafting window tells of what was made, as of every other batch.
        _ = QelCraftDirect.Live;
        var isAsking = ExchangeOf(one) == XState.Asking;
        if (isAsking || exchange?.EventId != one.id) Crafts!.Ask();
        if (exchange?.EventId != one.id) exchange = new(this, one.id);
        if (isAsking)
        {
            if (one.tiers.Count > 0) StageTiers(one, null);
            else PaintStrip(one, [], Src.Have(one.token), next: "", all: "");
            Section("OPENING THE EXCHANGE...");
            return;
        }
        Section("TRADE YOUR " + TokenWords(one).ToUpperInvariant());
        if (GiftCode(one).Length > 0) GiftCards(one);
        exchange.Stage(one);
    }

    /// <summary>Bags, purse and book change in bursts. The rows stay while the trades do.</summary>
    void OnCraftsChanged()
    {
        const float BurstMs = 60;
        if (!IsTrading)
        {
            if (IsUp && SelFeed is { token: > 0 }) PaintSoon();
        }
        else if (exchangeRefresh is not { IsRunning: true }) exchangeRefresh = Root.Schedule.Once(RefreshExchange, BurstMs);
    }

    void RefreshExchange()
    {
        if (!IsTrading) return;
        if (exchange!.IsCurrent(SelFeed!)) exchange.Refresh(SelFeed!);
        else PaintSoon();
    }

    void OnCrafted(CraftReceipt receipt)
    {
        if (IsTrading) exchange!.Take(receipt, SelFeed!);
    }

    void OnCraftSaid(string text, bool warns)
    {
        if (IsTrading) exchange!.Hear(text, warns, SelFeed!);
    }
}
