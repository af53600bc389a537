/*
 * Shows one SheetText at a time over the window's pages and reports the player's choice back
 * through its callbacks. Show stores the sheet and fills the fixed parts, Paint then refreshes
 * whatever can change, and Confirm or Close ends it. The field sheet is the only mark of being
 * open, and null means closed. Note, Chips, Rows and PaintEmblem are called anew at each Paint, so
 * they should read live state and be cheap to run.
 */
namespace Qel;

/// <summary>A larger card over the pages, with a line to write, a list, or both.</summary>
sealed class AshramSheet
{
    /// <summary>The verb of a sheet in which every tap acts at once: there is nothing to call off.</summary>
    public const string Done = "DONE";

    readonly Element root;
    readonly NamedParts parts;
    readonly AshramDesk desk;
    readonly TextField entry;
    readonly KeyedList<string, SheetRow> rows;
    readonly KeyedList<string, SheetChip> chips;
    /// <summary>
    /// Null while closed. Show may replace it while another sheet is open, which Confirm has to
    /// allow for.
    /// </summary>
    SheetText? sheet;
    /// <summary>The fault of the text, until that changes.</summary>
    string objection = "";

    public AshramSheet(Wiring wiring, Element root, AshramDesk desk)
    {
        this.root = root;
        parts = new(root);
        this.desk = desk;
        entry = parts.Get<TextField>("as_sh_f");
        rows = new(parts["as_sh_list"], "ashram/sheet-row", static row => row.Key, BindRow)
        {
            SelectedClass = null,
            Clicked = static (row, _) =>
            {
                // A row without Pick ignores the tap. Unlike a chip's, a row's Pick has to ask for
                // a repaint itself when it changes what is shown, as DungeonFace.ToggleSeat does.
                if (row.Pick is null) return;
                QelUIAudio.Tick();
                row.Pick();
            },
        };
        chips = new(parts["as_sh_chips"], "ashram/chip", static chip => chip.Name, static (element, chip) =>
        {
            element.Need<Label>("text").Plain = QelLocalize.T(chip.Name);
            element.Classes.Set("k-chip--on", chip.IsOn);
            element.Enabled = chip.Pick is not null;
        })
        {
            SelectedClass = null,
            Clicked = (chip, _) =>
            {
                if (chip.Pick is null) return;
                QelUIAudio.Tick();
                chip.Pick();
                desk.PaintSoon();
            },
        };
        rows.OnButton("go", static row => row.Accept?.Invoke());
        rows.OnButton("stop", static row => row.Decline?.Invoke());
        entry.OnChange(_ =>
        {
            // Any edit withdraws the complaint, so the sheet's own note returns at the next paint.
            objection = "";
            desk.PaintSoon();
        });
        wiring.Return(entry, Confirm);
        wiring.Click(parts["as_sh_go"], Confirm);
        // The cancel button and the dimmed backdrop both close without calling the sheet's
        // Confirm.
        foreach (var way in (string[])["as_sh_no", "as_sh_dim"]) wiring.Tap(parts[way], Close);
    }

    public bool IsOpen => sheet is not null;

    /// <summary>See <see cref="SheetText.IsOfTheGate"/>.</summary>
    public bool IsOfTheGate => sheet is { IsOfTheGate: true };

    public void Show(SheetText fresh)
    {
        sheet = fresh;
        objection = "";
        // Escaped because a title can hold a name that others chose, as in AshramGate.OpenApply.
        parts.Set("as_sh_t", RichText.Escape(fresh.Title));
        parts.Set("as_sh_s", fresh.Line);
        parts.Get<Button>("as_sh_go").Text = fresh.Go;
        // A sheet whose verb is DONE has nothing to cancel, so it loses the second button and the
        // highlight on the first.
        parts.Show("as_sh_no", fresh.Go != Done);
        parts.Mark("as_sh_go", "k-b--go", fresh.Go != Done);
        // A Longest of 0 means a sheet without a text field.
        parts.Show("as_sh_fbox", fresh.Longest > 0);
        parts.Get<ScrollView>("as_sh_scroll").Offset = default;
        entry.Length = fresh.Longest;
        entry.SetSilently(fresh.Text);
        QelUIAudio.Prompt();
        parts["as_sh_card"].PlayIn("k-in");
        // Focus waits for the layout, because the field's box may have been hidden until just now.
        if (fresh.Longest > 0) root.Schedule.AfterLayout(entry.Focus);
        desk.PaintSoon();
    }

    public void Close()
    {
        // Cleared before Paint, which then takes the card off the screen and stops there.
        sheet = null;
        if (entry.HasFocus) entry.Blur();
        Paint();
    }

    /// <summary>The written text, on one line.</summary>
    public string Written => entry.Value.ReplaceLineEndings(" ").Trim();

    /// <summary>Says why a text will not do. The sheet stays.</summary>
    public bool Reject(string why)
    {
        objection = why;
        desk.PaintSoon();
        // Always false, so that a confirm callback can return the call itself and thereby keep the
        // sheet open.
        return false;
    }

    void Confirm()
    {
        if (sheet is not { } confirmed) return;
        QelUIAudio.Confirm();
        // The callback may have opened another sheet by calling Show; comparing with the one
        // confirmed keeps that new sheet from being closed at once.
        if (confirmed.Confirm() && sheet == confirmed) Close();
    }

    public void Paint()
    {
        // Runs for a closed sheet too, since this is what hides the card.
        root.Classes.Set("rpc--on", IsOpen);
        if (sheet is not { } open) return;
        // A rejection takes the place of the note until the text changes or another sheet is
        // shown.
        parts.SetPlain("as_sh_note", objection.Length > 0 ? objection : open.Note?.Invoke() ?? "");
        parts.Mark("as_sh_note", "as__note--bad", objection.Length > 0);
        parts.Show("as_sh_scroll", open.Rows is not null || open.PaintEmblem is not null);
        parts.Show("as_sh_emblem", open.PaintEmblem is not null);
        chips.Show(open.Chips?.Invoke() ?? []);
        rows.Show(open.Rows?.Invoke() ?? []);
        // Has to follow rows.Show, because it looks at the rows just shown.
        parts.Set("as_sh_empty", open.Rows is not null && rows.Items.Count == 0 ? open.Empty : "");
        open.PaintEmblem?.Invoke();
    }

    void BindRow(Element element, SheetRow row)
    {
        element.Classes.Set("rw-row--on", row.IsOn);
        // A row without an item hides the whole frame around the icon, not just the picture.
        element.Need("icon").Parent!.Displayed = row.Item > 0;
        if (row.Item > 0) LateIcon.Show(element.Need("icon"), () => desk.Src.ItemIcon(row.Item));
        element.Need<Label>("name").Plain = QelLocalize.T(row.Name);
        element.Need<Label>("line").Plain = QelLocalize.T(row.Line);
        element.Need<Label>("value").Text = row.Value;
        // An empty caption hides the button; a caption without an action leaves it visible but
        // disabled.
        foreach (var (name, caption, act) in ((string, string, Action?)[])[("go", row.Go, row.Accept), ("stop", row.Stop, row.Decline)])
        {
            var button = element.Need<Button>(name);
            button.Displayed = caption.Length > 0;
            button.Text = caption;
            button.Enabled = act is not null;
        }
    }
}
