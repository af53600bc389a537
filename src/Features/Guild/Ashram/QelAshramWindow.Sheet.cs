namespace Qel;

// A larger card over the pages, with a line to write, a list, or both.
public sealed partial class QelAshramWindow
{
    /// <summary>The verb of a sheet in which every tap acts at once: there is nothing to call off.</summary>
    const string Done = "DONE";

    /// <param name="Confirm">False keeps the sheet open.</param>
    sealed record Sheet(string Title, string Line, string Go, Func<bool> Confirm)
    {
        /// <summary>For somebody without an ashram: it ends with the joining, and all others with the leaving.</summary>
        public bool IsOfTheGate { get; init; }
        /// <summary>The most letters that can be written; 0 for a sheet without a field.</summary>
        public int Longest { get; init; }
        public string Text { get; init; } = "";
        /// <summary>Called at each paint: what stands below the line.</summary>
        public Func<string>? Note { get; init; }
        public Func<IEnumerable<SheetRow>>? Rows { get; init; }
        /// <summary>What the rows are about, where there is a choice.</summary>
        public Func<IEnumerable<SheetChip>>? Chips { get; init; }
        /// <summary>Shown while there are no rows.</summary>
        public string Empty { get; init; } = "";
    }

    /// <summary>One thing in a sheet's list, with what can be done about it.</summary>
    /// <param name="Pick">What a tap on the row does, if anything.</param>
    /// <param name="Go">The caption of its first button; empty for none.</param>
    sealed record SheetRow(string Key, string Name, string Line, string Value = "", bool IsOn = false, Action? Pick = null,
        string Go = "", Action? Accept = null, string Stop = "", Action? Decline = null, int Item = 0);

    /// <param name="Pick">Null for one that cannot be chosen.</param>
    sealed record SheetChip(string Name, bool IsOn, Action? Pick);

    KeyedList<string, SheetRow> sheetRows = null!;
    KeyedList<string, SheetChip> sheetChips = null!;
    Sheet? sheet;
    /// <summary>What is wrong with the text, until it changes.</summary>
    string objection = "";

    TextField SheetField => parts.Get<TextField>("as_sh_f");

    void BuildSheet(Wiring wiring)
    {
        sheetRows = new(parts["as_sh_list"], "ashram/sheet-row", static row => row.Key, BindSheetRow)
        {
            SelectedClass = null,
            Clicked = static (row, _) =>
            {
                if (row.Pick is null) return;
                QelUIAudio.Tick();
                row.Pick();
            },
        };
        sheetChips = new(parts["as_sh_chips"], "ashram/chip", static chip => chip.Name, static (element, chip) =>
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
                PaintSoon();
            },
        };
        sheetRows.OnButton("go", static row => row.Accept?.Invoke());
        sheetRows.OnButton("stop", static row => row.Decline?.Invoke());
        SheetField.OnChange(_ =>
        {
            objection = "";
            PaintSoon();
        });
        wiring.Return(SheetField, Confirm);
        wiring.Click(parts["as_sh_go"], Confirm);
        foreach (var way in (string[])["as_sh_no", "as_sh_dim"]) wiring.Tap(parts[way], () => CloseSheet());
        BuildEmblem();
    }

    void Show(Sheet fresh)
    {
        sheet = fresh;
        objection = "";
        parts.Write("as_sh_t", RichText.Escape(fresh.Title));
        parts.Write("as_sh_s", fresh.Line);
        parts.Get<Button>("as_sh_go").Text = fresh.Go;
        parts.Show("as_sh_no", fresh.Go != Done);
        parts.Mark("as_sh_go", "k-b--go", fresh.Go != Done);
        parts.Show("as_sh_fbox", fresh.Longest > 0);
        parts.Get<ScrollView>("as_sh_scroll").Offset = default;
        SheetField.Length = fresh.Longest;
        SheetField.SetSilently(fresh.Text);
        QelUIAudio.Prompt();
        parts["as_sh_card"].PlayIn("k-in");
        if (fresh.Longest > 0) parts["as_sheet"].Schedule.AfterLayout(SheetField.Focus);
        PaintSoon();
    }

    void CloseSheet()
    {
        sheet = null;
        if (SheetField.HasFocus) SheetField.Blur();
        PaintSheet();
    }

    /// <summary>What is written, on one line.</summary>
    string Written => SheetField.Value.ReplaceLineEndings(" ").Trim();

    /// <summary>Says why a text will not do. The sheet stays.</summary>
    bool Reject(string why)
    {
        objection = why;
        PaintSoon();
        return false;
    }

    void Confirm()
    {
        if (sheet is not { } confirmed) return;
        QelUIAudio.Confirm();
        if (confirmed.Confirm() && sheet == confirmed) CloseSheet();
    }

    void PaintSheet()
    {
        parts.Mark("as_sheet", "rpc--on", sheet is not null);
        if (sheet is not { } open) return;
        parts.WritePlain("as_sh_note", objection.Length > 0 ? objection : open.Note?.Invoke() ?? "");
        parts.Mark("as_sh_note", "as__note--bad", objection.Length > 0);
        parts.Show("as_sh_scroll", open.Rows is not null || open == emblemSheet);
        parts.Show("as_sh_emblem", open == emblemSheet);
        sheetChips.Show(open.Chips?.Invoke() ?? []);
        sheetRows.Show(open.Rows?.Invoke() ?? []);
        parts.Write("as_sh_empty", open.Rows is not null && sheetRows.Items.Count == 0 ? open.Empty : "");
        if (open == emblemSheet) PaintEmblem();
    }

    static void BindSheetRow(Element element, SheetRow row)
    {
        element.Classes.Set("rw-row--on", row.IsOn);
        element.Need("icon").Parent!.Displayed = row.Item > 0;
        if (row.Item > 0) LateIcon.Show(element.Need("icon"), () => Src.ItemIcon(row.Item));
        element.Need<Label>("name").Plain = QelLocalize.T(row.Name);
        element.Need<Label>("line").Plain = QelLocalize.T(row.Line);
        element.Need<Label>("value").Text = row.Value;
        foreach (var (name, caption, act) in ((string, string, Action?)[])[("go", row.Go, row.Accept), ("stop", row.Stop, row.Decline)])
        {
            var button = element.Need<Button>(name);
            button.Displayed = caption.Length > 0;
            button.Text = caption;
            button.Enabled = act is not null;
        }
    }
}
