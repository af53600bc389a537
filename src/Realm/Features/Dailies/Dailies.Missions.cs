/*
 * Deals a character daily and weekly missions, counts deeds towards them and pays out missions and
 * chests. The board is reached through BoardOf, which deals anew when the day or week has changed,
 * so an unread board simply waits. ErrandsOf joins the saved errands to the missions in the data.
 * Deeds enter by CountDeed and move progress in Advance. Requests end in TakeMission, Replace or
 * TakeChest, which return a reason for Answer to send with a fresh snapshot.
 */
namespace Realm;

// A character's missions, and the chests that their points open.
public sealed partial class Dailies
{
    /// <summary>
    /// The slot alone tells the two kinds apart: 0 to 9 are daily, 10 and up weekly. So no more
    /// than ten missions may be dealt a day, or the eleventh would pass for a weekly one.
    /// </summary>
    const int FirstWeeklySlot = 10;
    /// <summary>
    /// Mission types that do not come from a deed in CountDeed: Assign fulfils the first, and a
    /// wheel turn or a claimed mission advances the others. They must match the type texts in the
    /// data.
    /// </summary>
    const string Login = "login", Spins = "spins", Claims = "missions_claimed";

    [Saved("dailies")]
    sealed record Board
    {
        /// <summary>
        /// The keys for which the board was last dealt. They start at 0, which is no present day,
        /// so a new character is dealt both kinds at the first look.
        /// </summary>
        public int Day { get; set; }
        public int Week { get; set; }
        /// <summary>
        /// Names the deck of the next deal. Today's deck is therefore this number less one.
        /// </summary>
        public int DaysDealt { get; set; }
        public List<Errand> Errands { get; init; } = [];
        public bool HasRerolled { get; set; }
        /// <summary>
        /// Collected over the week from daily and weekly missions alike. Opening a chest does not
        /// use them up.
        /// </summary>
        public int Points { get; set; }
        /// <summary>By their points.</summary>
        public HashSet<int> OpenedChests { get; init; } = [];
    }

    /// <summary>
    /// Holds the mission's id and not the mission, so a saved errand follows the text, count and
    /// gift that the file has now.
    /// </summary>
    sealed record Errand(int Slot, int Mission)
    {
        public int Progress { get; set; }
        public bool IsClaimed { get; set; }
    }

    sealed record Mission(int Id, string Name, string Text, string Type, int Count, int Points, DailyGift Gift);
    sealed record Chest(string Name, int Points, DailyGift Gift);

    readonly Mission[] dailyMissions, weeklyMissions;
    readonly Chest[] chests;
    readonly (string Currency, long Amount) rerollPrice;

    Mission ReadMission(Definition entry) =>
        new(entry.Id, entry.Name, entry.Text("text"), entry.Text("type"), entry.Int("count", 1), entry.Int("points"), new(entry, World.Book));

    /// <summary>The player's missions as they are today: a day or a week that has passed is dealt anew.</summary>
    Board BoardOf(Player player)
    {
        var board = player.State<Board>();
        // Week and day are renewed apart, and each removes just its own slots, so a new week does
        // not wipe the daily errands or the other way round.
        if (board.Week != WeekKey)
        {
            board.Week = WeekKey;
            board.Points = 0;
            // Must go with the points. A chest still marked as opened would stay shut for the new
            // week.
            board.OpenedChests.Clear();
            board.Errands.RemoveAll(static errand => errand.Slot >= FirstWeeklySlot);
            board.Errands.AddRange(weeklyMissions.Select(static (mission, place) => Assign(FirstWeeklySlot + place, mission)));
        }
        if (board.Day != DayKey)
        {
            board.Day = DayKey;
            board.HasRerolled = false;
            board.Errands.RemoveAll(static errand => errand.Slot < FirstWeeklySlot);
            // The number is used before it rises: the first deal takes deck 0 and leaves 1 behind.
            // A file with fewer missions than are wanted deals what it has.
            var dealt = Deck(board.DaysDealt++).Take(Data.Int("missions a day"));
            board.Errands.AddRange(dealt.Select(static (mission, slot) => Assign(slot, mission)));
        }
        return board;
    }

    /// <summary>A character's days always bring the same missions in the same order, and take nothing from the world's dice.</summary>
    IEnumerable<Mission> Deck(int daysDealt)
    {
        // The order hangs on this seed and the file's missions alone, so two characters on their
        // third deal get the same deck, and Replace can build today's again.
        var dice = new Dice(daysDealt);
        // The first deal keeps the file's order, so the missions at the top of the file are what a
        // new character begins with. Later decks are sorted by one drawn number for each mission.
        return daysDealt == 0 ? dailyMissions : dailyMissions.OrderBy(_ => dice.Fraction());
    }

