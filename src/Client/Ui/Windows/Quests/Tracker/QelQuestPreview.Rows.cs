/*
 * Builds and paints the tracker's rows and carries out the verb on a row's button. A Want settles
 * which objective and verb belong to a quest in its state; Fill paints from it, and DoVerb acts on
 * it when the button is pressed. Taking a quest or handing one in may start a tale through TellOf,
 * which has to come before Say, because Say reads taleUntil to decide whether the tale stays
 * visible. DoVerb ends by marking the tracker stale, and the next Tick repaints it.
 */
using Selvane;
using State = Qel.QelQuestBook.State;

namespace Qel;

// A row of the tracker, and its verb.
public sealed partial class QelQuestPreview
{
    const float FanfareMs = 900, LitMs = 520, TaleSeconds = 4, TaleSecondsPerLetter = 0.05f;

    enum Verb { None, Go, GoBack, HandIn, Accept }

    /// <param name="next">Not followed, but offered as the story's next step.</param>
    sealed record Want(QuestDef q, State state, bool next)
    {
        /// <summary>
        /// Settled when the Want is made. At -1 ElementAtOrDefault finds nothing, so Objective is
        /// null and the row shows neither deed nor tally.
        /// </summary>
        public int Unmet { get; } = next || state == State.Ready ? -1 : QelQuestBook.FirstUnmet(q);
        public QuestObjective? Objective => q.objectives.ElementAtOrDefault(Unmet);

        /// <summary>
        /// A locked step offered as next has no objective, so it falls to the last case and gets no
        /// button.
        /// </summary>
        public Verb Verb => state switch
        {
            State.Available => Verb.Accept,
            State.Ready => QelTitleQuestLine.EndsAtGiver(q) ? Verb.GoBack : Verb.HandIn,
            _ => Objective is { HasWhere: true } ? Verb.Go : Verb.None,
        };
    }

    static Element MakeRow()
    {
        var row = Layout.Need("quests/tracker-row").CreateOne();
        row.PlayIn("qte-in", 30, 420);
        return row;
    }

    void Fill(Element row, Want want)
    {
        var q = want.q;
        var state = want.state;
        var o = want.Objective;
        // Has to be read before the classes are set below: "qte--active" still tells the state of
        // the previous fill. A row newly made for a quest that is ready already gets no fanfare.
        var hasTurnedReady = state == State.Ready && row.Classes.Contains("qte--active");
        row.Name = $"qt_row_{q.id}";
        row.Classes.Set("qte--last", want == rows.Items[^1]);
        row.Classes.Set("qte--next", want.next);
        row.Classes.Set("qte--active", state == State.Active);
        row.Classes.Set("qte--ready", state == State.Ready);
        row.Classes.Set("qte--locked", state == State.Locked);

        var (words, mark) = state switch
        {
            State.Locked => ($"MAIN STORY  ·  OPENS AT {QuestWords.OpeningLevel(q)}", "story"),
            State.Available => ("MAIN STORY  ·  NEW STEP", "story"),
            State.Ready => (QelTitleQuestLine.EndsAtGiver(q) ? $"GO BACK TO {q.giver.ToUpperInvariant()}" : "READY TO HAND IN", "seal"),
            _ => o is null ? ("", "story") : (QuestWords.Deed(o), o.IsKill ? QuestWords.FoeMark(q, o) : "collect"),
        };
        row.Write("qte__t", q.title);
        row.Write("qte__ot", words);
        row.Write("qte__on", o is null ? "" : QuestWords.Tally(QelQuestBook.Progress(q, want.Unmet), o));
        row.FindByClass("qte__fill")!.FillTo(want.next ? 0 : QelQuestBook.Fraction(q), 1);

        var icon = row.FindByClass("qte__ico")!;
        var face = o is { IsKill: true } ? QelMobFaces.For(o.face) : null;
        // A face outranks the mark. Where there is none, the null below clears a face left by an
        // earlier fill.
        icon.WearOneOf("qte__ico--", ["face", "story", "seal", "boss", "kill", "collect"], face is null ? mark : "face");
        icon.Style.BackgroundImage = face;
        PaintVerb(row.Need("qt_verb"), want.Verb);
        // GO comes up below the click that takes a quest or hands it in.
        row.Need("qt_verb").Meaning = (q.id, want.Verb);

        // A last count that makes the quest ready brings the fanfare alone, not the lit flash as
        // well. Paint empties lit after the rows are shown, so a count flashes once.
        if (hasTurnedReady)
        {
            Flash(row, "qte--fanfare", FanfareMs);
            QelUIAudio.Confirm();
            Say($"READY TO HAND IN  ·  {QuestWords.Capitals(q)}");
        }
        else if (lit.Contains(q.id)) Flash(row, "qte--lit", LitMs);
    }

