/*
 * Labels the page's buttons, carries out what they do and runs the effects around a finished
 * quest. PaintVerbs decides text and enabling from the quest's state, and DoVerb switches on the
 * state afresh when the button or a double tap calls it. A hand-in comes back through Celebrate,
 * which starts two delayed jobs: stamping marks the page, and moveOn turns to the line's next
 * quest. Other methods pause these jobs when the player turns the page, picks another list or
 * closes the book.
 */
using State = Qel.QelQuestBook.State;

namespace Qel;

// The buttons of the page, and what they do.
public sealed partial class QelChronicleWindow
{
    /// <summary>
    /// The pulse flips once per PulseMs, so a full swell and fade takes 1800 ms.
    /// </summary>
    const float PulseMs = 900, StampAfterMs = 30, MoveOnAfterMs = 1400;

    bool pulseHi;
    /// <summary>
    /// PaintStamp reads whether this job is still running, and TurnPage pauses it.
    /// </summary>
    ScheduledJob? stamping;
    /// <summary>After a quest the book turns to the next by itself, unless the player turns it before.</summary>
    ScheduledJob? moveOn;

    /// <summary>
    /// Special cases of QelTitleQuestLine stand before the plain arm of the same state, because the
    /// first match wins. The button is enabled only where DoVerb does more than repaint: accept,
    /// hand in, go to the giver, or move on.
    /// </summary>
    void PaintVerbs(QuestDef q, State state)
    {
        var inHand = state is State.Active or State.Ready;
        var followed = QelQuestBook.IsTracked(q.id);
        Need("qs_abandon").Displayed = inHand && !QelTitleQuestLine.Is(q);
        Need("qs_track").Displayed = inHand;
        Need("qs_track").Classes.Set("k-b--go", followed);
        Need<Label>("qs_track_t").Text = followed ? "FOLLOWED" : "TRACK";

        (Need<Label>("qs_do_t").Text, Need("qs_do").Enabled) = state switch
        {
            State.Available when QelTitleQuestLine.IsGiven(q) => (QelTitleQuestLine.LockReason(q), false),
            State.Ready when QelTitleQuestLine.EndsAtGiver(q) => ($"GO BACK TO {q.giver.ToUpperInvariant()}", true),
            State.Available when QelTitleQuestLine.Is(q) => ("BEGIN IT IN THE LEDGER", false),
            State.Available => QelQuestBook.CanAccept(q, out var why) ? ("ACCEPT", true) : (why, false),
            State.Active => ($"IN PROGRESS  ·  {MathF.Round(QelQuestBook.Fraction(q) * 100):0}%", false),
            State.Ready => ("HAND IN", true),
            State.Done => NextOf(q) is null ? ("HANDED IN", false) : ("NEXT STEP", true),
            _ => (ShortLock(q), false),
        };
        QelUIFx.Shimmer(Need("qs_do"), state == State.Ready);
        SyncGlow();
    }

    void Pulse()
    {
        // With calm motion on, pulseHi stays false, and the glow rests at its low strength of 0.22
        // instead of swinging to 0.62.
        pulseHi = !pulseHi && !CalmMotion.IsOn;
        SyncGlow();
    }

    void SyncGlow()
    {
        var glow = Need("qs_goglow");
        // Reads the selection anew, since Pulse calls this between paints as well.
        var on = QelQuestBook.StateOf(Selected) == State.Ready || QelQuestBook.CanAccept(Selected, out _);
        glow.Classes.Set("cq__glow--on", on);
        glow.Style.Opacity = !on ? 0 : pulseHi ? 0.62f : 0.22f;
    }

    void PaintStamp(State state)
    {
        var stamp = Need("qs_stamp").Classes;
        if (state != State.Done) stamp.Remove("cq__stamp--on");
        // The resting stamp is for a quest that was already done. While the stamping job still
        // waits it is held back, so a paint in between does not get ahead of the stamp's entrance.
        stamp.Set("cq__stamp--rest", state == State.Done && stamping is not { IsRunning: true });
    }

    void DoVerb()
    {
        if (Selected is not { } q) return;
        // What is accepted may be ready to be handed in at once, by the same button.
        Router.CountOnce();
        // Locked and Active have no case and only lead to the repaint.
        switch (QelQuestBook.StateOf(q))
        {
            case State.Available: Accept(q); break;
            case State.Ready when QelTitleQuestLine.EndsAtGiver(q): Go(QelQuestNav.GoTo(q.giver)); break;
            case State.Ready: QelQuestBook.HandIn(q, () => Celebrate(q)); break;
            case State.Done: GoOnFrom(q); break;
        }
        Paint();
    }