    /// <summary>Gives a player a mission. One for entering the world is fulfilled at once, since he is there.</summary>
    static Errand Assign(int slot, Mission mission) => new(slot, mission.Id) { Progress = mission.Type == Login ? mission.Count : 0 };

    /// <summary>One whose mission the file has lost is kept unseen.</summary>
    IEnumerable<(Errand Errand, Mission Mission)> ErrandsOf(Player player) => BoardOf(player).Errands.OrderBy(static errand => errand.Slot)
        .Join(dailyMissions.Concat(weeklyMissions), static errand => errand.Mission, static mission => mission.Id, ValueTuple.Create);

    /// <summary>Returns how many rewards wait.</summary>
    int WriteMissions(Player player, Properties snapshot)
    {
        // Daily missions lie under false and weekly ones under true. A kind with no missions gives
        // an empty group, so its count is 0. Rows start at 0 in both: slot 10 is written as w0.
        var errands = ErrandsOf(player).ToLookup(static one => one.Errand.Slot >= FirstWeeklySlot);
        foreach (var (isWeekly, letter) in (ReadOnlySpan<(bool, char)>)[(false, 'm'), (true, 'w')])
        {
            foreach (var (row, (errand, mission)) in errands[isWeekly].Index()) WriteMission(snapshot, $"{letter}{row}", errand, mission);
        }
        snapshot["numMissions"] = snapshot["dailySlots"] = errands[false].Count();
        snapshot["numWeekly"] = snapshot["weeklySlots"] = errands[true].Count();
        snapshot["rerollCurrency"] = World.Book.Find("currencies", rerollPrice.Currency)!.Id;
        snapshot["rerollCost"] = rerollPrice.Amount;
        snapshot["rerollUsed"] = Flag(BoardOf(player).HasRerolled);
        return ErrandsOf(player).Count(static one => !one.Errand.IsClaimed && one.Errand.Progress >= one.Mission.Count);
    }

    static void WriteMission(Properties snapshot, string key, Errand errand, Mission mission)
    {
        snapshot[key + "Slot"] = errand.Slot;
        snapshot[key + "Id"] = mission.Id;
        snapshot[key + "Name"] = mission.Name;
        snapshot[key + "Desc"] = mission.Text;
        snapshot[key + "Type"] = mission.Type;
        snapshot[key + "Icon"] = "";
        snapshot[key + "Progress"] = errand.Progress;
        snapshot[key + "Target"] = mission.Count;
        snapshot[key + "Points"] = mission.Points;
        snapshot[key + "Claimed"] = Flag(errand.IsClaimed);
        mission.Gift.WriteTo(snapshot, key, "ItemCount");
    }

    /// <inheritdoc cref="WriteMissions"/>
    int WriteChests(Player player, Properties snapshot)
    {
        var board = BoardOf(player);
        snapshot["numChests"] = chests.Length;
        snapshot["weekPoints"] = board.Points;
        foreach (var (row, chest) in chests.Index())
        {
            // The points double as the chest's key: they are sent as its tier, looked up in
            // TakeChest and kept in OpenedChests. Two chests with the same points could not be
            // told apart.
            snapshot[$"c{row}Tier"] = chest.Points;
            snapshot[$"c{row}Name"] = chest.Name;
            snapshot[$"c{row}Claimed"] = Flag(board.OpenedChests.Contains(chest.Points));
            chest.Gift.WriteTo(snapshot, $"c{row}", "ItemCount");
        }
        return chests.Count(chest => board.Points >= chest.Points && !board.OpenedChests.Contains(chest.Points));
    }

    [On]
    void CountDeed(Deed deed)
    {
        // Loot counts when its name is found among the items, and spending when it is Verida. A
        // deed that fits no case gives null and changes nothing.
        var type = deed switch
        {
            Killed => "kill",
            Looted when World.Book.Find("items", deed.Subject) is not null => "loot",
            Cast => "use_ability",
            Spent { Subject: "Verida" } => "currency_spend",
            Gathered => "harvest",
            RunCleared => "door",
            _ => null,
        };
        // A snapshot goes out when a mission is completed and not at each deed. Progress in
        // between is kept and shows in the next one.
        if (type is not null && Advance(deed.Player, type, deed.Count)) Show(deed.Player);
    }

