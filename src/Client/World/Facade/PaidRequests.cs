using Qel;

namespace Selvane;

/// <summary>
/// Requests that take something from the player: coins, items, passes, points, ranks or turns. Each comes by here on its way out, whichever
/// window sends it, and none goes while an earlier one of its kind may still be carried out, since both would be paid. So no window has to
/// think of that, and none frees it by being closed or by an error that was about something else.
/// </summary>
public static class PaidRequests
{
    /// <summary>How the next press counts while a request is under way.</summary>
    enum Next
    {
        Waits,
        /// <summary>Five quick presses mean five. Only one that comes after a long silence is a repetition.</summary>
        Counts,
    }

    /// <summary>In seconds.</summary>
    const double LongSilence = 1;

    /// <summary>What tells the requests of one subtype apart. Where it is an object, they take nothing.</summary>
    static readonly string[] verbs = ["verb", "commandType", "action", "mode", "channel", "targetOid"];

    static readonly Dictionary<string, Next> kinds = new()
    {
        ["/purchaseItem"] = Next.Counts, ["inventory.SELL_ITEM"] = Next.Counts, ["sv.PLAYER_SHOP_BUY"] = Next.Counts,
        ["auction.createSell"] = Next.Waits, ["auction.buy"] = Next.Waits, ["auction.order"] = Next.Waits,
        ["sv.QEL_SHOP buy"] = Next.Waits, ["sv.QEL_VEND open"] = Next.Waits, ["sv.QEL_VEND buy"] = Next.Waits, ["sv.QEL_VEND redeem"] = Next.Waits,
        ["sv.QEL_PATRON activate"] = Next.Waits, ["sv.QEL_STARTER activate"] = Next.Waits, ["sv.QEL_STARTER craftpass"] = Next.Waits,
        ["sv.QEL_BATTLEPASS buylevels"] = Next.Waits, ["sv.QEL_BATTLEPASS empower"] = Next.Waits,
        ["use Boon"] = Next.Waits, ["use Pass"] = Next.Waits, ["use Event Pass"] = Next.Waits,
        ["use Coin Chest"] = Next.Counts, ["use Pet Food"] = Next.Counts,
        ["sv.QEL_PET feed"] = Next.Counts,

        ["/skillIncrease"] = Next.Counts, ["sv.QEL_GOD learn"] = Next.Waits, ["combat.PURCHASE_SKILL_POINT"] = Next.Waits,
        ["foundation.UPGRADE"] = Next.Waits, ["sv.QEL_TITLE begin"] = Next.Waits,
        ["sv.QEL_DAILY reroll"] = Next.Counts, ["sv.QEL_DAILY spin"] = Next.Waits,

        ["sv.QEL_ALCH brew"] = Next.Waits, ["sv.QEL_ALCH grind"] = Next.Waits, ["sv.QEL_CRAFT craft"] = Next.Waits,
        ["crafting.CRAFT_ITEM"] = Next.Waits, ["inventory.ENCHANT"] = Next.Waits, ["inventory.ENCHANT transfer"] = Next.Waits, ["inventory.ENCHANT urn"] = Next.Waits,
        ["inventory.INSERT_TO_SOCKET"] = Next.Waits, ["inventory.SOCKETING_RESET"] = Next.Waits, ["inventory.SOCKETING_RESET reclaim"] = Next.Waits,
        ["sv.QEL_MINE repair"] = Next.Waits, ["sv.QEL_MINE rebuy"] = Next.Waits, ["sv.QEL_MINE refine"] = Next.Waits,

        ["guild.createGuild"] = Next.Waits, ["guild.addResource"] = Next.Counts, ["guild.guildCommand setEmblem"] = Next.Waits,
        ["guild.guildCommand objContribute"] = Next.Waits, ["guild.guildCommand shopBuy"] = Next.Waits,
        ["inventory.SEND_MAIL"] = Next.Waits, ["sv.GLOBAL_CHAT -7"] = Next.Waits,

        ["sv.INTERACT_WITH_OBJECT"] = Next.Waits, ["sv.GOTO"] = Next.Waits,
        ["voxel.PLACE_CLAIM_OBJECT"] = Next.Counts, ["voxel.UPGRADE_BUILDING_OBJECT"] = Next.Counts,
        ["voxel.PURCHASE_CLAIM"] = Next.Waits, ["voxel.PAY_TAX_CLAIM pay"] = Next.Waits, ["voxel.UPGRADE_CLAIM upgrade"] = Next.Waits,
    };

