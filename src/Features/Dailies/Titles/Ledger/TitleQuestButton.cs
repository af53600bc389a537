/*
 * Offers the quest that leads to a title, asks before it begins and shows the server's answer for
 * a short time. Paint stores the entry and takes caption, note and state from BeginOf. Press looks
 * the offer up again and either leaves for the quest book or opens the question, whose yes sends
 * the request. The answer arrives through the static Result event, is kept in lastResult and
 * replaces the note of its own title until it expires.
 */
using static Qel.LedgerTitles;
using static Qel.QelLedgerWindow;

namespace Qel;

/// <summary>Beginning the quest that ends in a title: the button at the foot of the column, and the line above it.</summary>
sealed class TitleQuestButton
{
    const float ResultSeconds = 6;

    sealed record QuestResult(int Title, string Words);

    readonly Element column;
    readonly LedgerTitles titles;
    readonly Action repaint;
    readonly Action<Action> leaveFor;
    Entry? shown;
    QuestResult? lastResult;
    /// <summary>Takes the answer to the question that is open.</summary>
    Action<bool>? beginAnswer;

    /// <param name="leaveFor">The quest book takes the window's place.</param>
    public TitleQuestButton(Wiring wiring, Element column, LedgerTitles titles, Action repaint, Action<Action> leaveFor)
    {
        this.column = column;
        this.titles = titles;
        this.repaint = repaint;
        this.leaveFor = leaveFor;
        wiring.Tap(column.Need("lg_begin"), () =>
        {
            if (shown is not null) Press(shown);
        });
        QelTitleQuests.Result += OnTitleResult;
        // The event is static and would otherwise keep this object alive and repaint a window that
        // has ended.
        wiring.AtEnd(() => QelTitleQuests.Result -= OnTitleResult);
    }

    public void Paint(Entry? entry)
    {
        shown = entry;
        // Nothing is offered for a held title or for none, and the empty caption hides the button.
        var (caption, note, enabled) = entry is null || entry.IsHeld ? ("", "", false) : BeginOf(entry);
        var button = column.Need("lg_begin");
        button.Displayed = caption.Length > 0;
        button.Enabled = enabled;
        column.SetPlain("lg_begin_t", caption);
        // The answer is shown only under the title it belongs to. Picking another title shows that
        // one's own note, and coming back in time shows the answer again.
        column.SetPlain("lg_begin_note", lastResult is { } result && result.Title == entry?.a.id ? result.Words : note);
    }

    /// <summary>The button that begins a title's quest. Without a caption there is none.</summary>
    (string Caption, string Note, bool Enabled) BeginOf(Entry entry)
    {
        if (entry.IsConqueror) return ("", HuntNote(entry), false);
        // Before the offers are read the button is shown but disabled, so it does not jump into
        // view once the price is known.
        if (!QuestSource.Known) return ("START THIS QUEST", "Reading the price...", false);
        if (OfferFor(entry) is not { } offer) return ("", ComingSoon(entry, null) ? "COMING SOON." : "You get this by playing.", false);

        var quest = Q(offer.questTitle);
        // The order decides: a quest found in the book can be opened, so it comes before the bare
        // state of running, which only disables the button. The price is looked at last, when the
        // quest is known to be able to begin.
        return offer switch
        {
            _ when TitleQuestDef(offer) is not null =>
                ("OPEN YOUR QUEST BOOK", $"{quest} is in your quest book. Open it to see what is left.", true),
            { alreadyRunning: true } => ("ALREADY STARTED", $"{quest} is in your quest book now.", false),
            { alreadyDone: true } => ("ALREADY FINISHED", $"You finished {quest}.", false),
            { CanBegin: false } => ("CANNOT START YET", Gate(offer), false),
            { price: < 1 } => ("START THIS QUEST  ·  FREE", $"Starts {quest} for free. Finish it to get the title.", true),
            _ => ($"START THIS QUEST  ·  {offer.Cost}", $"Costs {offer.Cost}. Starts {quest}. Finish it to get the title.", true),
        };
    }

    string HuntNote(Entry entry)
    {
        if (titles.ConqLocked(entry)) return titles.EarnFirst(entry);
        // Once kills are counted the column shows the count itself, so no note is needed.
        if (ConqProgress(entry).Done > 0) return "";
        return PrizeFor(entry) is { } prize
            ? $"No quest to start. {Hunt(prize.kills, prize)} and the prize is yours."
            : "No quest to start. The count runs from your first kill.";
    }

    /// <summary>
    /// Looks the offer up anew, because it may have changed since the last paint. An offer that can
    /// neither be opened nor begun does nothing.
    /// </summary>
    public void Press(Entry entry)
    {
        if (OfferFor(entry) is not { } offer) return;
        if (TitleQuestDef(offer) is { } quest)
        {
            leaveFor(() => QelChronicleWindow.OpenQuest(quest.id));
        }
        else if (offer.CanBegin)
        {
            AskToBegin(entry, offer);
        }
    }

    public void WithdrawQuestion() => QelOverlay.Cancel(beginAnswer);

    void AskToBegin(Entry entry, Offer offer)
    {
        // Escaped so that signs in a name are not read as markup inside the message.
        var quest = Q(RichText.Escape(offer.questTitle));
        var name = Q(RichText.Escape(entry.a.name));
        var isFree = offer.price < 1;
        var question = new QelOverlay.ConfirmSpec
        {
            title = "A TITLE QUEST",
            message = (isFree ? $"Begin the quest {quest} now?" : $"Pay for the quest {quest} and begin it now?")
                + $" Finishing it binds the name {name}.",
            subject = Q(entry.a.name),
            icon = QelTitleBadges.ArtFor(entry.a.name),
            yes = isFree ? "BEGIN" : "PAY AND BEGIN",
            no = "NOT NOW",
        };
        if (!isFree) question.Money("PRICE", offer.currencyId, offer.price, offer.currencyName, strong: true);

        // An answer from an earlier attempt must not stand beside the new question, so it is
        // cleared and the column painted first.
        lastResult = null;
        repaint();
        // Must come before the next statement, which overwrites beginAnswer: the old delegate is
        // what identifies the question to be cancelled.
        WithdrawQuestion();
        QelOverlay.Confirm(question, beginAnswer = yes =>
        {
            if (yes) QuestSource.Begin(entry.a.id);
        });
    }

    void OnTitleResult(bool ok, string reason, int achievementId)
    {
        var result = lastResult = new(achievementId, QelTitleQuests.ReasonWords(reason));
        repaint();
        Clock.Later(ResultSeconds, () =>
        {
            // Only the timer of the latest answer may clear it. With answers at 0 and 4 seconds,
            // the first timer finds another object at 6 and leaves it, and the second clears it at
            // 10. It compares references because two equal answers would be equal as records.
            if (!ReferenceEquals(lastResult, result)) return;
            lastResult = null;
            repaint();
        });
    }
}
