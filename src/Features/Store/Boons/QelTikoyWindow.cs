/*
 * Shows the tracked boons as cards and leads to the store for more. Opened reads the catalogue
 * once for the items on sale, then starts a timed repaint; effect updates ask for a repaint as
 * well. Paint resolves the config against the player's current effects and rebuilds the whole
 * list. GET leaves this window for the Bazaar, or for the web page when there is no Bazaar window.
 */
using Selvane;
using static Qel.KitElements;

namespace Qel;

/// <summary>The timed boons: which of them run and for how long, what they grant, and the way to more.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelTikoyWindow()
    : GameWindow<QelTikoyWindow>("boons/Qel_Tikoy", order: 33625, suppressor: "tikoy", hold: "Qel.Tikoy"), ITikoyDoor
{
    const string ConfigPath = "Settings/WallClockEffectConfig";
    /// <summary>
    /// Time runs down without an effect event, so the window repaints by itself. Twenty seconds is
    /// well within a minute, the smallest unit that a boon's time left shows.
    /// </summary>
    const float RepaintEveryMs = 20_000, SideMargin = 48;

    public WallClockEffectConfig? config = Resources.Load<WallClockEffectConfig>(ConfigPath);
    /// <summary>The page that GET leads to when there is no store window.</summary>
    public string webshopUrl = "";

    /// <summary>Every item that the store sells, alone or in a pack.</summary>
    HashSet<int>? listed;

    protected override string Tag => "[Qel Tikoy]";
    protected override string DuplicateWarning => $"{Tag} duplicate window retired; the first remains authoritative.";

    /// <summary>
    /// The gate must allow the shop in both cases; after that either a Bazaar window or a web
    /// address is enough.
    /// </summary>
    bool CanReachStore => QelStoreGate.ExternalShopAllowed && (Door<IBazaarDoor>.Window is not null || webshopUrl.Length > 0);

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.EFFECT_UPDATE, PaintSoon);

    protected override void Build(Wiring wiring) => QelDragScroll.Enable(Need<ScrollView>("tk_scroll"));

    protected override void Opened(Wiring wiring)
    {
        // An empty set is kept too, so a catalogue that was missing or did not parse is not read
        // again by this window.
        listed ??= ReadListed();
        QelWindowGround.Paint(Need("tk_art"), "zurorud");
        Need("tk_safe").PlayIn("tk__arrive", 24);
        wiring.Every(Root, RepaintEveryMs, PaintSoon, RepaintEveryMs);
    }

    protected override void Dock() => PadToSafeArea(Need("tk_screen"), SideMargin, top: 10, bottom: 8);

    protected override void Paint()
    {
        var list = Need("tk_list");
        var boons = Boon.Resolve(config, Abilities.Instance?.PlayerEffects ?? []);
        var running = boons.Count(static boon => boon.Held);
        Need<Label>("tk_count").InState("tk__count--none", running == 0).Text = running > 0 ? $"{running} RUNNING" : "NONE RUNNING";

        // Gathered before Clear, while the old cards are still in the list. A search after the
        // loop would find the new grounds and release those.
        var oldGrounds = list.FindAllByClass("tkr-art");
        list.Clear();
        if (boons.Count == 0) list.Add(Words(WhyEmpty, "tk__empty"));
        foreach (var (index, boon) in boons.Index()) list.Add(BoonCard(boon, index));
        // Only now, so that the pictures which the new cards show too stay loaded.
        oldGrounds.ForEach(QelWindowGround.Release);
    }

    string WhyEmpty => config is null
        ? $"No WallClockEffectConfig is assigned to this window. The installer assigns the one kept under \"{ConfigPath}\"."
        : "The config names no boons.";

    /// <summary>
    /// Joins the products' own items with those inside packs: a product 10 that contains 20 and 30
    /// gives 10, 20 and 30. Missing contents and skus below 1 drop out. A failure gives an empty
    /// set, which turns GET off on every card.
    /// </summary>
    HashSet<int> ReadListed()
    {
        if (Resources.Load<string>(QelBazaarWindow.CatalogResource) is not { Length: > 0 } text) return [];
        try
        {
            var products = (Json.Read<QelBazaarWindow.CatalogDoc>(text).products ?? []).OfType<QelBazaarWindow.CatalogProduct>().ToArray();
            var contents = products.SelectMany(static product => product.contents ?? []).Select(static content => content?.sku ?? 0);
            return [.. products.Select(static product => product.sku).Concat(contents).Where(static sku => sku > 0)];
        }
        catch (Exception failure)
        {
            Log.Warning($"{Tag} the Bazaar catalogue did not parse", failure);
            return [];
        }
    }

    void Get(int sku)
    {
        QelUIAudio.Confirm();
        LeaveFor(() =>
        {
            // The store is looked up when this callback runs, not when the card was painted, so
            // the web page opens only if there is no store window by then.
            if (Door<IBazaarDoor>.Window is { } store) store.OpenProduct(sku);
            else QelWebLink.Open(webshopUrl);
        });
    }
}
