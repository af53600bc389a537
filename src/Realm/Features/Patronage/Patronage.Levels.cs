/*
 * Tells older windows about patronage in their own terms. Read turns each definition into a Level,
 * TellStanding sends the level of the player's tier with the time left, and TellLevels sends the
 * whole table. Both number their bonuses by row, as the texts that Bonus has made.
 */
using System.Globalization;

namespace Realm;

// The tiers as the older windows know them: VIP levels.
public sealed partial class Patronage
{
    sealed record Level(int Number, string Name, string Text, long Points, string[] Bonuses);

    readonly Level[] levels;

    static Level Read(Definition level) =>
        new(level.Id, level.Name, level.Text("text"), level.Long("points"), [.. level.Parts("grants").Select(Bonus)]);

    /// <summary>
    /// The invariant culture keeps the decimal point on any server: value 10 and percent 2.5 end in
    /// "|10|2.5".
    /// </summary>
    static string Bonus(Definition bonus) =>
        string.Create(CultureInfo.InvariantCulture, $"{bonus.Name}|{bonus.Int("value")}|{bonus.Float("percent")}");

    [Request("sv.GET_VIP")]
    void TellStanding(Player player)
    {
        var tier = TierOf(player);
        // A tier without a level, such as none at all, gets an empty one, so the message keeps its
        // keys.
        var level = Array.Find(levels, level => level.Number == tier) ?? new(0, "", "", 0, []);
        // "mpoints" is what the next tier needs, or the level's own points at the top. An end that
        // passed an hour ago gives -3,600,000 milliseconds, which is raised to 1000 so that it is
        // not read as 0.
        var standing = new Properties
        {
            ["lev"] = tier, ["name"] = level.Name, ["desc"] = level.Text, ["vut"] = true, ["bNum"] = level.Bonuses.Length,
            ["points"] = level.Points,
            ["mpoints"] = (Array.Find(levels, next => next.Number == tier + 1) ?? level).Points,
            // 0 means for ever. In the days of grace it is over, and that is to be seen.
            ["time"] = tier == 0 ? 0 : Math.Max(1000, (long)(player.State<Standing>().Until - Clock.Calendar).TotalMilliseconds),
        };
        foreach (var (row, bonus) in level.Bonuses.Index()) standing[$"b{row}"] = bonus;
        player.Tell("sv.VIP_UPDATE", standing);
    }

    [Request("sv.GET_ALL_VIP")]
    void TellLevels(Player player)
    {
        var table = new Properties { ["levNum"] = levels.Length, ["vut"] = true };
        foreach (var (row, level) in levels.Index())
        {
            table[$"lev{row}"] = level.Number;
            table[$"name{row}"] = level.Name;
            table[$"desc{row}"] = level.Text;
            table[$"bNum{row}"] = level.Bonuses.Length;
            // The second bonus of the first level is "b0_1".
            foreach (var (place, bonus) in level.Bonuses.Index()) table[$"b{row}_{place}"] = bonus;
        }
        player.Tell("sv.ALL_VIP_UPDATE", table);
    }
}
