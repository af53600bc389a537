/*
 * Holds the starting state of the offline source: names, missions, chests, calendar days and wheel
 * prizes. The static tables are shared, while the lists belong to the instance, because claims and
 * rerolls change them. The helpers Mission and Day turn compact rows into the objects that a
 * snapshot carries, and Replacement supplies the mission that a reroll puts in. The rules in the
 * other half of the class rely on this data: slots must be unique, and there must be a legendary
 * prize.
 */
namespace Qel;

// What the offline source begins with.
public sealed partial class QelDailiesMockSource
{
    /// <summary>
    /// Day looks up a calendar currency here by index, so a currency in dayRewards other than coins
    /// must have a name, or construction throws.
    /// </summary>
    static readonly Dictionary<int, string> currencyNames = new()
    {
        [1] = "Verida", [4] = "Dovoz", [10] = "Ashram Silver", [12] = "Redorazurav Shard", [13] = "Freebie Coin", [16] = "Yut Nori Coin",
    };

    /// <summary>
    /// Being listed here is what makes an id in dayRewards an item; Day treats an id that is
    /// missing as a currency.
    /// </summary>
    static readonly Dictionary<int, string> itemNames = new()
    {
        [501209] = "Health Potion", [501210] = "Mana Potion", [501252] = "Rare Iron Ore", [501253] = "Legendary Iron Ore",
        [501360] = "Box of Constantine", [501713] = "Surapa", [501858] = "Black Pranas Orb", [501859] = "H.Q. Dru", [502353] = "Azis",
        [502394] = "Crafting Ticket (1S)", [502915] = "Yellow Pranas Orb", [502916] = "Blue Pranas Orb", [505121] = "Ziva Pustika",
        [505122] = "Q. Ziva Pustika", [505123] = "Wayfarer's Pass", [505127] = "Baruna's Flute", [505128] = "Forge Flute",
        [505129] = "Ruzize's Flute", [505392] = "Ultima Amrita", [505393] = "Ultima Panaka", [505394] = "Seito", [505395] = "Diabetrol",
        [505396] = "Q. Silfrijan", [505397] = "Pink Pranas Orb", [505398] = "Pet Food I", [505399] = "Pet Food II",
        [505400] = "Pet Food III", [505401] = "Utara Amrita", [505402] = "Utara Panaka",
    };

    /// <summary>An item and its count, or a currency and its amount; a row for each week.</summary>
    static readonly (int Id, int Number)[] dayRewards =
    [
        (505121, 3), (1, 10_000), (505392, 20), (505397, 1), (1, 50_000), (505393, 20), (505122, 1),
        (505394, 20), (505398, 20), (1, 20_000), (502915, 1), (505399, 20), (505395, 20), (505127, 1),
        (1, 50_000), (505394, 30), (501858, 1), (502353, 1), (505400, 1), (501859, 1), (505128, 1),
        (501713, 1), (1, 50_000), (505394, 50), (502916, 1), (505396, 1), (505121, 5), (505129, 1),
        (16, 1), (505123, 1),
    ];

    /// <summary>
    /// Covers the states a mission can be in: finished but unclaimed (slots 0 and 2), under way (1
    /// and 3) and claimed (4).
    /// </summary>
    readonly List<DailyMission> daily =
    [
        Mission(0, 101, "Enter Ziroz", "Log in today.", "login", (1, 1), 1, new(1, 8000, 600, 505394, 15)),
        Mission(1, 102, "Cull the Wilds", "Slay 30 monsters anywhere in the world.", "kill", (17, 30), 2, new(1, 18_000, 1500)),
        Mission(2, 104, "Spoils of the Hunt", "Loot 15 items from fallen monsters.", "loot", (15, 15), 2, new(1, 18_000, 1500, 505398, 10)),
        Mission(3, 106, "Market Day", "Spend 50,000 Verida at any merchant.", "vendor_spend", (8200, 50_000), 2, new(1, 18_000, 1500)),
        Mission(4, 105, "Field Practice", "Use your abilities 100 times.", "use_ability", (100, 100), 1, new(1, 8000, 600), claimed: true),
    ];

