/*
 * Keeps the season and its track as the server reports them, and builds from them the Season that
 * the windows draw. ReadState stores the progress and asks for the track when the one at hand is
 * of another season or revision; ReadTrack stores the rewards. Both go through ShowSeason, which
 * builds a new Season and then tells the listeners. A state may come before its track, so
 * BuildSeason checks which season the track belongs to.
 */
using Selvane;

namespace Qel;

// The season with its track of rewards, as the windows show it.
public static partial class QelBattlePass
{
    /// <summary>No season is so long; a window need not draw more.</summary>
    const int MostLevels = 200;

    static readonly int[] femaleGenders = [414, 458, 460, 462, 464];

    /// <summary>One reward of the track; of level 0 a gift that comes with the pass.</summary>
    sealed record Slot(int Level, bool IsEmpowered, int Item, int ItemForWomen, int Currency, long Quantity, long Amount, string Label, bool IsPrize)
    {
        /// <summary>
        /// A slot that pays neither is dropped by ReadTrack, so RewardOf need not handle it.
        /// </summary>
        public bool Pays => Item > 0 || Currency > 0;
    }

    /// <summary>Null while no season is known.</summary>
    public static QelBattlePassWindow.Season? Season => Mine.Season;

    /// <summary>
    /// Without a player, or with an id that is not in the list, this is false and the common item
    /// is used.
    /// </summary>
    static bool IsFemale => QelSafeClient.Player is { } player && femaleGenders.Contains(player.GetProperty("genderId").ToInt());

    /// <summary>
    /// Fields that name their old value as fallback outlive a reply that leaves them out; the
    /// others are overwritten each time.
    /// </summary>
    static void ReadState(ReplyReader reply)
    {
        var mine = Mine;
        mine.Answered = true;
        mine.Enabled = reply.Flag("enabled");
        mine.Known = reply.Flag("known");
        // In capitals, since IsOpen and InClaimWindow compare with "OPEN" and "CLAIM" exactly.
        mine.Phase = reply.Has("phase") ? reply.Text("phase").ToUpperInvariant() : "NONE";
        mine.SeasonId = reply.Int("seasonId", mine.SeasonId);
        mine.Levels = reply.Int("levels", mine.Levels);
        if (reply.Has("name")) mine.Name = reply.Text("name");
        if (reply.Has("title")) mine.Title = reply.Text("title");
        mine.NextStartsMs = reply.Long("nextStartsMs");
        mine.EndsMs = reply.Long("endsMs");
        mine.Level = reply.Int("level");
        mine.Waiting = reply.Int("waiting");
        mine.Points = reply.Long("points");
        mine.PointsPerLevel = reply.Long("pointsPerLevel");
        mine.Empowered = reply.Flag("empowered");
        mine.ClaimedFree = reply.Text("claimedFree");
        mine.ClaimedEmp = reply.Text("claimedEmp");
        mine.BuyMax = reply.Int("buyMax");
        mine.LevelPrice = reply.Long("levelPrice");
        mine.EmpowerPrice = reply.Long("empowerPrice");
        mine.EmpowerItem = reply.Int("empowerItem", mine.EmpowerItem);
        mine.EmpowerHeld = reply.Int("empowerHeld");
        mine.MissionCount = reply.Int("missionCount");
        mine.MissionsDone = reply.Int("missionsDone");
        mine.MissionPoints = reply.Int("missionPoints");
        mine.NextResetMs = reply.Long("nextResetMs");
        mine.TrackRev = reply.Int("trackRev", mine.TrackRev);
        mine.ServerTime.Hear(reply.Long("nowMs"));
        // With season 3, revision 1 at hand, a state that names revision 2 asks for the track
        // anew. While TrackAsks holds the request back nothing is sent, and a later state tries
        // again.
        if (mine.Known && mine.TrackOf != (mine.SeasonId, mine.TrackRev) && mine.TrackAsks.Try()) Send("track");
        ShowSeason();
        OfferAgain();
    }