    void Accept(QuestDef q)
    {
        // Checked here again, because a double tap on a row reaches this without the button and so
        // also when it is disabled. The reason is then said to the player.
        if (!QelQuestBook.CanAccept(q, out var why))
        {
            Say(why);
            return;
        }
        QelQuestBook.Accept(q);
        QelUIAudio.Confirm();
        Say($"QUEST ACCEPTED  ·  {QuestWords.Capitals(q)}");
        Enter("qs_scrollpane", 8, 360);
    }

    void Celebrate(QuestDef q)
    {
        // HandIn calls this back, and the book may have been closed by then.
        if (!IsOpen) return;
        QelUIAudio.Confirm();
        var page = Need("qs_scrollpane");
        QelUIFx.Flare(page, QelUIFx.Star, behind: true, new(1, 0.9f, 0.62f, 0.9f), size: 1.2f, riseMs: 150, holdMs: 90, fallMs: 640);
        QelUIFx.Sparkle(page, 9, new(1, 0.94f, 0.76f, 0.85f), size: 0.1f, spreadMs: 520);
        // Turning the page calls this off: in the journal the selection moves on at once, to a quest that is not done.
        stamping = Root.Schedule.Once(() => Need("qs_stamp").Classes.Set("cq__stamp--on", IsFinished(q)), StampAfterMs);

        // AcceptNext is called while the message is being built, so taking the message out would
        // take that call out too. It also comes before Current is read below.
        Say(QelQuestBook.AcceptNext(q) is { } next
            ? $"QUEST COMPLETE  ·  THE STORY CARRIES ON:  {QuestWords.Capitals(next)}"
            : QelTitleQuestLine.Is(q) ? $"QUEST COMPLETE  ·  +{q.rewards.exp:N0} EXP  ·  +{q.rewards.verida:N0} VERIDA"
            // An order has paid on the way.
            : $"QUEST COMPLETE  ·  {QuestWords.Capitals(q)}");

        // Only the newest turn may be pending. The target is fixed now, not after the 1400 ms, and
        // there is none if the line still stands at q.
        moveOn?.Pause();
        if (QelQuestBook.Current(q.line) is { } current && current != q) moveOn = Root.Schedule.Once(() => MoveOnTo(current), MoveOnAfterMs);
    }

    void MoveOnTo(QuestDef q)
    {
        selId = q.id;
        // The next step may belong to another act, so the Main tab is moved to its chapter. If the
        // list shown does not hold the quest, EnsureSelection picks another.
        if (q.IsMain) navFor[Tab.Main] = q.chapter;
        Paint();
        ScrollRowIntoView();
    }

    void GoOnFrom(QuestDef q)
    {
        if (NextOf(q) is not { } next) return;
        QelUIAudio.Tick();
        // TurnTo only sets the selection; the Paint at the end of DoVerb shows it, and the delayed
        // scroll comes after that.
        TurnTo(next);
        Enter("qs_scrollpane", 8, 360);
        ScrollRowIntoView();
    }

    void ToggleFollowing()
    {
        if (Selected is not { } q) return;
        QelUIAudio.Tick();
        // Read before the change, so the words below tell what the tap did.
        var followed = QelQuestBook.IsTracked(q.id);
        QelQuestBook.SetTracked(q, !followed);
        Say(followed ? "NO LONGER FOLLOWED" : $"FOLLOWING  {QuestWords.Capitals(q)}  ON YOUR SCREEN");
    }

    void AskAbandon()
    {
        if (Selected is not { } q) return;
        var question = new QelOverlay.ConfirmSpec
        {
            title = "ABANDON THIS QUEST?",
            subject = QelLocalize.T(q.title),
            meta = QelLevel.Text(q.level, upper: true),
            message = "Its progress is lost. You can take it again at any time.",
            yes = "ABANDON",
            no = "KEEP IT",
            danger = true,
        };
        QelOverlay.Confirm(question, agreed =>
        {
            // The question can outlive the window. q is the quest that was asked about, even if
            // the selection has moved since.
            if (!agreed || Destroyed) return;
            QelQuestBook.Abandon(q);
            Say($"ABANDONED  ·  {QuestWords.Capitals(q)}");
        });
    }

    /// <param name="answer">What came of it.</param>
    void Go(string answer)
    {
        QelUIAudio.Tick();
        var line = RichText.Escape(answer);
        // The atlas takes the book's place.
        var leadsToTheAtlas = QelQuestNav.Last == QelQuestNav.Result.OtherMap;
        // The callers make the answer by calling QelQuestNav first, so Last tells of that same
        // step. The line is said in the window that will remain in view.
        if (leadsToTheAtlas) QelAtlasWindow.Instance?.Say(line);
        else Say(line);
        if (!QelQuestNav.ClosesWindowOnGo) return;
        if (leadsToTheAtlas) GiveWayTo(QelAtlasWindow.Instance);
        else ClearTheView();
    }
}
