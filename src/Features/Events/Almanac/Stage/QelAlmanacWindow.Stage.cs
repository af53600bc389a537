using static Qel.KitElements;

namespace Qel;

// The page of the chosen row: what all its kinds have in common.
public sealed partial class QelAlmanacWindow
{
    const float BeatMs = 900;
    static readonly string[] beating = ["ew--ready", "cal__d--now", "ew--prize", "et--ready"];

    Element evStage = null!, evCards = null!, evProg = null!;
    /// <summary>Whose page stands there: painted again, it keeps its place and does not enter anew.</summary>
    string? staged;

    void BuildStage(Wiring wiring)
    {
        evStage = Need("ev_stage");
        evCards = Need("al_missions");
        evProg = Need("al_prog");
        wiring.On<PointerDown>(evStage, _ => HideTip(), Way.Down);
        wiring.On<GeometryChange>(Need("ev_art"), _ => FitBanner());
        wiring.Tap(Need("ev_info"), () => ShowInfo(true));
        wiring.Tap(Need("ev_info_x"), () => ShowInfo(false));
        wiring.Click(Need("al_go"), GoPressed);
        BuildPreview(wiring);
        BuildPass(wiring);
    }

    void ResetStage()
    {
        HideTip();
        ResetPass();
        evCards.Clear();
        evProg.Clear();
        evProg.Displayed = false;
        Need("al_steps").Clear();
        Need("al_dscroll").Displayed = true;
        Section("");
        SetGo(null);
    }

    void PaintStage(Row row)
    {
        var isNew = staged != row.Id;
        if (isNew) ClosePreview();
        if (isNew || Need("al_steps").Children.Count == 0) ShowInfo(false);
        if (row.f is { } one) StageFeed(one);
        else if (row.e is { } entry) StageAlmanac(entry);
        else StageWire(row.g!);
        Need("ev_info").Displayed = Need("al_steps").Children.Count > 0;
        staged = row.Id;
        if (isNew) EnterStage();
    }

    void EnterStage()
    {
        Need<ScrollView>("al_dscroll").Offset = default;
        Need("al_detail").PlayIn("k-pane-in", 24);
        QelUIMotionUI.Reveal(evCards);
    }

    void SetTitle(string name, string description)
    {
        SetPlain("ev_name", name);
        SetPlain("ev_desc", description);
    }

    /// <summary>The line under the title, which follows the clock.</summary>
    void SetDates(Func<string> line)
    {
        var label = Need<Label>("ev_dates");
        EachMinute(() => label.Text = line());
    }

    /// <summary>The caption over the cards; none for an empty text.</summary>
    void Section(string text)
    {
        Need("ev_sec").Displayed = text.Length > 0;
        Need("ev_sec").Need<Label>("title").Text = text;
    }

    /// <summary>The button at the foot of the page. Without a caption there is none.</summary>
    void SetGo(string? caption)
    {
        Need("al_go").Displayed = caption is not null;
        Need("al_go").Need<Label>("text").Text = caption ?? "";
    }

    /// <summary>What asks to be taken swells and ebbs, all in one rhythm.</summary>
    void Beat()
    {
        isHigh = !isHigh && !CalmMotion.IsOn;
        foreach (var look in beating)
            foreach (var element in evStage.FindAllByClass(look)) element.Classes.Set("beat", isHigh);
    }
    bool isHigh;

    bool IsInfoShown => IsUp && Need("ev_infobox").IsShown;

    /// <summary>"HOW IT WORKS".</summary>
    void ShowInfo(bool on)
    {
        Need("ev_infobox").Displayed = on && Need("al_steps").Children.Count > 0;
        if (on) Need("ev_infobox").PlayIn("k-pane-in", 24);
    }

    /// <param name="number">0 for a row that is no step.</param>
    void AddStep(int number, string icon, string text) => Need("al_steps").Add(Group("sp",
        number > 0 ? Words($"{number}", "sp__n num") : null,
        Group("sp__w", Group($"sp__i sp__i--{Either(icon, "reward")}")),
        Words(text, "sp__t")));
}
