using Selvane;

namespace Qel;

// What a tap on a well does, and the questions that the window puts above itself.
public sealed partial class QelMailWindow
{
    /// <summary>So many letters of a subject fit into a question.</summary>
    const int LongestAsked = 44;

    readonly DoubleTap doubleTap = new();
    (Action<bool> Answer, Func<bool> Still)? question;
    Action<int>? amountQuestion;

    /// <summary>One tap shows the item's card with its verbs, two run the first of them.</summary>
    void TapWell(Element well, SelvaneInventoryItem item, QelTooltip.CardAction[] verbs)
    {
        if (!doubleTap.IsSecond(well))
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
