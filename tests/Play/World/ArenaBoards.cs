/*
 * Builds a match board as one flat property set, where the side's index, and for players also
 * their place, is part of each key. All figures follow from the score and these two indices, so
 * the same input gives the same board.
 */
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
            board[$"teamName{side}"] = name;
            board[$"teamSize{side}"] = players.Length;
            board[$"teamGoal{side}"] = 3;
            board[$"teamScore{side}"] = score;
            foreach (var (place, player) in players.Index())
            {
                var team = $"team{side}";
                var kills = place == 0 ? score : 0;
                // Distinct as long as a side has at most 100 players: side 1, place 2 gets 202.
                board[$"{team}OID{place}"] = new Realm.Oid(100 * (side + 1) + place);
                board[$"{team}Name{place}"] = player;
                board[$"{team}Score{place}"] = kills;
                board[$"{team}Kills{place}"] = kills;
                board[$"{team}Deaths{place}"] = place;
                // A first player with score 3 gets 4100 * 3 + 960 = 13260; the others, with no
                // kills, get 960.
                board[$"{team}DamageDealt{place}"] = 4100 * kills + 960;
                board[$"{team}DamageTaken{place}"] = 1370 * (place + 1);
            }
        }
        return board;
    }
}
