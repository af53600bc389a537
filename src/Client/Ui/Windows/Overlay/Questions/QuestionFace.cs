/*
 * Fills one set of overlay elements, looked up once in the constructor, with whatever question
 * QuestionDialog shows. Show writes the texts, subject, ledger and amount, sets the style classes
 * and starts the entrance. While the question stands, the dialog's Tick narrows the fuse and
 * widens the hold bar, and Hide follows when no question is left. Since the same elements serve
 * question after question, whatever one question sets must be set again or cleared for the next.
 */
using Selvane;
using static Qel.QelOverlay;

namespace Qel;

/// <summary>The visible side of the question that is being asked.</summary>
sealed class QuestionFace
{
    readonly Element screen, dialog, sheen, fuse, fuseFill, holdFill, icon, rim, ledger, rules;
    readonly Label title, message, more, name, meta, yesText, noText;
    readonly AmountControls amounts;

    public QuestionFace(Element screen)
    {
        this.screen = screen;
        dialog = screen.Need("ov_cnf");
        Box = Piece("box");
        Yes = Piece("yes");
        No = Piece("no");
        sheen = Piece("sheen");
        fuse = Piece("fuse");
        fuseFill = Piece("fuse_fill");
        holdFill = Piece("hold");
        icon = Piece("ico");
        rim = Piece("rim");
        ledger = Piece("ledger");
        rules = Piece("rules");
        title = Line("kind");
        message = Line("msg");
        more = Line("more");
        name = Line("name");
        meta = Line("meta");
        yesText = Line("yes_t");
        noText = Line("no_t");
        amounts = new(Piece("amt"), yesText);
        Yes.Focusable = No.Focusable = false;

        QelHudFx.AttachSoftPool(Piece("halo"), static () => new(0, 0, 0, 0.72f), 1.7f);
        QelHudFx.AttachLinearWash(Piece("lit"), static () => new(0, 0, 0, 0.52f), static () => new(0, 0, 0, 0));
        QelHudFx.AttachRadialGlow(Piece("kglow"), static () => new(0.8f, 0.62f, 0.32f, 0.22f), 3.4f, 40);
        QelHudFx.AttachFrameSweep(Box, static () => new Colour(226 / 255f, 186 / 255f, 112 / 255f, 190 / 255f));
        Hide();

        Element Piece(string part) => screen.Need($"ov_cnf_{part}");
        Label Line(string part) => screen.Need<Label>($"ov_cnf_{part}");
    }

    public Element Box { get; }
    public Element Yes { get; }
    public Element No { get; }
    /// <summary>
    /// QuestionDialog.End reads this for any kind of question, and does so before Advance shows the
    /// next one, which may bring an amount of its own.
    /// </summary>
    public int Amount => amounts.Value;

    public void TypeAmount() => amounts.TakeKeyboard();

    public void Show(Ask ask)
    {
        var spec = ask.Spec;
        // A window's own question is markup, and it has escaped what others wrote.
        string Words(string? text, string usual = "") => string.IsNullOrEmpty(text) ? usual : ask.Question is null ? RichText.Escape(text) : text;
        // Words escapes text when ask.Question is null and passes it through otherwise. An empty
        // text gets the usual one, or stays empty where none is given.
        dialog.Meaning = ask;
        title.Text = Words(spec.title, "CONFIRM");
        ShowMessage(Words(spec.message));
        // With a hold and no text of its own, the button reads "HOLD TO ACCEPT".
        yesText.Text = (ask.Hold > 0 ? "HOLD TO " : "") + Words(spec.yes, "ACCEPT");
        noText.Text = Words(spec.no, "DECLINE");
        // Must come after the title is set, because ShowSubject compares the name with it.
        ShowSubject(spec);
        ShowLedger((spec as ConfirmSpec)?.ledger ?? []);
        if (spec is AmountSpec amount) amounts.Show(amount);
        fuse.Displayed = ask.Seconds > 0;
        // Full again, or a fuse that had run down for the last question would show until the next
        // tick.
        ShowFuse(1);
        Dress(ask);
        ComeIn();
    }

    public void Hide() => dialog.Displayed = false;

    public void ShowWaiting(int count)
    {
        // At 0 the text would read "+0 WAITING", so the label is hidden as well.
        more.Text = $"+{count} WAITING";
        more.Displayed = count > 0;
    }

    /// <summary>
    /// The share runs from 1 down to 0: with 5 of 20 seconds left it is 0.25, a width of 25
    /// percent.
    /// </summary>
    public void ShowFuse(float share) => fuseFill.Style.Width = Length.Percent(share * 100);
    /// <summary>
    /// Show leaves this bar alone; it is QuestionDialog.StopHold that brings it back to 0.
    /// </summary>
    public void ShowHold(float share) => holdFill.Style.Width = Length.Percent(share * 100);