    /// <summary>
    /// Slots start at 10 to stay clear of the daily ones, since TakeMission searches both lists by
    /// slot number alone.
    /// </summary>
    readonly List<DailyMission> weekly =
    [
        Mission(10, 201, "Warden of the Roads", "Slay 400 monsters this week.", "kill", (212, 400), 6, new(1, 130_000, 13_000, 505121, 1)),
        Mission(11, 219, "Quartermaster", "Loot 300 items this week.", "loot", (44, 300), 6, new(1, 130_000, 13_000, 505394, 30)),
        Mission(12, 217, "Thousand Cuts", "Slay 1,000 monsters this week.", "kill", (1000, 1000), 9, new(1, 300_000, 30_000, 505122, 1)),
    ];

    /// <summary>
    /// With the 12 points at the start, the first chest can be claimed. Claiming the finished
    /// weekly mission adds 9, and 21 points open the second.
    /// </summary>
    readonly List<DailyChest> chests =
    [
        new() { tier = 10, name = "Bronze Cache", cur = 1, amt = 40_000, exp = 4000, item = 505394, itemCount = 20 },
        new() { tier = 20, name = "Silver Cache", cur = 1, amt = 100_000, exp = 10_000, item = 505121, itemCount = 1 },
        new() { tier = 35, name = "Gold Cache", cur = 1, amt = 200_000, exp = 25_000, item = 505123, itemCount = 1 },
    ];

    /// <summary>
    /// One slot for each row, numbered from 1. TakeDay reads them by index up to Days - 1, so
    /// dayRewards needs at least Days rows.
    /// </summary>
    readonly List<CalendarSlot> slots = [.. dayRewards.Select(static (reward, index) => Day(index + 1, reward.Id, reward.Number))];

    /// <summary>
    /// The odds add up to 10,000, so 2600 is a chance of 26 in 100. Draw takes the sum from the
    /// list itself, so other totals work too. The guaranteed spin takes the first legendary prize
    /// and throws if there is none.
    /// </summary>
    readonly List<SpinPrize> prizes =
    [
        new() { id = 1, name = "50,000 Verida", cur = 1, amt = 50_000, oddsBp = 2600 },
        new() { id = 2, name = "Q. Ziva Pustika", tier = "rare", item = 505122, count = 1, oddsBp = 1200 },
        new() { id = 3, name = "10,000 Verida", cur = 1, amt = 10_000, oddsBp = 3400 },
        new() { id = 4, name = "Q. Silfrijan", tier = "rare", item = 505396, count = 1, oddsBp = 700 },
        new() { id = 5, name = "Ziva Pustika x2", item = 505121, count = 2, oddsBp = 2000 },
        new() { id = 6, name = "Wayfarer's Pass", tier = "legendary", item = 505123, count = 1, oddsBp = 100 },
    ];

    /// <summary>
    /// The same mission whatever was replaced, with no progress yet; it takes over the slot, so
    /// that later claims still find it.
    /// </summary>
    static DailyMission Replacement(int slot) =>
        Mission(slot, 111, "Ore and Ember", "Harvest 20 resource nodes.", "harvest", (0, 20), 2, new(1, 15_000, 900));

    /// <summary>
    /// A reward without an item is written as item -1 with count 0, which DailyReward.HasItem reads
    /// back as no item.
    /// </summary>
    static DailyMission Mission(
        int slot, int id, string name, string desc, string type, (int Done, int Of) count, int points, DailyReward pay,
        bool claimed = false) => new()
    {
        slot = slot, id = id, name = name, desc = desc, type = type, progress = count.Done, target = count.Of, points = points,
        cur = pay.Cur, amt = pay.Amt, exp = pay.Exp, item = pay.HasItem ? pay.Item : -1, itemCount = pay.Count, claimed = claimed,
    };

    static CalendarSlot Day(int day, int id, int number)
    {
        // True for days 7, 14, 21 and 28, and for the days after the fourth full week, 29 and 30.
        var isMilestone = day % 7 == 0 || day > 28;
        // Day 1 (505121, 3) is found among the items. Day 29 (16, 1) is not, so it becomes a
        // currency labelled "Yut Nori Coin". Coins get an empty label.
        return itemNames.TryGetValue(id, out var name)
            ? new() { slot = day, milestone = isMilestone, item = id, count = number, label = name }
            : new() { slot = day, milestone = isMilestone, cur = id, amt = number, label = id == DailyReward.Coins ? "" : currencyNames[id] };
    }
}
