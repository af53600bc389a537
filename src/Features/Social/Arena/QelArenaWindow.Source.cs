using Selvane;

namespace Qel;

// All that the pages know and ask for passes through their source.
public sealed partial class QelArenaWindow
{
    public enum Phase { None, Setup, Countdown, Live, Ended }

    /// <summary>Keeps lists of its own, as it reads messages that the arena service refuses, and falls back on the service's.</summary>
    internal sealed partial class SelvaneSource
    {
        List<ArenaEntry> arenas = [];
        HashSet<int> queued = [];
        List<ArenaTeamEntry> teams = [];

        public bool WorldReady => IsWorldReady;
        public int Level => QelSafeClient.Stat(QelSafeClient.Player, "level");
        public string PlayerName => QelSafeClient.Player?.Name ?? "";
        public long PlayerOid => QelSafeClient.PlayerOid;
        /// <summary>The size of the party with the player; 0 for one who is alone.</summary>
        public int PartySize => QelPartyCore.SizeOf(SelvaneGroup.Instance);
        public bool HavePurse => Inventory.Instance is not null;
        public IReadOnlyList<ArenaEntry> Arenas => arenas.Count > 0 ? arenas : Arena.Instance?.ArenaEntries ?? arenas;
        public IReadOnlySet<int> QueuedIds => queued;
        public IReadOnlyList<ArenaTeamEntry> Teams => teams.Count > 0 ? teams : Arena.Instance?.ArenaTeamEntries ?? teams;
        public Phase MatchPhase { get; private set; }
        /// <summary>In game time, when the clock of the phase runs out.</summary>
        public double PhaseUntil { get; private set; }
        public string PhaseClock => ClockText.Minutes(PhaseUntil - Diya.Clock.Time);

        public long Purse(int currencyId) => Inventory.Instance?.GetCurrency(currencyId)?.current ?? 0;
        public string CurrencyName(int currencyId) => Inventory.Instance?.GetCurrency(currencyId)?.name ?? "";

        /// <summary>The coin in which the arenas count, in capitals.</summary>
        public string PurseName => CurrencyName(VeridaId) is { Length: > 0 } name ? name.ToUpperInvariant() : "VERIDA";

        public bool Queued(ArenaEntry arena) => arena.ArenaQueued || queued.Contains(arena.ArenaId);

        /// <summary>Without a clock the server decides.</summary>
        public bool DoorsOpen(ArenaEntry arena) => !ServerClock(out var hour, out var minute) || arena.IsOpenAt(hour, minute);

        /// <summary>The world's time; false when it has none.</summary>
        public bool ServerClock(out int hour, out int minute)
        {
            var time = TimeManager.Instance;
            hour = time?.Hour ?? 0;
            minute = time?.Minute ?? 0;
            return time is not null;
        }

        public void RequestList() => Send("arena.getList", new() { ["playerOid"] = PlayerOid, ["cat"] = 1 });
        public void JoinSolo(ArenaEntry arena) => Verb("arena.joinQueue", arena);
        public void JoinGroup(ArenaEntry arena) => Verb("arena.groupJoinQueue", arena);
        public void Leave(ArenaEntry arena) => Verb("arena.leaveQueue", arena);

        void Verb(string type, ArenaEntry arena) => Send(type, new() { ["arenaType"] = arena.ArenaType, ["arenaTemp"] = arena.ArenaId });

        void Send(string type, Dictionary<string, EncodedValue> values)
        {
            if (WorldReady) NetworkAPI.SendRequest(type, values);
        }
    }
}
