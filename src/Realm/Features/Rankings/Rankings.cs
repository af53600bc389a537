/*
 * Collects points from matches and kills and shows them as boards, one for each ranking in the
 * data. Points enter through Award and are saved with the character as a Score. No board is
 * stored: Show builds it at each request from all characters and the made-up Strangers, filtered
 * by god and sorted. Emptying the rankings drops the scores and marks the Season, which also ends
 * the strangers.
 */
namespace Realm;

/// <summary>The points that players have won against one another, ranked for each god.</summary>
[Feature]
public sealed partial class Rankings(World world) : Feature(world)
{
    [Saved("ranking")]
    sealed record Score
    {
        public long Points { get; set; }
        /// <summary>At the last fight that counted.</summary>
        public int Level { get; set; }
    }

    sealed record Standing(string Name, int God, int Level, string Race, string Class, string Guild, long Points);

    Definition[] All => Data.Parts("rankings");

    [Request("sv.GET_RANKING_LIST")]
    void List(Player player)
    {
        var now = Clock.Calendar;
        // The seconds left until midnight by the calendar clock: at 22:30 it is 5400.
        var list = new Properties { ["resetSeconds"] = (int)(now.Date.AddDays(1) - now).TotalSeconds, ["num"] = All.Length };
        foreach (var (n, ranking) in All.Index())
        {
            list[$"name{n}"] = ranking.Name;
            list[$"desc{n}"] = ranking.Text("text");
            list[$"id{n}"] = ranking.Id;
        }
        player.Tell("sv.RANKING_LIST", list);
    }

    [Request("sv.GET_RANKING")]
    void Show(Player player, Properties request)
    {
        var ranking = Array.Find(All, one => one.Id == request.Need<int>("id")) ?? throw new Refusal("There is no such ranking.");
        // Whoever has no points is left out, which covers characters who never scored. The sort is
        // stable, so on equal points characters stand before strangers.
        var standings = World.Accounts.Characters.Select(StandingOf).Concat(Strangers())
            .Where(one => one.Points > 0 && one.God == ranking.Int("god")).OrderByDescending(static one => one.Points).ToList();
        var colours = Data.Texts("colours of the best");
        var rows = new Properties { ["id"] = ranking.Id, ["num"] = standings.Count };
        foreach (var (n, one) in standings.Index())
        {
            rows[$"pos{n}"] = n + 1;
            rows[$"name{n}"] = one.Name;
            rows[$"value{n}"] = one.Points;
            rows[$"level{n}"] = one.Level;
            // Places beyond the end of the colour list get an empty text.
            rows[$"color{n}"] = colours.ElementAtOrDefault(n) ?? "";
            rows[$"race{n}"] = one.Race;
            rows[$"guild{n}"] = one.Guild;
            rows[$"class{n}"] = one.Class;
        }
        player.Tell("sv.RANKING_UPDATE", rows);
    }

    /// <summary>
    /// The level is the one Award noted with the last points, so it can lag behind the character's
    /// present level.
    /// </summary>
    Standing StandingOf(Character one) => new(
        one.Name, one.God, one.State<Score>().Level, one.Properties.Find<string>("race") ?? "", one.Properties.Find<string>("aspect") ?? "",
        World.Get<Guilds>().GuildOf(one)?.Name ?? "", one.State<Score>().Points);

    int PointsFor(string deed) => Data.Part("points").Int(deed);

    /// <summary>
    /// A win replaces the points for a match and does not add to them: a win with two kills gives
    /// "a win" plus twice "a kill".
    /// </summary>
    [On]
    void CountMatch(MatchFought match) =>
        Award(match.Player, PointsFor(match.IsWon ? "a win" : "a match") + match.Kills * PointsFor("a kill"));

    [On]
    void CountKill(Fell fall)
    {
        // Both sides must be players, and a death by one's own hand gives nothing.
        if (fall is { Thing: Player slain, By: Player victor } && slain != victor) Award(victor, PointsFor("a kill"));
    }

    static void Award(Character character, long points)
    {
        var score = character.State<Score>();
        score.Points += points;
        score.Level = character.Level;
    }

    [On]
    void Empty(PvpRankingReset reset)
    {
        foreach (var character in World.Accounts.Characters) character.Forget<Score>();
        // Without this mark the strangers would be back on the boards at the next request, and
        // Inhabit and Honour could award their points again.
        World.State<Season>().WasReset = true;
    }

    [Practice("standing")]
    static void Grant(Player player, int points) => Award(player, points);
}
