using Selvane;

namespace Qel;

/// <summary>
/// The character's own window. The player sits on a lit floor between the sheet and the four chakras, on which talent points are spent;
/// a second page raises the foundations.
/// </summary>
[StandsIn(Setups.Game)]
public sealed partial class QelChakraWindow() : GameWindow<QelChakraWindow>("chakra/Qel_Chakra", order: 33000, suppressor: "chakra"),
    IChakraDoor
{
    const string ModalOwner = "chakra-standalone";
    const float RefreshEveryMs = 500;
    const float SideMargin = 44, TopMargin = 26, FootMargin = 34;

    static readonly string[] foundationSlotIcons =
        ["Sword", "Shield", "own/helm", "own/cuirass", "own/trousers", "own/gauntlet", "own/boots", "own/belt"];

    QelFoundationPage foundationPage = null!;
    SoundSource sfxSource = null!, tickSource = null!;
    bool foundationTab;

    /// <summary>With a keyboard, C is for the emotes and L leads here.</summary>
    public override Key Hotkey => QelDesktopMode.On || QelOverlay.IsAsking ? Key.None : Key.C;
    public override bool TakesEscape => true;

    protected override string DuplicateWarning => $"{Tag} duplicate host retired; first instance remains authoritative.";

    /// <summary>Turns the open window to the foundations, or back to the chakras.</summary>
    public static void DebugFoundation(bool on) => WhileOpen?.SelectFoundationTab(on);

    public static void DebugAwaken() => WhileOpen?.OnAwaken();

    /// <summary>Stages levels as if they had been typed.</summary>
    public static void DebugStage(int cardIndex, int points)
    {
        if (WhileOpen is { } window && window.cards.ElementAtOrDefault(cardIndex) is { } card) window.CommitTyped(card, $"{points}");
    }

    static QelChakraWindow? WhileOpen => IsOpen ? Instance : null;

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.SKILL_UPDATE, PaintSoon);

    protected override void Build(Wiring wiring)
    {
        sfxSource = AddVoice(0.8f);
        tickSource = AddVoice(0.55f);
        wiring.Click(Need("Tab_Chakra"), () => SelectFoundationTab(false));
        wiring.Click(Need("Tab_Foundation"), () => SelectFoundationTab(true));
        wiring.Click(Need("Btn_Awaken"), OnAwaken);
        wiring.Tap(Need("Btn_Clear"), ClearPending);
        BuildStageLayer(wiring);
        BuildFoundationPane(wiring);
        BuildAttrRows();
        BuildCards(wiring);
        BuildStepChips(wiring);
        BuildChakraTip(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        QelWayfinderWindow.SuspendForModal(ModalOwner, true);
        wiring.AtEnd(static () => QelWayfinderWindow.SuspendForModal(ModalOwner, false));
        wiring.Every(Root, RefreshEveryMs, PaintSoon, RefreshEveryMs);
        wiring.Every(Root, BreathMs, BreatheAwakenGlow, BreathMs);
        RestTheWorld(wiring);
        OpenStage(wiring);
        ShowPage(foundation: false);
    }

    /// <summary>The stage needs the time that the hidden world would take.</summary>
    static void RestTheWorld(Wiring wiring)
    {
        if (Camera.Main is not { } camera) return;
        camera.RestsWhenHidden = true;
        wiring.AtEnd(() => camera.RestsWhenHidden = false);
    }

    protected override void Closed()
    {
        QelOverlay.Cancel(awaitingAnswer);
        foundationPage.Show(false);
        QelFocusVignette.Show(false, 1);
        QelUIAudio.Tick();
    }

    protected override void PlayEntrance()
    {
        QelUIAudio.Open();
        Need("ck_screen").PlayIn("k-in", 24, 450);
    }

    protected override void Dock() => PadToSafeArea(Need("ck_pad"), SideMargin, TopMargin, FootMargin + KeyboardHeight);

    float KeyboardHeight => Screen.KeyboardArea.Height / Root.Panel!.PixelsPerUnit;

    protected override bool CloseLayer() => foundationPage.CloseSources() || HideChakraTip();

    protected override void Paint()
    {
        RefreshIdentity();
        RefreshChakra();
        if (!foundationTab) return;
        foundationPage.Refresh();
        RefreshPurse();
    }

    void SelectFoundationTab(bool on)
    {
        if (on == foundationTab) return;
        QelUIAudio.Tick();
        ShowPage(on);
        Paint();
    }

    void ShowPage(bool foundation)
    {
        foundationTab = foundation;
        HideChakraTip();
        QelFocusVignette.Show(false, 1);
        foundationPage.Show(foundation);
        Need("Left").Displayed = Need("Right").Displayed = !foundation;
        Need("ck_pill_purse").Displayed = foundation;
        Need("ck_bed").Classes.Set("ck-bed--deep", foundation);
        Need("Tab_Chakra").Classes.Set("k-tab--on", !foundation);
        Need("Tab_Foundation").Classes.Set("k-tab--on", foundation);
        Set("ck_kind", foundation ? "THE EIGHT FOUNDATIONS" : "THE FOUR CHAKRAS");
        ShowSanctumExtras(!foundation);

        (foundation ? foundationPage.LeftPanel : Need("Left"))?.PlayIn("k-pane-in", 24, 560);
        (foundation ? foundationPage.RightPanel : Need("Right"))?.PlayIn("k-pane-in", 64, 600);
        if (foundation) PlaceFoundationPlates();
        else ClearPending();
    }

    void BuildFoundationPane(Wiring wiring)
    {
        foundationPage = new(Need("FoundationPane"), stageRig)
        {
            SlotIcons = Array.ConvertAll(foundationSlotIcons, static glyph => Resources.Load<Picture>($"relief/gilt/{glyph}")),
            AnchorOf = SlotAnchorWorld,
        };
        wiring.On<GeometryChange>(Need("ck_lslot"), _ => PlaceFoundationPlates());
        wiring.On<GeometryChange>(Need("ck_rslot"), _ => PlaceFoundationPlates());
    }

    void PlaceFoundationPlates()
    {
        PlaceOver(foundationPage.LeftPanel, Need("ck_lslot"));
        PlaceOver(foundationPage.RightPanel, Need("ck_rslot"));
        LayoutFoundationSockets();
    }

    void PlaceOver(Element? plate, Element slot)
    {
        if (AtRest(slot) is { Width: > 10, Height: > 10 } area) plate?.PlaceAt(area);
    }

    /// <summary>Where an element lies in the window once the entrance, which moves and scales it, is over.</summary>
    Rect AtRest(Element element)
    {
        var area = element.Place;
        for (var above = element.Parent; above is not null && above != Root; above = above.Parent) area = area.Moved(above.Place.Position);
        return area;
    }

    SoundSource AddVoice(float volume) =>
        Add<SoundSource>(voice =>
        {
            voice.Volume = volume;
            voice.Group = SelvaneSettings.Instance?.masterMixer?.Find("SFX");
        });

    static Element Piece(string layout) => Layout.Need($"chakra/{layout}").CreateOne();
}
