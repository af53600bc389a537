/*
 * Turns replies about a run, its clear and a timed hour into objects that hold the figures as they
 * were sent. The reply handlers of QelDungeonClient call the Read methods and keep what they
 * return; each reply makes a new object, so one that was kept from before does not move on. Run
 * and RuzizeHour are stamped with the local time of arrival. Nothing ticks the seconds down:
 * SecondsLeftNow works them out on each read, through LeftOf, from the sent seconds and that
 * stamp.
 */
namespace Qel;

// A run, and what is told at its end.
public static partial class QelDungeonClient
{
    public sealed class Run
    {
        /// <summary>
        /// A graceLeft of -1 marks a reply that did not carry the field, so that a real 0 can be
        /// told from it.
        /// </summary>
        public long runId, secondsLeft, expiresAt, graceLeft = -1;
        public string key = "", name = "", tierName = "", bossName = "";
        /// <summary>"ARMED", "RUNNING", "CLEARED", "TIMEOUT" or "ABANDONED".</summary>
        public string state = "";
        /// <summary>"FORCES" or "BOSS".</summary>
        public string phase = "FORCES";
        public int tier, timerSec, killed, total;
        /// <summary>All forces are in their places; until then so many are <see cref="expected"/>.</summary>
        public bool captured;
        public int expected;
        public bool hasBoss, bossWait, bossFound, bossDead;
        public List<Seat> seats = [];
        public double receivedAt;

        public bool Running => state == "RUNNING";
        public bool Over => state is "CLEARED" or "TIMEOUT" or "ABANDONED";
        /// <summary>
        /// Gives 0 for an "ARMED" run and for one that is over, whatever secondsLeft holds, so 0
        /// alone does not prove that the time ran out.
        /// </summary>
        public float SecondsLeftNow => Running ? LeftOf(secondsLeft, receivedAt) : 0;
        /// <summary>The player has a seat in it, and is elsewhere.</summary>
        public bool IsPlayerAway => seats.Exists(static seat => seat.oid == QelSafeClient.PlayerOid && !seat.here);

        internal static Run Read(DungeonFields reply) => new()
        {
            runId = reply.L("runId"), key = reply.S("key"), name = reply.S("name"), tier = reply.I("tier"), tierName = reply.S("tierName"),
            state = reply.S("state"), phase = reply.S("phase"), captured = reply.B("captured"),
            killed = reply.I("killed"), total = reply.I("total"), expected = reply.I("expected"),
            secondsLeft = reply.L("left"), timerSec = reply.I("timer"), expiresAt = reply.L("expiresAt"), graceLeft = reply.L("graceLeft", -1),
            bossName = reply.S("bossName"), hasBoss = reply.B("hasBoss"), bossWait = reply.B("bossWait"),
            bossFound = reply.B("bossFound"), bossDead = reply.B("bossDead"),
            seats = [.. reply.Rows("n", "p").Select(static seat => new Seat(seat.L("oid"), seat.S("name"), seat.B("eligible"), seat.B("here")))],
            receivedAt = Now,
        };
    }

    /// <param name="eligible">Earns a chest.</param>
    /// <param name="here">Is within the halls now.</param>
    public sealed record Seat(long oid, string name, bool eligible, bool here);

    /// <summary>The player's gains from a cleared run.</summary>
    public sealed class ClearCard
    {
        public string key = "", tierName = "", source = "";
        public int tier, exp;
        public long verida, seconds;
        public bool eligible, mailed;
        /// <summary>Seconds until this copy of the halls closes.</summary>
        public int closeIn = 45;
        public List<(int itemId, int count)> items = [];

        internal static ClearCard Read(DungeonFields reply)
        {
            var card = new ClearCard
            {
                key = reply.S("key"), tier = reply.I("tier"), tierName = reply.S("tierName"), source = reply.S("source"),
                eligible = reply.B("eligible"), mailed = reply.B("mailed"), seconds = reply.L("seconds"),
                exp = reply.I("exp"), verida = reply.L("verida"),
                items = [.. reply.Rows("n", "r").Select(static item => (item.I("item"), item.I("count")))],
            };
            // Done after the initializer because the card's own starting value is the fallback: a
            // reply without closeIn leaves the 45 standing, and that number is written in one
            // place only.
            card.closeIn = reply.I("closeIn", card.closeIn);
            return card;
        }
    }

    /// <param name="hourSec">The hour's whole length.</param>
    public sealed record RuzizeHour(string key, long expiresAt, long secondsLeft, int hourSec, double receivedAt)
    {
        public float SecondsLeftNow => LeftOf(secondsLeft, receivedAt);

        internal static RuzizeHour Read(DungeonFields reply) => new(reply.S("key"), reply.L("expiresAt"), reply.L("left"), reply.I("hour"), Now);
    }

    /// <summary>
    /// Both times must come from Now. With 90 seconds received at 1000, it gives 60 at 1030 and
    /// stays at 0 from 1090 on. A late reply is not allowed for, since the count starts when it is
    /// read here.
    /// </summary>
    static float LeftOf(long seconds, double since) => (float)Math.Max(0, seconds - (Now - since));
}
