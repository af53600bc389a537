/*
 * Passes requests to the server and turns its replies into the events of IDailiesSource. Requests
 * go out through Send under one subtype, told apart by a verb, and return without a result.
 * Replies arrive through the five handlers that Attach registers, which parse them with
 * DailiesSnapshot and raise the matching event. Names, icons and counts don't take this path, but
 * are read on the spot from the client's own inventory and definitions.
 */
using Selvane;

namespace Qel;

/// <summary>The dailies as the server keeps them. It neither repeats a request nor waits for an answer.</summary>
public sealed class QelDailiesSelvaneSource : IDailiesSource
{
    public const string Subtype = "sv.QEL_DAILY";

    readonly Wiring replies = new();
    bool attached;

    public event Action<DailiesSnapshot>? OnSnapshot;
    public event Action<DailiesResult>? OnResult;
    public event Action<SpinResult>? OnSpinResult;
    public event Action<List<CalendarSlot>>? OnCalendarSlots;
    public event Action<List<SpinPrize>>? OnSpinPrizes;

    public bool WorldReady => QelHudSystem.Instance is { WorldReady: true } && QelSafeClient.HasPlayer;
    public string PlayerName => QelSafeClient.Player?.Name ?? "";
    public int Level => QelSafeClient.Stat(QelSafeClient.Player, "level");

    static SelvanePrefabManager? Definitions => SelvanePrefabManager.Instance;

    public void Attach()
    {
        // Keeps a second call from registering the handlers twice, which would raise each event
        // twice per reply.
        if (attached) return;
        attached = true;
        Hear("qelDaily.snapshot", "snapshot", reply => OnSnapshot?.Invoke(DailiesSnapshot.Parse(reply)));
        Hear("qelDaily.result", "result", reply => OnResult?.Invoke(DailiesSnapshot.ParseResult(reply)));
        Hear("qelDaily.spinResult", "spin", reply => OnSpinResult?.Invoke(DailiesSnapshot.ParseSpin(reply)));
        Hear("qelDaily.calendarSlots", "calendar", reply => OnCalendarSlots?.Invoke(DailiesSnapshot.ParseCalendarSlots(reply)));
        Hear("qelDaily.spinPrizes", "prizes", reply => OnSpinPrizes?.Invoke(DailiesSnapshot.ParseSpinPrizes(reply)));
    }

    public void Detach()
    {
        // Cleared so that a later Attach registers the handlers again.
        attached = false;
        replies.Dispose();
    }

    public void RequestSnapshot() => Send("snapshot");
    public void ClaimMission(int slot) => Send("claimMission", $"{slot}");
    public void Reroll(int slot) => Send("reroll", $"{slot}");
    public void ClaimChest(int tier) => Send("claimChest", $"{tier}");
    public void ClaimCalendar() => Send("claimCalendar");
    public void RequestCalendarSlots() => Send("calendarSlots");
    public void Spin(bool paid) => Send("spin", paid ? "paid" : "free");
    public void RequestSpinPrizes() => Send("spinPrizes");

    /// <summary>
    /// The pattern [_, ..] matches a name of at least one character, so both null and an empty name
    /// fall back to "Currency 5" for id 5. Ids below 1 mean no currency and give an empty name.
    /// </summary>
    public string CurrencyName(int id) => id < 1 ? "" : Inventory.Instance?.GetCurrencyName(id) is [_, ..] name ? name : $"Currency {id}";
    public string ItemName(int id) => id < 1 ? "" : Definitions?.GetItemTemplateByID(id)?.name is [_, ..] name ? SelvaneInventoryItem.Translate(name) : $"Item {id}";
    public Picture? CurrencyIcon(int id) => id < 1 ? null : Usable(Definitions?.GetCurrencyIconByID(id));
    public Picture? ItemIcon(int id) => id < 1 ? null : Usable(Definitions?.GetItemIconByID(id));
    /// <summary>
    /// Reads 0 while there is no inventory or no entry for the currency, so 0 doesn't prove an
    /// empty purse.
    /// </summary>
    public long Wallet(int currencyId) => currencyId < 1 ? 0 : Inventory.Instance?.GetCurrency(currencyId)?.current ?? 0;
    public int ItemCount(int itemId) => itemId < 1 ? 0 : Inventory.Instance?.GetCountOfItem(itemId) ?? 0;

    /// <inheritdoc cref="LateIcon.Usable"/>
    public static Picture? Usable(Picture? icon) => LateIcon.Usable(icon);

    /// <summary>
    /// Slots and tiers travel as text: claiming tier 20 sends the verb "claimChest" with the data
    /// "20".
    /// </summary>
    static void Send(string verb, string data = "") => NetworkAPI.SendRequest(Subtype, verb, data);

    void Hear(string subtype, string what, Action<ReplyReader> raise) => replies.Reply(subtype, reply =>
    {
        // The try spans parsing and the event's subscribers, since raise does both. A failure in
        // either is logged here and doesn't reach the code that delivers replies.
        try
        {
            raise(reply);
        }
        catch (Exception failure)
        {
            Log.Error($"[QEL Dailies] {what} parse: {failure}");
        }
    });
}
