using Selvane;

namespace Qel;

/// <summary>The tools of all pages of the mail window: the line in its head, the taps on wells, and the questions above it.</summary>
sealed class MailDesk
{
    readonly GameWindow window;
    readonly Label headline;
    readonly DoubleTap doubleTap = new();
    (Action<bool> Answer, Func<bool> Still)? question;
    Action<int>? amountQuestion;

    public MailDesk(Wiring wiring, GameWindow window)
    {
        this.window = window;
        headline = window.Need<Label>("ml_kind");
        wiring.Events([EVENTS.MAIL_UPDATE, EVENTS.NEW_MAIL, EVENTS.NO_NEW_MAIL], DropLapsedQuestion);
    }

    public bool IsInSight => window.IsInSight;

    public void PaintSoon() => window.PaintSoon();

    public void Say(string line) => window.Say(line);

    public void After(float seconds, Action action) => window.After(seconds, action);

    /// <summary>The line beside the window's title, which the open page writes.</summary>
    public void WriteHead(string text) => headline.Plain = QelLocalize.T("THE SCRIPTORIUM   ·   " + text);

    /// <summary>Lets one tap show the item's card with its verbs, and two run the first of them.</summary>
    public void TapWell(Element well, SelvaneInventoryItem item, QelTooltip.CardAction[] verbs)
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
    public void Ask(QelOverlay.ConfirmSpec spec, Func<bool> still, Action yes)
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

    public void AskAmount(QelOverlay.AmountSpec spec, Action<int> answer) => QelOverlay.AskAmount(spec, amountQuestion = answer);

    void DropLapsedQuestion()
    {
        if (question is { } asked && !asked.Still()) WithdrawQuestions();
    }

    public void WithdrawQuestions()
    {
        QelOverlay.Cancel(question?.Answer);
        QelOverlay.CancelAmount(amountQuestion);
    }
}
