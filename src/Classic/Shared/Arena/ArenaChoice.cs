using Qel;

namespace Selvane;

/// <summary>The choice of an arena: its name, hours and levels, whether the player can queue for it now, and the queue itself.</summary>
public static class ArenaChoice
{
    static int Level => Math.Max(1, QelSafeClient.Stat(QelSafeClient.Player, "level"));
    static bool HasParty => QelPartyCore.SizeOf(SelvaneGroup.Instance) > 0;

    extension(ArenaEntry arena)
    {
        public string Called => Word(arena.ArenaName);
        public string About => Word(arena.Description);

        public string Kind => arena.IsDeathmatch
            ? Translations.Find("Arena/DEATHMATCH_ARENA") ?? "Deathmatch"
            : Translations.Find("Arena/CTF_ARENA") ?? "Capture the flag";

        public string Hours => $"{arena.StartHour}:{arena.StartMin:00} - {arena.EndHour}:{arena.EndMin:00}";
        public string Levels => arena.MaxLeval > arena.ReqLeval ? $"[{arena.ReqLeval}-{arena.MaxLeval}]" : $"[{arena.ReqLeval}]";

        public bool AdmitsPlayer => arena.InBand(Level);

        /// <summary>One can queue only between the first and the last minute, but they are shown as open.</summary>
        public bool IsOpenNow(bool withEnds) => arena.IsOpenAt(TimeManager.Instance?.Hour ?? 0, TimeManager.Instance?.Minute ?? 0, withEnds);

        public bool CanJoin => !arena.ArenaQueued && arena.AdmitsPlayer && arena.IsOpenNow(withEnds: false);
        public bool CanJoinWithParty => arena.CanJoin && arena.teamSize.FirstOrDefault() > 1 && HasParty;

        public void Join() => arena.Send("arena.joinQueue");
        public void JoinWithParty() => arena.Send("arena.groupJoinQueue");

        public void LeaveQueue(Component owner) => new Question
        {
            Message = $"{Translations.Say("Are you sure you want abandon queue")} {RichText.Escape(arena.Called)}?",
            Yes = () => arena.Send("arena.leaveQueue"),
            Still = () => Arena.Instance?.ArenaEntries.Any(other => other.ArenaId == arena.ArenaId && other.ArenaQueued) is true,
        }.Put(owner);

        void Send(string request)
        {
            // The way into a queue gives way to the way out, in the same place.
            Router.CountOnce();
            NetworkAPI.SendRequest(request, new() { ["arenaType"] = arena.ArenaType, ["arenaTemp"] = arena.ArenaId });
        }
    }

    public static void RequestList() => NetworkAPI.SendRequest("arena.getList", new() { ["playerOid"] = QelSafeClient.PlayerOid, ["cat"] = 1 });

    /// <summary>"3 : 5", for any number of teams.</summary>
    public static string Score(IEnumerable<ArenaTeamEntry> teams) => string.Join(" : ", teams.Select(static team => team.score));

    static string Word(string name) => Translations.Find($"Arena/{name}") ?? name;
}
