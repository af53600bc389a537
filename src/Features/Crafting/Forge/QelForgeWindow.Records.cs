using Selvane;

namespace Qel;

// What the server says of a rite, read once and never changed.
public sealed partial class QelForgeWindow
{
    public sealed record StatLine(string name, int value);

    /// <summary>The pieces of one rite; what its kind does not use stays 0. A quote holds only for an equal one.</summary>
    public readonly record struct Choice(
        int kind, long targetOid, int level, int gemTemplate = 0, long stoneOid = 0, long aidOid = 0, long aid2Oid = 0,
        string donorKey = "", int currency = 0);

    public sealed class QuoteData
    {
        public readonly Choice choice;
        public readonly long cost;
        public readonly int costCurrency, nextLevel = -1;
        public readonly List<StatLine> stats = [];

        /// <summary>The altar has spoken, so that all below means something. A plain server only names a price.</summary>
        public readonly bool hasQel;
        public readonly string qelMode = "", qelError = "";
        /// <summary>The cost of a failure: "none", "reset", "break", or "drop:" and the levels lost.</summary>
        public readonly string qelFail = "";
        public readonly string qelStoneName = "", qelAidName = "", qelAidRule = "", qelAid2Name = "", qelAid2Rule = "";
        public readonly bool qelOk, qelStoneOk, qelAidOk, qelAid2Ok, qelStoneKept;
        /// <summary>The item's level before an upgrade, but the receiver's after a transfer.</summary>
        public readonly int qelLevel;
        public readonly int qelMax = AltarOdds.TopRung, qelOnSuccess = 1;
        /// <summary>In percent; below 0 when the stone cannot do it.</summary>
        public readonly int qelChance = -1, qelBaseChance = -1;
        public readonly int qelUrn;
        public readonly long qelFee, qelFeeBase;

        public readonly string qelReceiverName = "", qelDonorNames = "";
        public readonly int qelReceiverTier = -1, qelDonorTier = -1, qelDonorsNeeded, qelDonorCount, qelCurrency;
        public readonly bool qelSameTier;
        public readonly long qelFeeVerida, qelFeeDovoz, qelPurse;

        /// <param name="isClosedLadder">Items like it are upgraded as a rule, so a refusal of it means "not now".</param>
        public QuoteData(ReplyReader reply, Choice choice, bool isClosedLadder)
        {
            this.choice = choice;
            cost = reply.Long("creationCost");
            costCurrency = reply.Int("creationCurrency", VeridaId);
            if (choice.kind == KindSocket) return;

            nextLevel = reply.Int("nextLevel", nextLevel);
            foreach (var i in reply.Rows("statNumber"))
                if (reply.Has($"stat{i}name")) stats.Add(new(reply.Text($"stat{i}name"), reply.Int($"stat{i}value")));
            hasQel = reply.Has("qelMode");
            if (!hasQel) return;

            qelMode = reply.Text("qelMode");
            qelOk = reply["qelOk"].ToBool();
            qelError = reply.Text("qelError");
            if (isClosedLadder && (qelMode, qelError) is ("refine", "The altar does not refine this item.")) qelError = ClosedWords;
            qelLevel = reply.Int("qelLevel");
            qelMax = reply.Int("qelMax", qelMax);
            qelChance = reply.Int("qelChance", -1);
            qelBaseChance = reply.Int("qelBaseChance", -1);
            qelUrn = reply.Int("qelUrn");
            qelFee = reply.Long("qelFee");
            qelFeeBase = reply.Long("qelFeeBase");
            qelFail = reply.Text("qelFail");
            qelOnSuccess = Math.Max(1, reply.Int("qelOnSuccess"));
            qelStoneName = reply.Text("qelStoneName");
            qelStoneOk = reply["qelStoneOk"].ToBool();
            qelStoneKept = reply["qelStoneKept"].ToBool();
            qelAidName = reply.Text("qelAidName");
            qelAidOk = reply["qelAidOk"].ToBool();
            qelAidRule = reply.Text("qelAidRule");
            qelAid2Name = reply.Text("qelAid2Name");
            qelAid2Ok = reply["qelAid2Ok"].ToBool();
            qelAid2Rule = reply.Text("qelAid2Rule");

            qelReceiverName = reply.Text("qelReceiverName");
            qelDonorNames = reply.Text("qelDonorNames");
            qelReceiverTier = reply.Int("qelReceiverTier", -1);
            qelDonorTier = reply.Int("qelDonorTier", -1);
            qelDonorsNeeded = reply.Int("qelDonorsNeeded");
            qelDonorCount = reply.Int("qelDonorCount");
            qelSameTier = reply["qelSameTier"].ToBool();
            qelFeeVerida = reply.Long("qelFeeVerida");
            qelFeeDovoz = reply.Long("qelFeeDovoz");
            qelCurrency = reply.Int("qelCurrency");
            qelPurse = reply.Long("qelPurse");
        }

