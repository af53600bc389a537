/*
 * Turns the flat, prefixed keys of a server reply into a dungeon with its tiers, portals and
 * routes. Def.Read gets the fields of one row, fills the common values, and has Tier.Read and
 * Portal.Read build the nested rows, whose prefixes extend its own. Guild values are read last,
 * and only for rows that carry them. The small properties then work out attempts, passes and gate
 * times from the stored values, so they are only as fresh as the last reply, save that the gate's
 * countdown goes by the current time.
 */
using System.Globalization;

namespace Qel;

// The dungeons as the server offers them.
public static partial class QelDungeonClient
{
    public sealed class Def
    {
        /// <summary>
        /// Read overwrites these initial values, and a missing key gives empty text. A reply
        /// without a mode therefore leaves it empty, not "RUN"; IsGuild is false for both.
        /// </summary>
        public string key = "", name = "";
        /// <summary>"RUN", "GUILD" or "ZONE".</summary>
        public string mode = "RUN";
        public int minLevel, maxLevel, rosterMax, minRoster, timerSec;
        /// <summary>Clears that are rewarded in a day, and passes that buy another.</summary>
        public int dayCap, dayUsed, passItem, passCap, passesUsed;
        /// <summary>The gate's rules do not hold for this player, who is a game master.</summary>
        public bool bypass;
        /// <summary>Closed while the game masters test it.</summary>
        public bool locked;
        /// <summary>
        /// The count of seconds left stays as the reply gave it and does not run down here. It is
        /// -1 when the key is missing, but 0 when the key is there and can't be read.
        /// </summary>
        public long expiresAt, secondsLeft = -1;
        public List<Tier> tiers = [];
        public List<Portal> portals = [];
        /// <summary>
        /// On the client's own clock, unlike the gate's times, which are compared with UTC.
        /// </summary>
        public double receivedAt;

        // Of a guild's dungeon. Rank 1 is the highest; the gate's times are in milliseconds since 1970.
        public int guildId = -1, myRank = 99, launchRank = 1, weekKey, attempts, attemptsMax = 3;
        public bool canLaunch, open, cleared;
        public string days = "";
        /// <summary>
        /// GateSecondsNow picks closesAt while open and nextOpenAt otherwise. A value below 1
        /// counts as no time and gives -1, a moment that has passed gives 0, and 10,500 ms ahead
        /// gives 10, since the division drops the rest.
        /// </summary>
        public long nextOpenAt, closesAt, clearedAt;

        public bool IsGuild => mode == "GUILD";
        /// <summary>
        /// Never negative: 4 attempts of 3 give 0.
        /// </summary>
        public int AttemptsLeft => Math.Max(0, attemptsMax - attempts);
        /// <summary>
        /// With a cap of 0, which is also what a missing key reads as, this is true from the start.
        /// </summary>
        public bool RewardedToday => dayUsed >= dayCap;
        /// <summary>
        /// An item id below 1 means that no pass exists, whatever the cap says.
        /// </summary>
        public bool PassesLeft => passItem >= 1 && passesUsed < passCap;

        /// <summary>The seconds until the gate opens or closes; -1 for one that has no such time.</summary>
        public long GateSecondsNow => (open ? closesAt : nextOpenAt) is >= 1 and var change
            ? Math.Max(0, (change - (long)(Diya.Clock.UtcNow - DateTime.UnixEpoch).TotalMilliseconds) / 1000)
            : -1;

        /// <summary>
        /// Goes by the number that the row itself states, not by its place in the list; null when
        /// no tier has it.
        /// </summary>
        public Tier? TierOf(int number) => tiers.Find(one => one.tier == number);

