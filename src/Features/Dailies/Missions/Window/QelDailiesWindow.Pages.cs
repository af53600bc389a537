/*
 * Builds the pages of the window and moves between them by the rail. Show stores the choice and,
 * while the desk is open, ShowPage marks the chosen page and its button, lands a turning wheel,
 * leaves the pages and enters the chosen one. PaintNav asks each page for its standing in the
 * desk's snapshot. BuildPages has to run before ShowPage, which indexes the array by the number of
 * the Page.
 */
namespace Qel;

// The rail of pages, with what waits on each.
public sealed partial class QelDailiesWindow
{
    public enum Page { Missions, Chest, Month, Spin }

    const string NotOpen = "Not open yet";

    /// <summary>In the order of <see cref="Page"/>; none until the first opening.</summary>
    DailiesPage[] pages = [];
    Page page;

    /// <summary>The page is chosen also when the window cannot open yet.</summary>
    public static void OpenPage(int index)
    {
        Instance?.Show((Page)Math.Clamp(index, (int)Page.Missions, (int)Page.Spin));
        Open();
    }

    public void Show(Page wanted)
    {
        var isAnother = wanted != page;
        page = wanted;
        if (desk.IsOpen) ShowPage(isAnother);
    }

    void BuildPages(Wiring wiring)
    {
        // The order must follow the Page enum, because a tap turns the index back into a Page. The
        // sheet must exist already, since its Describe is handed over here.
        pages =
        [
            new DailyMissionsPage(wiring, Root, desk, claims, sheet.Describe),
            new WeeklyChestPage(wiring, Root, desk, sheet.Describe, toMissions: () => Show(Page.Missions)),
            new MonthPage(wiring, Root, desk, month, sheet.Describe),
            new SpinPage(wiring, Root, desk, prizes, turns, sheet),
        ];
        foreach (var (index, one) in pages.Index()) wiring.Tap(Need($"dl_nav_{one.Tag}"), () => Show((Page)index));
        QelRailFx.Attach(Need("dl_nav"));
    }

    void ShowPage(bool entering)
    {
        var shown = pages[(int)page];
        var ground = Need("dl_bg");
        foreach (var one in pages)
        {
            var isOn = one == shown;
            Need($"dl_nav_{one.Tag}").Classes.Set("nav__b--on", isOn);
            Need($"dl_nav_{one.Tag}").Classes.Set("rw-ri--on", isOn);
            Glimmer.Live(Need($"dl_nav_{one.Tag}_sheen"), isOn);
            ground.Classes.Set($"dl__bg--{one.Tag}", isOn);
            one.Mark(isOn, entering);
        }
        Set("dl_sub", shown.Subtitle);
        QelWindowGround.PaintBehind(ground, shown.Ground);

        // The chosen page is left too, so one that is shown again goes through Leave before Enter.
        turns.CutTurnShort();
        LeavePages();
        shown.Enter();
    }

    void LeavePages()
    {
        foreach (var one in pages) one.Leave();
    }

    void PaintNav()
    {
        foreach (var one in pages)
        {
            // A page is asked for its standing only when the snapshot has it on.
            var (waiting, line) = desk.Snap is not { } snapshot ? (0, "") : one.IsOn(snapshot) ? one.Standing(snapshot) : (0, NotOpen);
            Set($"dl_nav_{one.Tag}_s", line);
            var pip = Need<Label>($"dl_nav_{one.Tag}_n");
            pip.Text = waiting > 0 ? $"{waiting}" : "";
            pip.Classes.Set("nav__n--on", waiting > 0);
        }
    }
}
