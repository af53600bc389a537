using Selvane;

namespace Qel;

// What a tap on a well does, and the questions that the window puts above itself.
public sealed partial class QelMailWindow
{
    const float DoubleTapSeconds = 0.35f;
    /// <summary>So many letters of a subject fit into a question.</summary>
    const int LongestAsked = 44;

    Element? lastTapEl;
    double lastTapAt;
    (Action<bool> Answer, Func<bool> Still)? question;
    Action<int>? amountQuestion;

    static QelTooltip.CardAction Verb(string label, Action run, bool primary = true, bool enabled = true) => new(label, () =>
    {
        QelTooltip.HideForOtherStack();
        run();
    }, primary, enabled);

    /// <summary>One tap shows the item's card with its verbs, two run the first of them.</summary>
    void TapWell(Element well, SelvaneInventoryItem item, QelTooltip.CardAction[] verbs)
    {
        var isSecond = well == lastTapEl && Clock.UnscaledTime - lastTapAt <= DoubleTapSeconds;
        (lastTapEl, lastTapAt) = (isSecond ? null : well, Clock.UnscaledTime);
        if (!isSecond)
        {
            QelUIAudio.Tick();
            QelTooltip.ShowItem(item, well, verbs, noCompare: true);
            return;
        }
        QelTooltip.HideForOtherStack();
        var run = Array.Find(verbs, static verb => verb is { enabled: true, danger: false, run: not null })?.run ?? QelUIAudio.Error;
        run();
    }

    /// <param name="still">Asked at each new list of letters and at the yes; when it fails, the question goes.</param>
    void Ask(QelOverlay.ConfirmSpec spec, Func<bool> still, Action yes)
    {
        WithdrawQuestions();
        Action<bool> answer = agreed =>
        {
            question = null;
            if (agreed && still()) yes();
        };
        question = (answer, still);
        QelOverlay.Confirm(spec, answer);
    }

    void WithdrawQuestions()
    {
        QelOverlay.Cancel(question?.Answer);
        QelOverlay.CancelAmount(amountQuestion);
    }
}
