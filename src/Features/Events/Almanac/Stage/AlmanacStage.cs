using static Qel.KitElements;
using static Qel.TaskCards;

namespace Qel;

/// <summary>The page of what was chosen on the rail, as far as all its kinds have it in common.</summary>
sealed class AlmanacStage
{
    const float BeatMs = 900;
    static readonly string[] beating = ["ew--ready", "cal__d--now", "ew--prize", "et--ready"];

    readonly Element steps, infoBox, go;
    readonly IAlmanacFrame almanac;
    /// <summary>The subject of the page that stands there: painted again, it keeps its place and does not enter anew.</summary>
    string? staged;
    bool isHigh;

    /// <param name="press">The button at the foot of the page.</param>
    public AlmanacStage(Wiring wiring, Element detail, MinuteHand hand, IAlmanacFrame almanac, Action press)
    {
        Detail = detail;
        this.almanac = almanac;
        Hand = hand;
        Cards = detail.Need("al_missions");
        Progress = detail.Need("al_prog");
        steps = detail.Need("al_steps");
        infoBox = detail.Need("ev_infobox");
        go = detail.Need("al_go");
        wiring.Tap(detail.Need("ev_info"), () => ShowInfo(true));
        wiring.Tap(detail.Need("ev_info_x"), () => ShowInfo(false));
        wiring.Click(go, press);
    }

    /// <summary>All of the page, with the parts that only one kind has.</summary>
    public Element Detail { get; }

    public MinuteHand Hand { get; }

    /// <summary>Holds the cards of the page.</summary>
    public Element Cards { get; }

    /// <summary>Above the cards, for those pages that show how far the player has come.</summary>
    public Element Progress { get; }

    public bool HasSteps => steps.Children.Count > 0;

    public bool IsInfoShown => infoBox.IsShown;

    public void Start(Wiring wiring)
    {
        staged = null;
        wiring.Every(Detail, BeatMs, Beat, BeatMs);
    }

    /// <summary>Empties it for another page, or for the same anew.</summary>
    public void Reset()
    {
        Cards.Clear();
        Progress.Clear();
        Progress.Displayed = false;
        steps.Clear();
        ShowInfo(false);
        Detail.Need("al_dscroll").Displayed = true;
        Section("");
        SetGo(null);
    }

    public bool IsNew(AlmanacRow row) => staged != row.Id;

    /// <summary>All is on the page.</summary>
    public void Enter(AlmanacRow row)
    {
        Detail.Need("ev_info").Displayed = HasSteps;
        if (!IsNew(row)) return;
        staged = row.Id;
        Detail.Need<ScrollView>("al_dscroll").Offset = default;
        Detail.PlayIn("k-pane-in", 24);
        QelUIMotionUI.Reveal(Cards);
    }

    public void SetTitle(string name, string description)
    {
        Detail.SetPlain("ev_name", name);
        Detail.SetPlain("ev_desc", description);
    }

    /// <summary>The line under the title, which follows the clock.</summary>
    public void SetDates(Func<string> line)
    {
        var label = Detail.Need<Label>("ev_dates");
        Hand.Each(() => label.Text = line());
    }

    /// <summary>The caption over the cards; none for an empty text.</summary>
    public void Section(string text)
    {
        Detail.Need("ev_sec").Displayed = text.Length > 0;
        Detail.Need("ev_sec").Need<Label>("title").Text = text;
    }

    /// <summary>The button at the foot of the page. Without a caption there is none.</summary>
    public void SetGo(string? caption)
    {
        go.Displayed = caption is not null;
        go.Need<Label>("text").Text = caption ?? "";
    }

    /// <summary>A card for each step. The last one pays, and leads there.</summary>
    public void AddTasks(IEnumerable<string> texts, IEnumerable<Element> wells, Action? act)
    {
        string[] titles = [.. texts.Where(static text => text.Length > 0)];
        foreach (var (at, title) in titles.Index())
            Cards.Add(at < titles.Length - 1 ? TaskCard(title, []) : TaskCard(title, wells, CardEnd.Go(act)));
    }

    /// <summary>A row of "HOW IT WORKS".</summary>
    /// <param name="number">0 for a row that is no step.</param>
    public void AddStep(int number, string icon, string text) => steps.Add(Group("sp",
        number > 0 ? Words($"{number}", "sp__n num") : null,
        Group("sp__w", Group($"sp__i sp__i--{Either(icon, "reward")}")),
        Words(text, "sp__t")));

    /// <summary>"HOW IT WORKS".</summary>
    public void ShowInfo(bool on)
    {
        infoBox.Displayed = on && HasSteps;
        if (on) infoBox.PlayIn("k-pane-in", 24);
    }

    /// <summary>Claims a reward, and shows that it was asked for.</summary>
    public void SendClaim(Action claim)
    {
        QelUIAudio.Confirm();
        claim();
        almanac.PaintSoon();
        // A server that keeps silent must not keep the button.
        Detail.Schedule.Once(almanac.PaintSoon, (QelEvGift.ClaimPatience + 0.1f) * 1000);
    }

    /// <summary>Lets all that asks to be taken swell and ebb, in one rhythm.</summary>
    void Beat()
    {
        isHigh = !isHigh && !CalmMotion.IsOn;
        foreach (var look in beating)
            foreach (var element in Detail.FindAllByClass(look)) element.Classes.Set("beat", isHigh);
    }
}