        internal static Def Read(DungeonFields row)
        {
            var def = new Def
            {
                key = row.S("key"), name = row.S("name"), mode = row.S("mode"), minLevel = row.I("min"), maxLevel = row.I("max"),
                rosterMax = row.I("roster"), minRoster = row.I("minRoster"), timerSec = row.I("timer"),
                dayCap = row.I("dayCap"), dayUsed = row.I("dayUsed"),
                passItem = row.I("passItem"), passCap = row.I("passCap"), passesUsed = row.I("passesUsed"),
                bypass = row.B("bypass"), locked = row.B("locked"), expiresAt = row.L("expiresAt"), secondsLeft = row.L("left", -1),
                tiers = [.. row.Rows("tiers", "t").Select(Tier.Read)],
                portals = [.. row.Rows("portals", "p").Select(Portal.Read)],
                receivedAt = Now,
            };
            // Has to follow the initialiser, since IsGuild depends on the mode read there. A row
            // of another mode that names a guild is read as well; the rest keep the defaults of
            // the fields.
            if (def.IsGuild || row.Has("guildId")) def.ReadGuild(row);
            return def;
        }

        void ReadGuild(DungeonFields row)
        {
            // The present value is passed as the fallback, so a missing key keeps the default,
            // such as rank 99 or 3 attempts at most. A key with unreadable text still gives 0.
            guildId = row.I("guildId", guildId);
            myRank = row.I("myRank", myRank);
            launchRank = row.I("launchRank", launchRank);
            canLaunch = row.B("canLaunch");
            open = row.B("open");
            cleared = row.B("cleared");
            days = row.S("days");
            nextOpenAt = row.L("nextOpenAt");
            closesAt = row.L("closesAt");
            clearedAt = row.L("clearedAt");
            weekKey = row.I("weekKey");
            attempts = row.I("attempts");
            attemptsMax = row.I("attemptsMax", attemptsMax);
        }
    }

    /// <summary>One difficulty of a dungeon.</summary>
    public sealed class Tier
    {
        public int tier, timerSec, minLevel, exp;
        /// <summary>The health and damage that its monsters have in addition, in percent.</summary>
        public int hpPct, dmgPct;
        public long verida;
        public string name = "", mobNames = "";
        public List<(string, int, int)> pools = [];

        /// <summary>
        /// The check for empty text is needed because splitting it would give one nameless monster.
        /// Each access splits anew.
        /// </summary>
        public string[] Mobs => mobNames.Length == 0 ? [] : mobNames.Split(';');

        internal static Tier Read(DungeonFields row) => new()
        {
            tier = row.I("tier"), name = row.S("name"), timerSec = row.I("timer"), hpPct = row.I("hp"), dmgPct = row.I("dmg"),
            minLevel = row.I("min"), mobNames = row.S("mobs"), exp = row.I("exp"), verida = row.L("verida"),
            pools = [.. ReadPools(row.S("pools"))],
        };

        /// <summary>
        /// Pieces that don't fit are skipped without stopping the rest: "a:1:2;b:x:3;c:4:5:6" gives
        /// (a, 1, 2) and (c, 4, 5). Parts after the third are ignored.
        /// </summary>
        static IEnumerable<(string, int, int)> ReadPools(string text)
        {
            foreach (var pool in text.Split(';'))
                if (pool.Split(':') is [var name, var first, var second, ..]
                    && int.TryParse(first, CultureInfo.InvariantCulture, out var one)
                    && int.TryParse(second, CultureInfo.InvariantCulture, out var other))
                    yield return (name, one, other);
        }
    }

    /// <summary>A dais within a dungeon.</summary>
    public sealed class Portal
    {
        public int id;
        public string name = "";
        public Vector3 pos;
        /// <summary>
        /// Holds only for a portal made without Read, which sets 0 when the reply has no radius.
        /// </summary>
        public float radius = 14;
        public List<PortalRoute> routes = [];

        /// <summary>
        /// A route's idx is its place in the sequence, which equals the number in its key because
        /// Rows counts from 0 and stops at the first gap. The radius key "r" does not clash with
        /// the route prefixes, which go on with a number and "_".
        /// </summary>
        internal static Portal Read(DungeonFields row) => new()
        {
            id = row.I("id"), name = row.S("name"), pos = row.Point, radius = row.F("r"),
            routes = [.. row.Rows("routes", "r").Select(static (route, index) => new PortalRoute(index, route.S("label"), route.Point))],
        };
    }

    public sealed record PortalRoute(int idx, string label, Vector3 landing);
}