        /// <summary>The level that a successful upgrade leads to.</summary>
        public int LevelOnSuccess => (int)Math.Min(qelMax, (long)qelLevel + qelOnSuccess);
    }

    /// <summary>How an upgrade or a transfer ended, as the server tells it.</summary>
    /// <param name="level">After the roll; -1 when it is not told.</param>
    public sealed record Outcome(string result, int level, bool destroyed, bool stoneKept, string itemName, string mode)
    {
        public static Outcome Read(ReplyReader reply) => new(
            reply.Text("qelResult"), reply.Int("qelLevel", -1), reply["qelDestroyed"].ToBool(), reply["qelStoneKept"].ToBool(),
            reply.Text("qelItemName"), reply.Text("qelMode"));
    }

    /// <summary>How things stood at the commit, to tell afterwards what has changed.</summary>
    /// <param name="toLevel">What a transfer was quoted to bring.</param>
    public sealed record Snapshot(int level, long purse, int toLevel)
    {
        /// <summary>Sockets of the chosen gem's type that were set.</summary>
        public int filled { get; init; }
        public int gemCount { get; init; }
        public string? stoneName { get; init; }
        public List<string> aids { get; init; } = [];
        public List<long> donors { get; init; } = [];
    }

    /// <summary>The end of a rite that the server calls complete, as far as it is known.</summary>
    /// <param name="HasSeenChange">Bags or gear have been told anew since the commit.</param>
    /// <param name="IsTimedOut">Nothing more is waited for.</param>
    internal readonly record struct Ending(Outcome? Done, bool HasSeenChange, bool IsTimedOut);

    internal sealed record Verdict(bool IsWin, string Title, string Words)
    {
        public const string Unread = "COMPLETED  ·  UNREAD", NoItem = "NO ITEM TO READ";

        public static Verdict ItemIsGone { get; } = Lost(NoItem, "The ritual completed but the item is no longer in your bag or on you.");

        public static Verdict Won(string title, string words) => new(true, title, words);
        public static Verdict Lost(string title, string words) => new(false, title, words);
    }

    /// <param name="gem">The template set in it; below 1 while it is open.</param>
    public sealed record Socket(string type, int id, int gem);

    /// <param name="state">"empty", "set", "reclaiming" or "ready".</param>
    /// <param name="waitS">How long a reclaim would take.</param>
    /// <param name="leftS">What was left of a running one when the detail came.</param>
    public sealed record ResetSock(
        int id, string type, string state, string gemName, int gemTier, long verida, long dovoz, int waitS, int leftS, long readyAt)
    {
        public static ResetSock Read(ReplyReader reply, int index)
        {
            var key = $"qelS{index}";
            return new(
                reply.Int($"{key}Id", index), reply.Text($"{key}Type"), reply.Text($"{key}State"),
                reply.Text($"{key}GemName"), reply.Int($"{key}GemTier"), reply.Long($"{key}Verida"), reply.Long($"{key}Dovoz"),
                reply.Int($"{key}WaitS"), reply.Int($"{key}LeftS"), reply.Long($"{key}ReadyAt"));
        }
    }

    /// <summary>The server's answer about emptying the sockets of one item.</summary>
    public sealed record ResetData(
        long itemOid, bool ok, string error, string itemName, int vip, int vipCut, long purseR, long purseT, double at,
        List<ResetSock> socks)
    {
        public static ResetData Read(ReplyReader reply, long itemOid) => new(
            itemOid, reply["qelOk"].ToBool(), reply.Text("qelError"), reply.Text("qelItemName"),
            reply.Int("qelVip"), reply.Int("qelVipCut"), reply.Long("qelPurseVerida"), reply.Long("qelPurseDovoz"),
            Clock.UnscaledTime, [.. reply.Rows("qelSockets").Select(index => ResetSock.Read(reply, index))]);
    }

    /// <param name="result">"reclaiming", "destroyed" or "collected".</param>
    public sealed record ResetOutcome(string result, string gemName, int socketId, long readyAt, long charged, int currency)
    {
        public static ResetOutcome Read(ReplyReader reply) => new(
            reply.Text("qelResult"), reply.Text("qelGemName"), reply.Int("qelSocketId", -1),
            reply.Long("qelReadyAt"), reply.Long("qelCharged"), reply.Int("qelCurrency", VeridaId));
    }
}
