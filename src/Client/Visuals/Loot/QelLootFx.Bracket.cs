/*
 * Ties gains of items and currency to the corpse that a later loot list names, and hands both to
 * Burst. Replies about either go through Collect into the shared bracket; OnLootList empties it
 * and asks CorpsePos for the place. Tick, run in each frame, moves the lootable handler over when
 * the world is another one, and drops gains that no list followed in time.
 */
using Selvane;

namespace Qel;

// The server tells what was gained, and only then from which corpse. Gains are collected for a moment, to see whether that follows.
public static partial class QelLootFx
{
    public const int VeridaCurrencyId = CurrencyIds.Verida;
    public const float BracketTimeout = 1.2f;

    /// <summary>Beyond so many, corpses are forgotten once they are so many seconds old.</summary>
    const int MostCorpses = 32, CorpseSeconds = 120;

    static readonly List<Entry> bracket = new(8);

    /// <summary>Where they lay: an emptied one may be gone before its list comes.</summary>
    static readonly Dictionary<long, (Vector3 Place, double At)> corpses = [];

    static readonly PerCharacter<Purse> purse = new();
    static SelvaneWorldManager? watched;
    static double bracketStart;

    sealed class Purse
    {
        /// <summary>Null until the first report, which is no gain.</summary>
        public long? Verida;
    }

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot()
    {
        EffectHost.Start(nameof(QelLootFx), 0, Tick, static failure => Warn("host", failure));
        var wiring = new Wiring();
        wiring.Reply("inventory_event", OnInventoryEvent);
        wiring.Reply("currencies", OnCurrencies);
        wiring.Reply("LootList", reply => warnings.Guard("LootList", () => OnLootList(reply)));
    }

    static void Tick()
    {
        if (QelSafeClient.World is { } world && world != watched)
        {
            watched?.RemoveObjectPropertyChangeHandler("lootable", OnLootableChanged);
            (watched = world).ShowOnBodies("lootable", OnLootableChanged);
        }
        if (Clock.UnscaledTime - bracketStart > BracketTimeout) bracket.Clear();
        Ready();
    }

    static void OnInventoryEvent(ReplyReader reply)
    {
        if (reply.Text("event") == "ItemLooted" && reply.Int("itemID") is not 0 and var template) Collect(new(template, 0));
    }

    static void OnCurrencies(ReplyReader reply)
    {
        // The fallback is -1 because 0 is a valid row.
        var row = reply.Rows("numCurrencies").FirstOrDefault(i => reply.Int($"currency{i}ID") == VeridaCurrencyId, -1);
        if (row < 0) return;
        var now = reply.Long($"currency{row}Current");
        // From 100 to 130 collects 30. A first report subtracts null, which is not above 0, and a
        // fall from 130 to 90 collects nothing but becomes the new base.
        if (now - purse.Value.Verida is > 0 and var gain) Collect(new(0, gain));
        purse.Value.Verida = now;
    }

    static void Collect(Entry entry)
    {
        if (!Enabled) return;
        // Only the first gain starts the clock, so later ones do not prolong the wait.
        if (bracket.Count == 0) bracketStart = Clock.UnscaledTime;
        bracket.Add(entry);
    }

    static void OnLootList(ReplyReader reply)
    {
        // Copied before the clearing, which also comes before the checks: a list of another type
        // uses up the gains too.
        Entry[] entries = [.. bracket];
        bracket.Clear();
        if (!Enabled || reply.Values.ContainsKey("Type") && reply.Text("Type") != "Mob") return;
        if (reply.Values.GetValueOrDefault("lootTarget").Is(out OID? corpse) && CorpsePos(corpse.data) is { } place) Burst(place, entries);
    }

    /// <summary>
    /// A body still in the world goes before the remembered place; null when neither is known.
    /// </summary>
    static Vector3? CorpsePos(long oid) =>
        CombatWords.Node(oid)?.SceneObject?.Position ?? (corpses.TryGetValue(oid, out var corpse) ? corpse.Place : null);

    static void OnLootableChanged(SelvaneObjectNode sender, ObjectPropertyChangeEventArgs args)
    {
        if (sender.SceneObject is not { } body || !sender.CheckBooleanProperty("lootable")) return;
        corpses[sender.Oid] = (body.Position, Clock.UnscaledTime);
        if (corpses.Count <= MostCorpses) return;
        // Young corpses stay even beyond the limit. A Dictionary allows removal while it is
        // enumerated.
        foreach (var (oid, corpse) in corpses)
            if (Clock.UnscaledTime - corpse.At > CorpseSeconds) corpses.Remove(oid);
    }
}