    static void ReadTrack(ReplyReader reply)
    {
        var mine = Mine;
        mine.Slots = [.. reply.Rows("n").Select(row => new Slot(
            reply.Int($"lvl{row}"), reply.Int($"trk{row}") == 1, reply.Int($"item{row}"), reply.Int($"itemF{row}"), reply.Int($"cur{row}"),
            reply.Long($"qty{row}"), reply.Long($"amt{row}"), reply.Text($"label{row}"), reply.Flag($"prize{row}")))
            .Where(static slot => slot is { Level: > 0, Pays: true })];
        mine.Gifts = [.. reply.Rows("giftN").Select(row => new Slot(
            0, reply.Int($"giftTrk{row}", 1) == 1, reply.Int($"giftItem{row}"), reply.Int($"giftItemF{row}"), reply.Int($"giftCur{row}"),
            reply.Long($"giftQty{row}"), reply.Long($"giftAmt{row}"), reply.Text($"giftLabel{row}"), false))
            .Where(static gift => gift.Pays)];
        // A reply without these numbers is filed under -1, so its rewards are not shown for a
        // season with another id.
        mine.TrackOf = (reply.Int("seasonId", -1), reply.Int("trackRev", -1));
        ShowSeason();
    }

    static void ShowSeason()
    {
        Mine.Season = Known ? BuildSeason(Mine) : null;
        TellChanged();
    }

    static QelBattlePassWindow.Season BuildSeason(Standing mine)
    {
        var season = new QelBattlePassWindow.Season
        {
            title = mine.Title.Length > 0 ? mine.Title : mine.Name, level = mine.Level, levels = Math.Clamp(mine.Levels, 1, MostLevels),
            points = mine.Points, pointsPerLevel = mine.PointsPerLevel, endsAtMs = mine.EndsMs, empowered = mine.Empowered, waiting = mine.Waiting,
        };
        // Level n stands at place n - 1, which the loop below relies on.
        season.track.AddRange(Enumerable.Range(1, season.levels).Select(static level => new QelBattlePassWindow.Level(level)));
        // Rewards of another season stay hidden, and the levels bare, until the right track comes.
        // An older revision of the same season is still shown meanwhile.
        if (mine.TrackOf.Season != mine.SeasonId) return season;
        // Levels past the clamped count have no place in the list: with 250 reported and 200 kept,
        // a slot of level 210 is passed over. The order is by rising level, so of several prizes
        // the highest one stays.
        foreach (var slot in mine.Slots.Where(slot => slot.Level <= season.levels).OrderBy(static slot => slot.Level))
        {
            var reward = RewardOf(mine, slot);
            if (slot.IsEmpowered) season.track[slot.Level - 1].empowered = reward;
            else season.track[slot.Level - 1].free = reward;
            if (slot.IsPrize) season.prize = reward;
        }
        return season;
    }

    static QelBattlePassWindow.Reward RewardOf(Standing mine, Slot slot)
    {
        // With the text "101", levels 1 and 3 are taken; level 2 is not, nor is level 4, which
        // lies past its end.
        var isClaimed = IsTaken(slot.IsEmpowered ? mine.ClaimedEmp : mine.ClaimedFree, slot.Level);
        // Reaching the level is not enough: at level 9 without the Empowered pass, an untaken free
        // reward of level 7 is ready while the season is open, and the empowered one is not.
        return new()
        {
            item = ItemOf(slot), cur = slot.Currency, name = NameOf(slot), claimed = isClaimed,
            count = slot.Item > 0 ? Math.Max(1, slot.Quantity) : slot.Amount,
            ready = !isClaimed && mine.Level >= slot.Level && (IsOpen || InClaimWindow) && (mine.Empowered || !slot.IsEmpowered),
        };
    }

    /// <summary>Whether the reward of a level is taken, by one of the two texts that say so.</summary>
    public static bool IsTaken(string claimed, int level) => level > 0 && level <= claimed.Length && claimed[level - 1] == '1';

    /// <summary>Some things are made for women and for men apart.</summary>
    static int ItemOf(Slot slot) => slot is { Item: > 0, ItemForWomen: > 0 } && IsFemale ? slot.ItemForWomen : slot.Item;

    /// <summary>
    /// The server's label goes first, then the game's own name, then the bare number. ItemOf is
    /// used here too, so that name and icon speak of the same item.
    /// </summary>
    static string NameOf(Slot slot) => slot.Label.Length > 0 ? slot.Label
        : slot.Item <= 0 ? CurrencyName(slot.Currency)
        : ItemName(ItemOf(slot)) is { Length: > 0 } name ? name : $"Item #{ItemOf(slot)}";

    static string ItemName(int item) => Inventory.Instance?.GetItemByTemplateID(item)?.name ?? "";

    static string CurrencyName(int id) => Inventory.Instance?.GetCurrency(id)?.name is { Length: > 0 } name ? name : id switch
    {
        DovozId => "Dovoz",
        1 => "Verida",
        _ => "Currency",
    };
}
