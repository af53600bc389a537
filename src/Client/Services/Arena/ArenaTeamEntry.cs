/*
 * Builds the teams of an arena match from a reply whose keys are flat and numbered.
 * ArenaTeamEntry.Read takes the team's own values, then has ArenaTeamPlayerEntry.Read make a line
 * for each row under the team's size key. Set replaces one statistic of such a line by name.
 */
namespace Selvane;

/// <summary>A team of the match.</summary>
public sealed class ArenaTeamEntry
{
    /// <summary>The score that wins.</summary>
    public int goal = -1;
    public int score;
    public string teamName = "";
    public List<ArenaTeamPlayerEntry> players = [];

    internal static ArenaTeamEntry Read(ReplyReader reply, int team) => new()
    {
        goal = reply.Need<int>($"teamGoal{team}"),
        score = reply.Need<int>($"teamScore{team}"),
        teamName = reply.Need<string>($"teamName{team}"),
        players = [.. reply.NeedRows($"teamSize{team}").Select(place => ArenaTeamPlayerEntry.Read(reply, $"team{team}", place))],
    };
}

/// <summary>A player's line on the board of the match.</summary>
public sealed class ArenaTeamPlayerEntry
{
    public OID? playerOid;
    public string playerName = "";
    public int score, kills, deaths, damageTaken, damageDealt;

    /// <summary>
    /// The team prefix and the place frame each key: with "team1" and place 2, the kills come from
    /// "team1Kills2".
    /// </summary>
    internal static ArenaTeamPlayerEntry Read(ReplyReader reply, string team, int place) => new()
    {
        playerOid = reply.Need<OID>($"{team}OID{place}"),
        playerName = reply.Need<string>($"{team}Name{place}"),
        score = reply.Need<int>($"{team}Score{place}"),
        kills = reply.Need<int>($"{team}Kills{place}"),
        deaths = reply.Need<int>($"{team}Deaths{place}"),
        damageTaken = reply.Need<int>($"{team}DamageTaken{place}"),
        damageDealt = reply.Need<int>($"{team}DamageDealt{place}"),
    };

    /// <summary>A statistic that the board does not have changes nothing.</summary>
    public void Set(string stat, int value)
    {
        // These names are not the reply's: "kill" and "death" are singular and case matters, so
        // "Kills" would match nothing. The value replaces the old one and is not added to it.
        switch (stat)
        {
            case "score": score = value; break;
            case "kill": kills = value; break;
            case "death": deaths = value; break;
            case "damageTaken": damageTaken = value; break;
            case "damageDealt": damageDealt = value; break;
        }
    }
}