    /// <summary>True when a mission is complete by it.</summary>
    bool Advance(Player player, string type, long count = 1)
    {
        var completes = false;
        foreach (var (errand, mission) in ErrandsOf(player).Where(one => one.Mission.Type == type && one.Errand.Progress < one.Mission.Count))
        {
            // Adds no more than is missing: 8 of 10 and a deed of 5 add 2. The clamp comes before
            // the cast, so a huge count cannot overflow the int.
            errand.Progress += (int)Math.Clamp(count, 0, mission.Count - errand.Progress);
            completes |= errand.Progress == mission.Count;
        }
        return completes;
    }

    [Request(Subtype, "verb", "claimMission")]
    void ClaimMission(Player player, Properties request) =>
        Answer(player, "claimMission", SlotIn(request), Hindered(player, MissionsPage) ?? TakeMission(player, SlotIn(request)));

    [Request(Subtype, "verb", "reroll")]
    void Reroll(Player player, Properties request) =>
        Answer(player, "reroll", SlotIn(request), Hindered(player, MissionsPage) ?? Replace(player, SlotIn(request)));

    [Request(Subtype, "verb", "claimChest")]
    void ClaimChest(Player player, Properties request) =>
        Answer(player, "claimChest", SlotIn(request), Hindered(player, MissionsPage) ?? TakeChest(player, SlotIn(request)));

    string TakeMission(Player player, int slot)
    {
        // When no errand has the slot, the default pair holds nulls, fails the pattern and ends
        // here too.
        if (ErrandsOf(player).FirstOrDefault(one => one.Errand.Slot == slot) is not ({ } errand, { } mission)) return "BadSlot";
        if (errand.IsClaimed) return "AlreadyClaimed";
        if (errand.Progress < mission.Count) return "NotComplete";
        // Paid before it is marked, so that a gift which could not be delivered stays open to
        // claim.
        var reason = Pay(player, mission.Gift);
        if (!IsGranted(reason)) return reason;
        errand.IsClaimed = true;
        BoardOf(player).Points += mission.Points;
        // Counts towards missions for claiming missions. One that is itself being claimed is
        // complete already, so Advance passes it over. The snapshot follows from Answer.
        Advance(player, Claims);
        return reason;
    }

    string Replace(Player player, int slot)
    {
        var board = BoardOf(player);
        // A weekly slot finds no place, so just daily missions can be exchanged.
        var place = board.Errands.FindIndex(errand => errand.Slot == slot && slot < FirstWeeklySlot);
        if (place < 0) return "BadSlot";
        if (board.Errands[place].IsClaimed) return "AlreadyClaimed";
        if (board.HasRerolled) return "AlreadyRerolled";
        // Goes through today's deck again for the first mission not on the board: with A to E in
        // the deck and A, B, C dealt, that is D. When nothing is left, the reroll is refused
        // unpaid.
        var other = Deck(board.DaysDealt - 1).FirstOrDefault(mission => !board.Errands.Exists(errand => errand.Mission == mission.Id));
        if (other is null) return "Disabled";
        // The last of the checks, since the price is gone once this closes.
        if (!Ledger.Deal().Take(player, rerollPrice.Currency, rerollPrice.Amount).Close()) return "NoFunds";
        board.Errands[place] = Assign(slot, other);
        board.HasRerolled = true;
        return Ok;
    }

    string TakeChest(Player player, int points)
    {
        var board = BoardOf(player);
        if (Array.Find(chests, one => one.Points == points) is not { } chest) return "BadSlot";
        if (board.OpenedChests.Contains(points)) return "AlreadyClaimed";
        if (board.Points < points) return "NotComplete";
        var reason = Pay(player, chest.Gift);
        // Marked as opened only after the gift was paid. The points stay, so 50 points can open
        // both a chest at 20 and one at 40.
        if (IsGranted(reason)) board.OpenedChests.Add(points);
        return reason;
    }

    /// <summary>Finishes the mission in a slot, or all of the day.</summary>
    [Practice("mission")]
    void Finish(Player player, int slot = -1)
    {
        foreach (var (errand, mission) in ErrandsOf(player))
            if (slot < 0 ? errand.Slot < FirstWeeklySlot : errand.Slot == slot) errand.Progress = mission.Count;
        Show(player);
    }

    [Practice("mission points")]
    void SetPoints(Player player, int points)
    {
        BoardOf(player).Points = Math.Max(0, points);
        Show(player);
    }
}