    readonly record struct Sent(double At, object? Act);

    /// <summary>Those of each kind that may still be carried out, the oldest first.</summary>
    static readonly PerCharacter<Dictionary<string, List<Sent>>> underWay = new();
    static object? current;
    static bool wasHeldBack;

    /// <summary>
    /// Sends one of the many requests of a single act, such as an awakening of several levels. They do not wait for each other, but for
    /// whatever was sent before the first of them. False when it was held back: then nothing more of that act should follow.
    /// </summary>
    /// <param name="act">The same for all of them, and for no others.</param>
    public static bool InOneAct(object act, Action send)
    {
        (current, wasHeldBack) = (act, false);
        try
        {
            send();
            return !wasHeldBack;
        }
        finally
        {
            current = null;
        }
    }

    /// <summary>Whether what is sent went out. Of what was held back, no window may say that it was sent.</summary>
    public static bool Went(Action send) => InOneAct(new(), send);

    /// <summary>Whether a request that costs something may go out. One that may not counts as never sent, and the player is told.</summary>
    internal static bool Admit(BaseWorldMessage message)
    {
        var kind = KindOf(message);
        if (!IsPaid(kind)) return true;
        var waiting = underWay.Value.TryGetValue(kind, out var known) ? known : underWay.Value[kind] = [];
        waiting.RemoveAll(static sent => !NetworkAPI.MayBeUnderWay(sent.At));
        var patience = kinds[kind] == Next.Waits ? 0 : LongSilence;
        if (waiting.Exists(sent => (current is null || sent.Act != current) && Clock.Time - sent.At >= patience))
        {
            wasHeldBack = true;
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(InFlight.HeldUp));
            return false;
        }
        waiting.Add(new(Clock.Time, current));
        // On a good line the answer is here before the next click on the same thing in the bags.
        if (message is ActivateItemMessage && kinds[kind] == Next.Waits) Router.CountOnce();
        // The echo of a heartbeat that follows at once tells that the request is no longer under way.
        Clock.Later(0.001, NetworkAPI.AskTheLine);
        return true;
    }

    /// <summary>The kinds of which one went out since that game time.</summary>
    internal static IEnumerable<string> SentSince(double time) =>
        underWay.Value.Where(known => known.Value.Exists(sent => sent.At >= time)).Select(static known => known.Key);

    internal static bool IsPaid(string kind) => kinds.ContainsKey(kind);

    internal static IEnumerable<string> Kinds => kinds.Keys;

    static string KindOf(BaseWorldMessage message) => message switch
    {
        ExtensionMessage request => IsHandWork(request.Properties) ? "" : KindOf(request.Properties),
        CommandMessage command => command.Command.Split(' ', 2)[0],
        ActivateItemMessage use => $"use {Inventory.Instance?.GetInventoryItem(use.ItemId)?.subType}",
        _ => "",
    };

    /// <summary>Levers, chests and shrines cannot take twice: whoever is at one of them is at work. Only portals have a fare.</summary>
    static bool IsHandWork(IReadOnlyDictionary<string, EncodedValue> request) =>
        $"{request.GetValueOrDefault(NetworkAPI.SubType)}" == "sv.INTERACT_WITH_OBJECT"
        && InteractiveObjectsManager.Instance?.getInteractiveObject(request.GetValueOrDefault("objectID").ToInt(-1)) is { IsPortal: false };

    internal static string KindOf(IReadOnlyDictionary<string, EncodedValue> request)
    {
        var verb = Array.Find(verbs, request.ContainsKey);
        var subtype = $"{request.GetValueOrDefault(NetworkAPI.SubType)}";
        return verb is null ? subtype : $"{subtype} {request[verb]}";
    }
}
