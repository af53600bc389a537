/*
 * Puts the window together from its parts and passes control among them. Build makes the parts and
 * hands them to one another; Opened starts what runs for one opening and ends with it. From then
 * on DriveSanctum steps the stage and the lights in each frame, TickStage serves the page that is
 * showing, and Paint rewrites the texts on skill updates and twice a second. Staging and awakening
 * call back into RefreshChakra when something changes, and foundationTab decides which page all
 * this applies to.
 */
using Selvane;

namespace Qel;

/// <summary>
/// The character's own window. The player sits on a lit floor between the sheet and the four chakras, on which talent points are spent;
/// a second page raises the foundations.
/// </summary>
[StandsIn(Setups.Game)]
public sealed class QelChakraWindow() : GameWindow<QelChakraWindow>("chakra/Qel_Chakra", order: 33000, suppressor: "chakra"),
    IChakraDoor
{
    /// <summary>
    /// Suspending and releasing the wayfinder must name the same owner.
    /// </summary>
    const string ModalOwner = "chakra-standalone";
    const float RefreshEveryMs = 500, TickEveryMs = 33;
    const float SideMargin = 44, TopMargin = 26, FootMargin = 34;

    ChakraStaging staging = null!;
    SanctumStage stage = null!;
    SanctumLights lights = null!;
    ChakraMarks marks = null!;
    Awakening awakening = null!;
    ChakraSheet sheet = null!;
    ChakraPane pane = null!;
    ChakraTip tip = null!;
    FoundationPlates foundations = null!;
    bool foundationTab;

    public static int ProbePoints { get => ChakraStaging.ProbePoints; set => ChakraStaging.ProbePoints = value; }
    public static Func<int, Skill?>? ProbeSkill { get => ChakraStaging.ProbeSkill; set => ChakraStaging.ProbeSkill = value; }

    /// <summary>With a keyboard, C is for the emotes and L leads here.</summary>
    public override Key Hotkey => QelDesktopMode.On || QelOverlay.IsAsking ? Key.None : Key.C;
    public override bool TakesEscape => true;

    protected override string DuplicateWarning => $"{Tag} duplicate host retired; first instance remains authoritative.";

    /// <summary>Turns the open window to the foundations, or back to the chakras.</summary>
    public static void DebugFoundation(bool on) => WhileOpen?.SelectFoundationTab(on);

    public static void DebugAwaken() => WhileOpen?.awakening.OnAwaken();

    /// <summary>Stages levels as if they had been typed.</summary>
    public static void DebugStage(int cardIndex, int points)
    {
        if (WhileOpen is { } window && window.staging.Cards.ElementAtOrDefault(cardIndex) is { } card) window.staging.CommitTyped(card, $"{points}");
    }

    /// <summary>
    /// Null while the window is closed, even if its instance exists, so the debug calls then do
    /// nothing.
    /// </summary>
    static QelChakraWindow? WhileOpen => IsOpen ? Instance : null;

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.SKILL_UPDATE, PaintSoon);

    /// <summary>
    /// The order matters, since each part takes earlier ones: staging and stage come before the
    /// lights and marks, these before the ceremony, and the awakening before the pane.
    /// </summary>
    protected override void Build(Wiring wiring)
    {
        wiring.Click(Need("Tab_Chakra"), () => SelectFoundationTab(false));
        wiring.Click(Need("Tab_Foundation"), () => SelectFoundationTab(true));
        staging = new(AddVoice(0.55f), RefreshChakra);
        tip = new(wiring, Root);
        // A rig that is already there is used again; Seat sets up only a new one.
        stage = new(wiring, Root, Get<QelSanctumStageRig>() ?? Add<QelSanctumStageRig>(SanctumStage.Seat));
        lights = new(stage.Layer, staging.CurrentChakraColour);
        marks = new(wiring, stage, staging.Cards, tip.Toggle);
        var ceremony = new AwakeningCeremony(stage, lights, marks, AddVoice(0.8f), StartRoutine, RefreshChakra);
        awakening = new(staging, marks, ceremony, StartRoutine, RefreshChakra, Say);
        sheet = new(Need("Left"));
        pane = new(wiring, Need("Right"), staging, awakening, tip.Toggle);
        foundations = new(wiring, Root, stage);
    }

    protected override void Opened(Wiring wiring)
    {
        QelWayfinderWindow.SuspendForModal(ModalOwner, true);
        // Registered right after the suspension, so that closing always gives the wayfinder back.
        wiring.AtEnd(static () => QelWayfinderWindow.SuspendForModal(ModalOwner, false));
        wiring.Every(Root, RefreshEveryMs, PaintSoon, RefreshEveryMs);
        pane.Open(wiring);
        stage.Open(wiring);
        lights.Open(wiring);
        wiring.AtEnd(StartRoutine(DriveSanctum()).Stop);
        wiring.Every(stage.Layer, TickEveryMs, TickStage);
        // Not SelectFoundationTab, which would play a sound and do nothing if the flag already
        // stood at the chakras.
        ShowPage(foundation: false);
    }

    IEnumerable<Wait?> DriveSanctum()
    {
        while (true)
        {
            yield return Wait.NextFrame;
            // Repeated in each frame because IsInSight can change while the window stays open.
            QelWayfinderWindow.SuspendForModal(ModalOwner, IsInSight);
            stage.Step();
            lights.Step();
        }
    }

    void TickStage()
    {
        if (foundationTab) foundations.Page.TickLeads();
        else marks.Tick();
    }

    /// <summary>
    /// Withdraws the awakening's request, and hides the foundation page and the vignette, which
    /// could otherwise stay up without the window.
    /// </summary>
    protected override void Closed()
    {
        awakening.Withdraw();
        foundations.Page.Show(false);
        QelFocusVignette.Show(false, 1);
        QelUIAudio.Tick();
    }

    protected override void PlayEntrance()
    {
        QelUIAudio.Open();
        Need("ck_screen").PlayIn("k-in", 24, 450);
    }

    /// <summary>
    /// The foot margin grows by the keyboard's height, so that a typed count stays above it.
    /// </summary>
    protected override void Dock() => PadToSafeArea(Need("ck_pad"), SideMargin, TopMargin, FootMargin + KeyboardHeight);

    /// <summary>
    /// From screen pixels to layout units: 600 pixels at 2 per unit are 300.
    /// </summary>
    float KeyboardHeight => Screen.KeyboardArea.Height / Root.Panel!.PixelsPerUnit;

    /// <summary>
    /// Closes one layer at most: when CloseSources returns true, the tip is not asked and stays for
    /// the next call.
    /// </summary>
    protected override bool CloseLayer() => foundations.Page.CloseSources() || tip.Hide();

    protected override void Paint()
    {
        // Without a player, the name and the sheet keep what they last showed.
        if (QelSafeClient.HasPlayer)
        {
            SetVerbatim("IdName", QelSafeClient.Player?.Name is { Length: > 0 } name ? name : PlayerProps.Unknown);
            sheet.Paint();
        }
        RefreshChakra();
        if (!foundationTab) return;
        foundations.Page.Refresh();
        // A purse below 0 counts as not known; 0 is a real amount and is shown.
        Set("ck_purse", QelFoundationPage.Purse is >= 0 and var amount ? QelNum.N(amount) : PlayerProps.Unknown);
    }

    /// <summary>
    /// Also handed to the staging, the ceremony and the awakening as their callback, so it can be
    /// called at any time.
    /// </summary>
    void RefreshChakra()
    {
        // An awakening goes on behind the closed window.
        if (!IsOpen) return;
        // The skills are read first, so that the arrivals, the pane and the marks work from the
        // current levels.
        staging.ReadSkills();
        awakening.CountArrivals();
        pane.Paint();
        marks.Paint();
        // With no points the tab's badge is emptied rather than showing 0.
        Set("ck_tab_points", ChakraStaging.TalentPoints() is > 0 and var points ? QelNum.N(points) : "");
        Set("IdPath", foundationTab ? FoundationPlates.Raised : staging.Path);
    }

    void SelectFoundationTab(bool on)
    {
        if (on == foundationTab) return;
        QelUIAudio.Tick();
        ShowPage(on);
        // ShowPage doesn't write the purse or fill the foundation page, so without this they would
        // wait for the next refresh.
        Paint();
    }

    /// <summary>
    /// Switches everything that differs between the pages. Unlike SelectFoundationTab it has no
    /// guard, so Opened can use it to set a known state.
    /// </summary>
    void ShowPage(bool foundation)
    {
        // Set first, because RefreshChakra chooses the path text by it.
        foundationTab = foundation;
        tip.Hide();
        QelFocusVignette.Show(false, 1);
        foundations.Page.Show(foundation);
        Need("Left").Displayed = Need("Right").Displayed = !foundation;
        Need("ck_pill_purse").Displayed = foundation;
        Need("ck_bed").Classes.Set("ck-bed--deep", foundation);
        Need("Tab_Chakra").Classes.Set("k-tab--on", !foundation);
        Need("Tab_Foundation").Classes.Set("k-tab--on", foundation);
        Set("ck_kind", foundation ? "THE EIGHT FOUNDATIONS" : "THE FOUR CHAKRAS");
        marks.Show(!foundation);

        (foundation ? foundations.Page.LeftPanel : Need("Left"))?.PlayIn("k-pane-in", 24, 560);
        (foundation ? foundations.Page.RightPanel : Need("Right"))?.PlayIn("k-pane-in", 64, 600);
        // Staged levels survive the way to the foundations and are dropped on the way back, and so
        // at each opening too.
        if (foundation) foundations.Place();
        else staging.ClearPending();
    }

    /// <summary>
    /// Each caller gets a source of its own, so volume and pitch can be set apart. Without settings
    /// or a mixer the group stays null.
    /// </summary>
    SoundSource AddVoice(float volume) =>
        Add<SoundSource>(voice =>
        {
            voice.Volume = volume;
            voice.Group = SelvaneSettings.Instance?.masterMixer?.Find("SFX");
        });
}