    static void PaintVerb(Element button, Verb verb)
    {
        var (caption, look) = verb switch
        {
            Verb.Go or Verb.GoBack => ("GO", "go"),
            Verb.HandIn => ("HAND IN", "hand"),
            Verb.Accept => ("ACCEPT", "accept"),
            _ => ("", null),
        };
        button.Displayed = verb != Verb.None;
        button.WearOneOf("qte__v--", ["go", "hand", "accept"], look);
        button.Classes.Set("k-b--go", verb is Verb.HandIn or Verb.Accept);
        button.Write("qte__vt", caption);
        QelUIFx.Shimmer(button, verb == Verb.HandIn);
    }

    static void Flash(Element row, string look, float ms)
    {
        row.Classes.Add(look);
        row.Schedule.Once(() => row.Classes.Remove(look), ms);
    }

    void DoVerb(Want want)
    {
        // A hand-in speaks and repaints only from its callback; the other verbs have their line at
        // once.
        if (want.Verb == Verb.HandIn) QelQuestBook.HandIn(want.q, () => Tell(Celebrate(want.q)));
        else Tell(want.Verb switch
        {
            Verb.Accept => Accept(want.q),
            Verb.Go => Go(QelQuestNav.Go(want.Objective)),
            Verb.GoBack => Go(QelQuestNav.GoTo(want.q.giver)),
            _ => "",
        });

        void Tell(string line)
        {
            // An empty line says nothing, but the tracker is still repainted.
            if (line.Length > 0) Say(line);
            Stale();
        }
    }

    string Accept(QuestDef q)
    {
        // The state may have changed since the row was painted, so it is asked again, and the
        // reason for a refusal becomes the line shown.
        if (!QelQuestBook.CanAccept(q, out var why)) return why;
        QelQuestBook.Accept(q);
        QelUIAudio.Confirm();
        TellOf(q);
        return "QUEST TAKEN  ·  TAP GO TO SET OFF";
    }

    string Celebrate(QuestDef q)
    {
        QelUIAudio.Confirm();
        if (q.completionText.Length > 0) ClientAPI.Write(ChatText.Escape(q.completionText));
        // When a next step is taken, its tale and title replace the closing lines below, which are
        // left for a quest that nothing follows.
        if (QelQuestBook.AcceptNext(q) is { } next)
        {
            TellOf(next);
            return $"QUEST COMPLETE  ·  NEXT:  {QuestWords.Capitals(next)}";
        }
        // How the whole story ends is worth a page.
        if (q.IsMain && QelQuestBook.Current(q.line) is null) QelChronicleWindow.OpenQuest(q.id);
        return QelTitleQuestLine.Is(q) ? $"QUEST COMPLETE  ·  +{q.rewards.exp:N0} EXP" : $"QUEST COMPLETE  ·  {QuestWords.Capitals(q)}";
    }

    /// <summary>
    /// A step of the story that is taken here begins without its page, and may be done already: what it is about is told once, beside
    /// the button that was pressed, for as long as it takes to read.
    /// </summary>
    void TellOf(QuestDef q)
    {
        if (!q.IsMain) return;
        tale.Text = RichText.Escape(q.desc);
        // Four seconds and a twentieth for each character: a text of 200 characters stays for 4 +
        // 10 = 14 seconds.
        taleUntil = Clock.UnscaledTime + TaleSeconds + q.desc.Length * TaleSecondsPerLetter;
    }

    /// <summary>Shows a new line. The tale stays below it while it is still being read.</summary>
    void Say(string line)
    {
        // Milliseconds left to read the tale, negative once its time is over. With 10 seconds left
        // the line stays for 10000 ms; with none it stays for SayMs.
        var left = (float)(taleUntil - Clock.UnscaledTime) * 1000;
        tale.Displayed = left > 0;
        saying.Show(line, MathF.Max(left, SayMs));
    }

    static string Go(string line)
    {
        QelUIAudio.Tick();
        return RichText.Escape(line);
    }
}
