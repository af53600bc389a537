/*
 * Turns the server's arena messages into the state of SelvaneSource and passes the news on to the
 * window. ListenToTheServer registers the handlers; each reads its message first, then runs a
 * follow-up if it has one, then asks for a repaint, so SettleQueue and BeginMatch see the new
 * state. Lists and queues are replaced whole, while score updates change the teams that the last
 * arena_setup left. Enter moves the match through its phases and sets the deadline of each.
 */
using Selvane;

namespace Qel;

// The server's messages about arenas, queues and matches. A key that is missing reads as 0, empty or false.
public sealed partial class QelArenaWindow
{
    void ListenToTheServer(Wiring wiring)
    {
        // Refusals come by a route of their own, and EndWith ignores them unless a request is
        // pending.
        ErrorSources.Hear(wiring, Queues.EndWith);
        Hear("Arena_List", source.ParseList, Queues.SettleQueue);
        Hear("Arena_Queued", source.ParseQueued, Queues.SettleQueue);
        Hear("arena_setup", source.ParseSetup, BeginMatch);
        Hear("Arena_stat_update", source.ParseStat);
        Hear("Arena_teamstat_update", source.ParseTeamStat);
        Hear("arena_countdown", reply => source.Enter(Phase.Countdown, reply.Int("setupLength")));
        Hear("arena_started", reply =>
        {
            // The player has a fight to see now. Whoever looks at the board meanwhile keeps it.
            if (source.MatchPhase != Phase.Live) Close();
            // Has to follow the check above, which asks whether the match was live before this
            // message.
            source.Enter(Phase.Live, reply.Int("timeLeft"));
        });
        Hear("arena_end", source.ParseEnd, OpenScore);

        void Hear(string subtype, Action<ReplyReader> parse, Action? then = null) => wiring.Reply(subtype, reply =>
        {
            parse(reply);
            then?.Invoke();
            PaintSoon();
        });
    }

    internal sealed partial class SelvaneSource
    {
        /// <summary>
        /// The duration comes in milliseconds and the deadline is kept in seconds: 1500 puts
        /// PhaseUntil 1.5 ahead of now. Dividing by 1000.0 keeps the fraction. Without a duration
        /// the deadline is the present moment.
        /// </summary>
        public void Enter(Phase phase, int forMs = 0)
        {
            MatchPhase = phase;
            PhaseUntil = Diya.Clock.Time + forMs / 1000.0;
        }

        /// <summary>
        /// The message is flat, so each field's key ends in the row's number, and team sizes carry
        /// two: side 1 of row 2 is read from "arenaTeamSize2_1".
        /// </summary>
        public void ParseList(ReplyReader reply)
        {
            arenas = [.. reply.Rows("numArena").Select(row => new ArenaEntry
            {
                index_ = row,
                ArenaName = reply.Text($"arenaName{row}"),
                ArenaId = reply.Int($"arenaTemp{row}"),
                ArenaType = reply.Int($"arenaType{row}"),
                ReqLeval = reply.Int($"arenaLevel{row}"),
                MaxLeval = reply.Int($"arenaMaxLevel{row}"),
                ArenaLenght = reply.Int($"arenaLenght{row}"),
                Description = reply.Text($"arenaDesc{row}"),
                ArenaQueued = IsSet(reply, $"arenaQueued{row}"),
                StartHour = reply.Int($"arenaStartHour{row}"),
                StartMin = reply.Int($"arenaStartMin{row}"),
                EndHour = reply.Int($"arenaEndHour{row}"),
                EndMin = reply.Int($"arenaEndMin{row}"),
                numTeams = reply.Int($"arenaNumTeams{row}"),
                teamSize = [.. reply.Rows($"arenaNumTeams{row}").Select(side => reply.Int($"arenaTeamSize{row}_{side}"))],
            })];
            // Rebuilt from the flags just read, so that both things Queued looks at, the flag and
            // this set, agree.
            queued = [.. arenas.Where(static arena => arena.ArenaQueued).Select(static arena => arena.ArenaId)];
        }

        /// <summary>
        /// Accepts a flag sent as a number or as a word: 1 and "True" are set; 0, "false" and a
        /// missing key are not.
        /// </summary>
        static bool IsSet(ReplyReader reply, string key) => reply.Int(key) != 0 || bool.TryParse(reply.Text(key), out var flag) && flag;

        public void ParseQueued(ReplyReader reply)
        {
            queued = [.. reply.Rows("numArenasQueued").Select(row => reply.Int($"arenaTemp{row}"))];
            // Queued accepts either the flag or the set, so an old flag would keep an arena queued
            // after the player has left it.
            foreach (var arena in arenas) arena.ArenaQueued = queued.Contains(arena.ArenaId);
        }

        public void ParseSetup(ReplyReader reply)
        {
            teams = [.. reply.Rows("numTeams").Select(side => new ArenaTeamEntry
            {
                goal = reply.Int($"teamGoal{side}"),
                score = reply.Int($"teamScore{side}"),
                teamName = reply.Text($"teamName{side}"),
                players = [.. reply.Rows($"teamSize{side}").Select(place => ReadPlayer(reply, $"team{side}", place))],
            })];
            // A setup that arrives during the countdown or the fight renews the teams without
            // throwing the phase back.
            if (MatchPhase is Phase.None or Phase.Ended) Enter(Phase.Setup);
        }

        /// <summary>
        /// Keys are built from the team's prefix, the field and the place, such as "team0Kills3".
        /// </summary>
        static ArenaTeamPlayerEntry ReadPlayer(ReplyReader reply, string team, int place) => new()
        {
            playerOid = reply.Oid($"{team}OID{place}"),
            playerName = reply.Text($"{team}Name{place}"),
            score = reply.Int($"{team}Score{place}"),
            kills = reply.Int($"{team}Kills{place}"),
            deaths = reply.Int($"{team}Deaths{place}"),
            damageTaken = reply.Int($"{team}DamageTaken{place}"),
            damageDealt = reply.Int($"{team}DamageDealt{place}"),
        };

        public void ParseStat(ReplyReader reply)
        {
            // A message without a player, or with a team that is not in the list, changes nothing.
            if (reply.Oid("player") is not { } who || TeamOf(reply) is not { } team) return;
            foreach (var player in team.players.Where(player => player.playerOid == who)) player.Set(reply.Text("stat"), reply.Int("score"));
        }

        /// <summary>
        /// Does nothing when the team is unknown; the score is then not even read.
        /// </summary>
        public void ParseTeamStat(ReplyReader reply) => TeamOf(reply)?.score = reply.Int("score");

        public void ParseEnd(ReplyReader reply)
        {
            string[] keys = [.. reply.Values.Keys.Where(static key => !key.StartsWith("ext_msg_", StringComparison.Ordinal))];
            if (keys.Length > 0) Log.Info("[Qel Arena] arena_end carried: " + string.Join(", ", keys));
            // The teams are left as they are, so the board can still show the result.
            Enter(Phase.Ended);
        }

        /// <summary>
        /// Null for an index below zero or past the last team, where an indexer would throw.
        /// </summary>
        ArenaTeamEntry? TeamOf(ReplyReader reply) => teams.ElementAtOrDefault(reply.Int("team"));
    }
}
