using System.Globalization;
using Selvane;

namespace Qel;

// What the market asks, and what the player owns of slots and skins. The values here hold until the server has sent its own.
public static partial class QelVendState
{
    sealed partial class Keeper
    {
        public int FreeHours = 16, MaxHours = 36, MaxShops = 1, Tier;
        public long HourPrice = 200, SlotPackPrice = 150;
        public int HourCurrency = ShopCurrency, SlotPackCurrency = ShopCurrency;
        public bool IsVip, ServiceOn = true;
        public int TicketItem = 505380;
        public Dictionary<string, int> SkinTickets = new() { ["vermilion"] = 1, ["porcelain"] = 2, ["crane"] = 2, ["tiger"] = 3 };
        public int OwnedSlots = BaseSlots;
        public HashSet<string> OwnedSkins = [ClassicSkin];
    }

    public static int FreeHours => Mine.FreeHours;
    public static int MaxHours => Mine.MaxHours;

    /// <summary>For each hour beyond the free ones.</summary>
    public static long HourPrice => Mine.HourPrice;
    public static int HourCurrency => Mine.HourCurrency;
    public static long SlotPackPrice => Mine.SlotPackPrice;
    public static int SlotPackCurrency => Mine.SlotPackCurrency;
    public static bool IsVip => Mine.IsVip;

    /// <summary>The player's tier of patronage, from 0 to 2.</summary>
    public static int Tier => Mine.Tier;
    public static int MaxShops => Mine.MaxShops;
    public static bool ServiceOn => Mine.ServiceOn;

    /// <summary>The item for which skins are traded; below 1 where they are not.</summary>
    public static int TicketItem => Mine.TicketItem;
    public static IReadOnlyDictionary<string, int> SkinTickets => Mine.SkinTickets;
    public static int OwnedSlots => Mine.OwnedSlots;
    public static IReadOnlySet<string> OwnedSkins => Mine.OwnedSkins;

    public static long HourFee(int hours) => long.CreateSaturating((Int128)Math.Max(0, hours - FreeHours) * HourPrice);

    /// <summary>0 for a skin whose price the server has not named.</summary>
    public static int TicketsFor(string? skinId) => SkinTickets.GetValueOrDefault(skinId ?? "");

    public static int TicketsHeld() => TicketItem > 0 ? Inventory.Instance?.GetCountOfItem(TicketItem) ?? 0 : 0;

    /// <summary>Takes in the terms of stalls. Those that are missing or make no sense stay as they were.</summary>
    public static void OnVendStateMessage(ReplyReader reply)
    {
        var mine = Mine;
        if (reply.Text("skins") is { Length: > 0 } skins) mine.OwnedSkins = [ClassicSkin, .. Entries(skins)];
        if (reply["slots"].ToInt() is > 0 and var slots) mine.OwnedSlots = Math.Min(slots, MaxSlots);

        mine.FreeHours = Math.Clamp(reply["freeHours"].ToInt(FreeHours), 0, 999);
        mine.MaxHours = Math.Clamp(reply["maxHours"].ToInt(MaxHours), 1, 999);
        mine.HourPrice = Math.Max(0, reply["hourPrice"].ToLong(HourPrice));
        mine.HourCurrency = reply["hourCurrency"].ToInt(HourCurrency);
        mine.SlotPackPrice = Math.Max(0, reply["packPrice"].ToLong(SlotPackPrice));
        mine.SlotPackCurrency = reply["packCurrency"].ToInt(SlotPackCurrency);

        mine.IsVip = IsTrue(reply, "vip");
        mine.Tier = Math.Clamp(reply["tier"].ToInt(IsVip ? 1 : 0), 0, 2);
        mine.MaxShops = Math.Clamp(reply["maxShops"].ToInt(MaxShops), 1, 20);
        if (reply.Has("enabled")) mine.ServiceOn = IsTrue(reply, "enabled");

        mine.TicketItem = reply["ticketItem"].ToInt(TicketItem);
        if (reply.Text("skinTickets") is { Length: > 0 } prices) mine.SkinTickets = ReadTickets(prices);
        DraftHours = Math.Min(DraftHours, MaxHours);
        Raise();
    }

    /// <summary>From "tiger:5,crane:3".</summary>
    static Dictionary<string, int> ReadTickets(string prices)
    {
        var tickets = new Dictionary<string, int>();
        foreach (var pair in Entries(prices))
        {
            if (pair.Split(':', 2, StringSplitOptions.TrimEntries) is not [{ Length: > 0 } id, var number]) continue;
            if (int.TryParse(number, CultureInfo.InvariantCulture, out var count)) tickets[id] = count;
        }
        return tickets;
    }

    static string[] Entries(string list) => list.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
}
