namespace Tests;

/// <summary>Boards of matches that the realm does not make.</summary>
public static class ArenaBoards
{
    /// <summary>An "arena_setup". Each side's first player has made its score.</summary>
    public static Realm.Properties Of(params (string Name, int Score, string[] Players)[] sides)
    {
        var board = new Realm.Properties { ["numTeams"] = sides.Length };
        foreach (var (side, (name, score, players)) in sides.Index())
        {
            (board[$"teamName{side}"], board[$"teamSize{side}"]) = (name, players.Length);
            (board[$"teamGoal{side}"], board[$"teamScore{side}"]) = (3, score);
            foreach (var (place, player) in players.Index())
            {
                var (team, kills) = ($"team{side}", place == 0 ? score : 0);
                (board[$"{team}OID{place}"], board[$"{team}Name{place}"]) = (new Realm.Oid(100 * (side + 1) + place), player);
                (board[$"{team}Score{place}"], board[$"{team}Kills{place}"], board[$"{team}Deaths{place}"]) = (kills, kills, place);
                (board[$"{team}DamageDealt{place}"], board[$"{team}DamageTaken{place}"]) = (4100 * kills + 960, 1370 * (place + 1));
            }
        }
        return board;
    }
}
