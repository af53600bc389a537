/*
 * Times a harvest from the player's own cast and then lists what the node yielded. StartWait sets
 * gatherEnd and opens the window; the server's loot event runs EndWait, which clears it and keeps
 * the window open only if there is loot. If the player closed the window during the work, Closed
 * sets hasTurnedAway, and EndWait then takes the yields without showing them. Paint chooses
 * between the ring and the list by whether gatherEnd is null.
 */
using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>A harvest: first the time that it takes, then what the node has yielded.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelGatherWindow() : FindsWindow<QelGatherWindow>("loot/Qel_Gather", order: 33515, prefix: "gl")
{
    /// <summary>Any work beside a node looks like a harvest. So many seconds after its end it is known to have been none.</summary>
    const float GiveUpAfter = 10;

    /// <summary>Null unless a harvest is under way.</summary>
    double? gatherEnd;
    /// <summary>The window was closed during the work, and what that yields is taken without it.</summary>
    bool hasTurnedAway;

    public static bool IsGathering => IsOpen && Instance!.gatherEnd is not null;

    protected override string Tag => "[Qel Gather]";

    static Crafting? Service => IsWorldReady ? Crafting.Instance : null;

    /// <summary>Below 1 when there is none.</summary>
    static int CurrentNode => Service?.CurrentResourceNode ?? -1;
    static IReadOnlyList<ResourceItem> Loot => Service?.ResourceLoot ?? [];

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.RESOURCE_LOOT_UPDATE, EndWait);
        wiring.Event(EVENTS.CLOSE_RESOURCE_LOOT_WINDOW, Close);
        wiring.Event(EVENTS.ITEM_ICON_UPDATE, PaintSoon);
        // The casts of abilities have a third argument.
        wiring.Event(EVENTS.CASTING_STARTED, cast =>
        {
            // Only a cast with exactly two arguments, by the player and with a node at hand,
            // starts the wait.
            if (cast.eventArgs is not [var length, var caster] || !IsSelf(caster) || CurrentNode < 1) return;
            if (float.TryParse(length, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds) && seconds > 0) StartWait(seconds);
        });
        wiring.Event(EVENTS.CASTING_CANCELLED, cast =>
        {
            if (cast.eventArgs is not [_, var caster, ..] || !IsSelf(caster)) return;
            // Cleared before EndWait, so that work broken off is not treated as a harvest to be
            // taken along.
            hasTurnedAway = false;
            if (IsGathering) EndWait();
        });
    }

    public void StartWait(float seconds)
    {
        hasTurnedAway = false;
        gatherEnd = Clock.UnscaledTime + MathF.Max(seconds, 0.01f);
        Open();
    }

    public void GatherAll()
    {
        if (!IsGathering) TakeAll();
    }

    void EndWait()
    {
        // Cleared before SetOpen, because Closed reads it to tell an early closing from a normal
        // one.
        gatherEnd = null;
        // Keys are places in the list, so marks kept from the old list would grey whatever now
        // stands at the same place.
        if (IsOpen) Rows.ForgetAsked();
        if (hasTurnedAway) TakeAlong(Yields());
        else SetOpen(Loot.Count > 0);
        hasTurnedAway = false;
    }

    static void TakeAlong(IEnumerable<Drop> drops)
    {
        // Copied first, because the drops may come from a lazy walk over the very list or marks
        // that taking could change.
        foreach (var drop in drops.ToArray()) drop.Take();
        Service?.YieldsClosed();
    }

    /// <summary>
    /// An unknown player (0) or an absent id counts as the player himself. Otherwise the id may be
    /// written as an OID or as a plain number.
    /// </summary>
    static bool IsSelf(string? oidText) =>
        QelSafeClient.PlayerOid is var player
        && (player == 0 || string.IsNullOrEmpty(oidText) || oidText == new OID(player).ToString() || oidText == $"{player}");

    protected override void AskForAll()
    {
        foreach (var drop in Rows.Unasked) drop.Take();
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        QelHudFx.AttachSealRing(Piece("ring"), static () => new Colour(227 / 255f, 175 / 255f, 76 / 255f, 200 / 255f),
            points: 4, reach: 12, ticks: 24, startDeg: 90, rimNight: true);
    }

    protected override void Opened(Wiring wiring)
    {
        base.Opened(wiring);
        wiring.Every(Root, 100, () =>
        {
            // With gatherEnd null the comparison is false and PaintRing returns at once. A harvest
            // of 3 seconds is given up 13 seconds after its start; as gatherEnd is still set then,
            // Closed counts it as turning away.
            if (Clock.UnscaledTime > gatherEnd + GiveUpAfter) Close();
            else PaintRing();
        });
    }

    /// <summary>Takes the yield along when the player turns away: he has worked for it.</summary>
    protected override void Closed()
    {
        hasTurnedAway = gatherEnd is not null;
        // After a finished harvest only drops not yet asked for are taken, and none if the
        // service's list is already empty. The service is told of the closing in either case.
        if (!hasTurnedAway) TakeAlong(Loot.Count > 0 ? Rows.Unasked : []);
        gatherEnd = null;
    }

    protected override void Paint()
    {
        var gathering = gatherEnd is not null;
        // Comes first, because with no drops it shows the "empty" piece and its own hint, which
        // the lines for a running harvest below then replace.
        ShowDrops(gathering ? [] : Yields(), "yield");
        Line("title").Text = gathering ? "GATHERING" : "GATHERED";
        Line("node").Text = CurrentNode < 1 ? "" : $"NODE {CurrentNode}";
        Line("all_t").Text = gathering ? "GATHER ALL - AFTER THE GATHER"
            : Rows.Count == 0 ? "GATHER ALL - NODE IS EMPTY"
            : Rows.HasUnasked ? "GATHER ALL"
            : "GATHER ALL - ASKED";
        Piece("gather").Displayed = gathering;
        if (!gathering) return;
        Piece("empty").Displayed = false;
        Line("hint").Text = "The yield shows when the server answers.";
        PaintRing();
    }

    void PaintRing()
    {
        if (gatherEnd is not { } end) return;
        var remaining = Math.Max(end - Clock.UnscaledTime, 0);
        Line("ring_t").Text = remaining.ToString("0.0", CultureInfo.InvariantCulture) + "s";
        Line("gather_k").Text = remaining > 0 ? "GATHERING" : "WAITING ON THE SERVER";
    }

    /// <summary>A yield is known by its place in the server's list.</summary>
    static IEnumerable<Drop> Yields()
    {
        // Null entries are skipped but still count as places: an item, a null and an item give the
        // keys "0" and "2".
        foreach (var (place, (item, count)) in Loot.Index())
        {
            if (item is null) continue;
            // With neither quality nor type the text would be " - x3"; the trim leaves "x3".
            var line = $"{Drop.Words(QualityName(item.quality), item.itemType)} - x{QelNum.N(count)}".TrimStart(' ', '-');
            yield return new($"{place}", item.ShownName, line, count, QualityColour(item.quality), () => item.Icon, item, () =>
                Service?.LootResource(item));
        }
    }
}
