using Selvane;

namespace Qel;

// Requests that change something. Each is sent once more when it stays unanswered, under the same uuid, so that the server acts on it once.
public sealed partial class QelGuildNet
{
    const double ResendAfter = 10, GiveUpAfter = 20;
    const int MostAnswers = 32;

    /// <param name="refreshVerb">Asks for what may have changed after all, when no answer came.</param>
    sealed record Pending(string verb, string data, string refreshVerb, double sent)
    {
        public bool retried;
    }

    readonly Dictionary<string, Pending> pending = [];
    readonly List<string> pendingScratch = [];
    /// <summary>Two answers can come within one frame, before anybody has looked at the first.</summary>
    readonly List<QelGuildAnswer> answers = [];

    /// <summary>Whether it is still waited for: neither answered nor given up.</summary>
    public bool IsPending(string? uuid) => uuid is not null && pending.ContainsKey(uuid);

    /// <summary>The server's answer to a request; null while there is none.</summary>
    public QelGuildAnswer? AnswerTo(string? uuid) => answers.FindLast(answer => answer.Uuid == uuid);

    /// <param name="rev">Of the objectives that the player saw.</param>
    public void Contribute(string uuid, long objId, long qty, long rev) => Track(uuid, "objContribute", $"{uuid}|{objId}|{qty}|{rev}", "objectives");

    /// <param name="offerRev">Of the offer that the player saw.</param>
    public void BuyShopItem(string uuid, int itemId, int count, int offerRev) =>
        Track(uuid, "shopBuy", $"{uuid}|{itemId}|{count}|{offerRev}", "shopInfo");

    public void LaunchDungeon(string uuid, IEnumerable<long>? oids) =>
        Track(uuid, "dungeonLaunch", $"{uuid}|{string.Join(',', (oids ?? []).Take(QelDungeonState.MostInside))}", "dungeonStatus");

    public void SetDungeonLaunchRank(string uuid, int rankLevel, bool canLaunch) =>
        Track(uuid, "dungeonSetLaunchRank", $"{uuid}|{rankLevel}|{(canLaunch ? 1 : 0)}", "dungeonStatus");

    protected override void OnFrame()
    {
        if (pending.Count == 0) return;
        foreach (var (uuid, request) in pending)
        {
            var age = Clock.UnscaledTime - request.sent;
            // What is only held up on the line needs no second.
            if (!request.retried && age >= ResendAfter && !NetworkAPI.MayBeUnderWay(Clock.Time - age))
            {
                request.retried = true;
                Send(request.verb, request.data);
            }
            else if (age >= GiveUpAfter) pendingScratch.Add(uuid);
        }
        foreach (var uuid in pendingScratch)
            if (pending.Remove(uuid, out var request)) Refresh(request.refreshVerb);
        pendingScratch.Clear();
    }

    void Track(string uuid, string verb, string data, string refreshVerb)
    {
        if (PaidRequests.Went(() => Send(verb, data))) pending[uuid] = new(verb, data, refreshVerb, Clock.UnscaledTime);
    }

    void TakeAnswer(ReplyReader reply) => Take(reply, new());

    void TakeContribution(ReplyReader reply) => Take(reply, new() { Charged = reply["charged"].ToLong() });

    void TakeDungeon(ReplyReader reply) => Take(reply, new() { BadNames = reply.Text("badNames") });

    void Take(ReplyReader reply, QelGuildAnswer answer)
    {
        answer = answer with { Uuid = reply.Text("uuid"), Outcome = reply.Text("outcome"), RejectKey = reply.Text("rejectKey") };
        pending.Remove(answer.Uuid);
        answers.Add(answer);
        if (answers.Count > MostAnswers) answers.RemoveAt(0);
    }
}
