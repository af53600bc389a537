/*
 * Ranks characters by karma or by this week's hunts and sends the asker the top rows together with
 * their own rank. TellBoard reads the Standing that the rest of Karma keeps, and in the inhabited
 * realm mixes in entries from the data, made into the same Listed rows so that all are sorted
 * together. Inhabit sets the karma of companions named as outlaws, and IsOutlaw keeps passing time
 * from wearing it off.
 */
namespace Realm;

// The wanted and their hunters. In the inhabited realm both boards also list players who are never met.
public sealed partial class Karma
{
    const int BoardRows = 50, WantedFrom = 100;

    sealed record Listed(string Name, int Level, string Tribe, string Guild, string Scene, long Value);

    /// <summary>Makes one of the companions red, for whoever wants to hunt.</summary>
    protected override void Inhabit()
    {
        // AddPoints takes a difference, so the present points are subtracted: an outlaw at 300
        // whom the data gives 500 gets 200 more, and saved karma does not pile up.
        foreach (var (name, points) in Data.Numbers("outlaws"))
            if (World.FindPlayer(name) is Companion outlaw) AddPoints(outlaw, points - outlaw.State<Standing>().Points);
    }

    bool IsOutlaw(Player player) => player is Companion && Data.Part("outlaws").Has(player.Name);

    [Request("sv.QEL_PK", "verb", "board")]
    void TellBoard(Player player, Properties request)
    {
        var isJustice = request.Need<string>("data") == "JUSTICE";
        // The justice board needs one hunt, the wanted board 100 points, which is what a single
        // plain murder brings.
        var rows = World.Accounts.Characters.Where(character => ValueOf(character) >= (isJustice ? 1 : WantedFrom)).Select(RowOf)
            .Concat(IsInhabited ? Data.Parts(isJustice ? "hunters" : "wanted").Select(Stranger) : [])
            .OrderByDescending(static row => row.Value).ToList();
        // The rank comes from the whole list and can lie beyond the rows sent. Whoever is not
        // listed gets 0, since FindIndex then gives -1.
        var board = new Properties
        {
            ["board"] = isJustice ? "JUSTICE" : "WANTED", ["num"] = Math.Min(rows.Count, BoardRows),
            ["meRank"] = rows.FindIndex(row => row.Name == player.Name) + 1, ["meValue"] = ValueOf(player),
            ["meClear"] = MinutesToClear(player.State<Standing>()),
        };
        foreach (var (i, row) in rows.Take(BoardRows).Index())
        {
            board[$"r{i}Name"] = row.Name;
            board[$"r{i}Level"] = row.Level;
            board[$"r{i}Tribe"] = row.Tribe;
            board[$"r{i}Guild"] = row.Guild;
            board[$"r{i}Value"] = row.Value;
            board[$"r{i}Locked"] = !isJustice && row.Value >= LockedFrom;
            board[$"r{i}Map"] = row.Scene;
        }
        player.Tell("qelPk.board", board);

        long ValueOf(Character character) => isJustice ? character.State<Standing>().HuntsThisWeek : character.State<Standing>().Points;

        Listed RowOf(Character character) => new(
            character.Name, character.Level, character.Properties.Find<string>("race") ?? "", World.Get<Guilds>().GuildOf(character)?.Name ?? "",
            World.FindPlayer(character.Id)?.Instance.Map.Scene ?? character.Whereabouts?.Scene ?? "", ValueOf(character));
    }

    static Listed Stranger(Definition entry) =>
        new(entry.Name, entry.Int("level"), entry.Text("tribe"), entry.Text("guild"), entry.Text("scene"), entry.Long("value"));
}
