/*
 * Connects QelAsk to the overlay: Install puts Route and Withdraw into its two hooks, and Route
 * shows each question through QelOverlay.Confirm. The live list holds what was routed and is not
 * yet answered, so that Withdraw can find a question by its asker's callback.
 */
using Selvane;

namespace Qel;

/// <summary>Brings the questions of <see cref="QelAsk"/> onto the overlay.</summary>
public static class QelAskRouter
{
    static readonly List<Live> live = [];

    [OnLoad(StartStep.GameParts)]
    public static void Install()
    {
        live.Clear();
        QelAsk.Router = Route;
        QelAsk.Withdrawer = Withdraw;
    }

    public static bool Route(QelAsk.Request? request)
    {
        if (request?.answer is null || QelOverlay.Instance is null) return false;
        var routed = new Live(request);
        live.Add(routed);
        QelOverlay.Confirm(request.message, routed.Answer, request.title, request.yes, request.no, request.danger, MathF.Max(request.seconds, 0));
        return true;
    }

    public static bool Withdraw(Action<object?, bool> answer)
    {
        if (live.FindLast(routed => routed.Caller == answer) is not { } newest) return false;
        live.Remove(newest);
        // Delegates compare by target and method, so this one equals the one that Confirm was
        // given.
        QelOverlay.Cancel(newest.Answer);
        return true;
    }

    sealed class Live(QelAsk.Request request)
    {
        public Action<object?, bool> Caller => request.answer!;

        public void Answer(bool yes)
        {
            // Off the list before the callback runs, so a callback that withdraws itself cannot
            // find this question again.
            live.Remove(this);
            try
            {
                Caller(request.subject, yes);
            }
            catch (Exception failure)
            {
                Log.Warning($"[QelAsk] {request.title ?? "a question"} answer threw", failure);
            }
        }
    }
}
