/*
 * Paints the tabs with their unread badges and runs the filter sheet, a grid with a row for each
 * tab and a column for each channel. BuildMatrix makes the cells once, and each carries its tab
 * and channel in UserData, from which PaintMatrix later reads what to light. Taps that alter the
 * log or a preference go through Change, which acts first and then calls changed, so that the
 * owner paints the new state. Wire must run before the sheet is painted, since it makes the cells.
 */
namespace Qel;

/// <summary>The tabs with their counts of unread lines, and the sheet on which the player says what each tab shows.</summary>
sealed class ChatTabs(Element page, ChatLog log, Action changed)
{
    const string PreviewKey = "qel.chat.preview", TimeKey = "qel.chat.time";
    const int MostCounted = 99;

    readonly Element scrim = page.Need("ch_fscrim");
    readonly (string Name, Element Button, Label Badge)[] tabs =
        [.. ChatLog.Tabs.Select(tab => (tab, page.Need($"ch_tab_{tab}"), page.Need<Label>($"ch_badge_{tab}")))];

    /// <summary>
    /// On until the player has stored something else.
    /// </summary>
    public bool PreviewOn { get; private set; } = Preferences.GetInt(PreviewKey, 1) == 1;
    public bool Timestamps { get; private set; } = Preferences.GetInt(TimeKey) == 1;

    public void Wire(Wiring wiring)
    {
        foreach (var (tab, button, _) in tabs) wiring.Tap(button, () => Change(() => log.Select(tab)));
        BuildMatrix(wiring);
        HideFilters();
        wiring.Tap(page.Need("ch_gear"), () => Change(() => scrim.Displayed = !scrim.Displayed));
        wiring.Tap(page.Need("ch_f_close"), HideFilters);
        wiring.Click(scrim, HideFilters);
        // Clicks inside the sheet stop here, or they would reach the scrim and close it.
        wiring.On<Click>(page.Need("ch_filters"), tap => tap.Stop());
        // The argument flips the property before Store runs, so the stored value and the next
        // paint agree.
        wiring.TapSwitch(page.Need("ch_pref_prev"), () => Store(PreviewKey, PreviewOn = !PreviewOn));
        wiring.TapSwitch(page.Need("ch_pref_time"), () => Store(TimeKey, Timestamps = !Timestamps));
    }

    public void HideFilters() => scrim.Displayed = false;

    public void PaintTabs()
    {
        foreach (var (tab, button, badge) in tabs)
        {
            var unread = log.Unread(tab);
            button.Classes.Set("ch__tab--on", tab == log.Tab);
            // 99 is written as it is, and 100 becomes "99+".
            badge.Text = unread > MostCounted ? $"{MostCounted}+" : $"{unread}";
            // The present tab can gather unread lines while nobody watches it, but it never shows
            // a badge.
            badge.Displayed = unread > 0 && tab != log.Tab;
        }
        // A hidden sheet is not painted; the gear opens it through Change, so changed is called
        // once it is visible.
        if (!scrim.Displayed) return;
        PaintMatrix();
        PaintPrefs();
    }

    void PaintMatrix()
    {
        foreach (var cell in scrim.FindAllByClass("ch__f-cell"))
            if (cell.UserData is (string tab, string chan)) cell.Classes.Set("ch__f-cell--on", log.Shows(tab, chan));
    }

    void PaintPrefs()
    {
        scrim.Need("ch_pref_prev").Classes.Set("ch__tog--on", PreviewOn);
        scrim.Need("ch_pref_time").Classes.Set("ch__tog--on", Timestamps);
    }

    void BuildMatrix(Wiring wiring)
    {
        var matrix = scrim.Need("ch_matrix");
        // The empty caption takes up the first column, which keeps the heads in step with the
        // cells below.
        var heads = AddRow("");
        foreach (var chan in ChatChannels.Chans)
            heads.Add(new Label { Text = ChatChannels.ChanTag(chan), Classes = { "ch__f-head", $"c--{chan}" } });
        foreach (var tab in ChatLog.Tabs)
        {
            var row = AddRow(tab);
            foreach (var chan in ChatChannels.Chans)
            {
                var cell = new Button { Name = $"ch_f_{tab}_{chan}", Classes = { "ch__f-cell" }, UserData = (tab, chan) };
                // The box lets the pointer through, so the cell itself is what gets tapped.
                cell.Add(new Element { Classes = { "ch__f-box" }, IgnoresPointer = true });
                row.Add(cell);
                wiring.Tap(cell, () => Change(() => log.ToggleFilter(tab, chan)));
            }
        }

        Element AddRow(string caption)
        {
            var row = new Element { Classes = { "ch__f-row" } };
            row.Add(new Label { Text = caption, Classes = { "t-label", "ch__f-tab" } });
            matrix.Add(row);
            return row;
        }
    }

    void Store(string key, bool on) => Change(() =>
    {
        Preferences.Set(key, on ? 1 : 0);
        Preferences.Save();
    });

    void Change(Action change)
    {
        change();
        changed();
    }
}