    void Dress(Ask ask)
    {
        var isDanger = ask.Spec is ConfirmSpec { danger: true };
        // Each class is set to true or false, not just added, so that nothing stays on from the
        // question before.
        dialog.Classes.Set("cnf--danger", isDanger);
        dialog.Classes.Set("cnf--hold", ask.Hold > 0);
        dialog.Classes.Set("cnf--modal", ask.Keys);
        dialog.Classes.Set("cnf--keys", ask.Keys && !FingerPlay.IsOn);
        dialog.Classes.Set("cnf--amount", ask.Spec is AmountSpec);
        dialog.Classes.Set("cnf--money", ask.Spec is AmountSpec { magnitudeSteps: true });
        Yes.Classes.Set("k-b--go", !isDanger);
        Yes.Classes.Set("k-b--danger", isDanger);
    }

    void ComeIn()
    {
        dialog.Displayed = true;
        // The end state comes off now and returns 16 ms later, so the entrance starts anew even
        // when one question directly follows another. The sheen does the same after 80 ms.
        Box.Classes.Remove("cnf--in-on");
        Box.Classes.Add("cnf--in");
        Box.Schedule.Once(() => Box.Classes.Add("cnf--in-on"), 16);
        sheen.Classes.Remove("cnf__sheen--go");
        sheen.Schedule.Once(() => sheen.Classes.Add("cnf__sheen--go"), 80);
    }

    /// <summary>Rules, which begin with a dot each, stand apart from one another.</summary>
    void ShowMessage(string text)
    {
        // "· One\n· Two" gives two rows and an empty message; "Sure?" gives no rows and stays in
        // the message. Only the first character decides, so later lines become rows with or
        // without a dot.
        string[] told = text.StartsWith('·') ? text.Split('\n') : [];
        message.Text = told.Length > 0 ? "" : text;
        message.Displayed = message.Text.Length > 0;
        rules.Refill(told.Select(Rule));
        rules.Displayed = told.Length > 0;
    }

    /// <summary>A rule of several lines keeps clear of the dot before it.</summary>
    static Element Rule(string rule)
    {
        var row = new Element().With("cnf__rule");
        row.Add(new Label("·").With("k-dialog__text"));
        // Translated with its dot still on, then stripped of it, since the row has a label for the
        // dot.
        row.Add(new Label(QelLocalize.T(rule).TrimStart('·', '・', ' ')).With("k-dialog__text cnf__ruletext"));
        return row;
    }

    void ShowSubject(QuestionSpec spec)
    {
        var hasSubject = spec.icon is not null || !string.IsNullOrEmpty(spec.subject);
        dialog.Classes.Set("cnf--subject", hasSubject);
        dialog.Classes.Set("cnf--plain", !hasSubject);
        // The frame around the icon goes too, or an empty one would stand beside the name.
        icon.Parent?.Displayed = spec.icon is not null;
        icon.Style.BackgroundImage = spec.icon;
        rim.Style.BorderColour = spec.subjectColour.WithAlpha(0.85f);
        if (spec.subjectIsMarkup) name.Text = spec.subject ?? "";
        else name.Plain = spec.subject ?? "";
        name.Style.Colour = spec.subjectColour;
        // "ENABLE PK MODE" has said it.
        name.Displayed = name.Text.Length > 0 && !title.Text.Contains(name.Text);
        // The meta line is escaped whatever subjectIsMarkup says, since that flag covers the name
        // only.
        meta.Text = RichText.Escape(spec.meta ?? "");
        meta.Displayed = meta.Text.Length > 0;
    }

    void ShowLedger(List<ConfirmSpec.Line> lines)
    {
        dialog.Classes.Set("cnf--ledger", lines.Count > 0);
        ledger.Clear();
        foreach (var (i, line) in lines.Index())
        {
            // Labels A, A, B give "A", a blank and "B", and only the third row gets the group
            // class, as the first row has nothing above it to stand apart from. A label that
            // returns after another one is written again.
            var leadsGroup = i == 0 || lines[i - 1].label != line.label;
            var row = Layout.Need("overlay/ledger-row").CreateOne();
            row.Classes.Set("cnf__lrow--strong", line.strong);
            row.Classes.Set("cnf__lrow--warn", line.warn);
            row.Classes.Set("cnf__lrow--grp", leadsGroup && i > 0);
            row.Need<Label>("label").Text = leadsGroup ? line.label : "";
            QelCurrencyArt.Apply(row.Need("coin"), line.currencyId);
            row.Need<Label>("amount").Text = QelNum.N(line.amount);
            var unit = row.Need<Label>("unit");
            unit.Text = line.unit ?? "";
            unit.Displayed = unit.Text.Length > 0;
            ledger.Add(row);
        }
    }
}
