using Selvane;

namespace Qel;

/// <summary>
/// The player's bags, equipment and pet. It reads all through an inventory source and a pet source, and leaves the HUD in sight, so that the
/// game goes on around it.
/// </summary>
public sealed partial class QelInventoryWindow() : GameWindow<QelInventoryWindow>("inventory/window", order: 33600, key: Key.I), IInventoryDoor
{
    /// <summary>Less than the stage's own, which would cut off the crest of a helmet.</summary>
    const float ArchZoom = 1;
    const float WatchEverySeconds = 0.1f, StageAfterMs = 50;

    public bool compact;
    public VelmoorUITheme? theme;

    /// <summary>How far notches and bars may reach into the window's own margin before it gives way.</summary>
    public Sides<float> marginAbsorb = new(150, 40, 150, 80);

    public bool useCharacterStage = true;

    ILiveInventorySource source = null!;
    ILivePetSource pets = null!;
    VelmoorInventoryAutoSort autoSort = null!;
    ICharacterStage? stage;
    InventoryFace face = null!;
    Element screen = null!, dock = null!;

    static bool legacySuppressRequest;

    /// <summary>Taken in place of the live one by a window that is made afterwards.</summary>
    public static ILiveInventorySource? MockSource { get; set; }

    public static bool TextFieldFocused => Router.IsTyping && Instance is { IsBuilt: true } window && window.Root.Holds(KeyboardFocus.Element);

    public override bool TakesEscape => true;

    protected override string Tag => "[Qel Inventory]";
    protected override string DuplicateWarning => $"{Tag} duplicate host retired; the first instance remains authoritative.";
    protected override bool HasMockSource => MockSource is not null;

    /// <summary>True when the window opened or closed.</summary>
    public static bool ToggleChecked()
    {
        var wasOpen = IsOpen;
        Toggle();
        return IsOpen != wasOpen;
    }

    /// <summary>True once after the key has toggled this window: an older one that listens to the same key is to stay hidden.</summary>
    public static bool ConsumeLegacySuppressRequest()
    {
        var requested = legacySuppressRequest;
        legacySuppressRequest = false;
        return requested;
    }

    [StandsIn(Setups.Game)]
    static void Furnish(SceneObject owner) => owner.Add<QelInventoryWindow>(window =>
    {
        window.theme = VelmoorUITheme.Load();
        window.marginAbsorb = new(40, 40, 40, 40);
    });

    protected override void Listen(Wiring wiring)
    {
        source ??= MockSource ?? new SelvaneInventorySource();
        face ??= new(source);
        pets ??= new SelvanePetSource();
        autoSort = Get<VelmoorInventoryAutoSort>() ?? Add<VelmoorInventoryAutoSort>();

        source.Attach();
        source.Changed += OnSourceChanged;
        autoSort.Changed += PaintSoon;
        QelTimedOrbs.Changed += PaintSoon;
        wiring.AtEnd(() =>
        {
            QelTimedOrbs.Changed -= PaintSoon;
            autoSort.Changed -= PaintSoon;
            source.Changed -= OnSourceChanged;
            source.Detach();
        });
        _ = new PetHudSlots(wiring, pets);
        if (useCharacterStage) stage ??= Get<QelWardrobeStage>() ?? Add<QelWardrobeStage>(made => made.zoom = ArchZoom);
        wiring.AtEnd(Every(WatchEverySeconds, Watch).Stop);
        VendAttach(wiring);
    }

    protected override void Build(Wiring wiring)
    {
        screen = Need("Screen");
        Card = dock = Need("iv_dock");
        desk = new(this);
        Toast = desk.Toast;
        Light();
        BuildTabs(wiring);
        purse = new(Need("iv_bar"), source);
        BuildModes(wiring);
        BuildPages(wiring);
    }

    protected override void Opened(Wiring wiring)
    {
        legacySuppressRequest |= Input.WasPressed(Hotkey);
        if (source.IsTrading && !isUnfolded) face.IsNarrow = commerceByTrade = true;
        ReturnToVend();
        SelvaneSettings.Instance!.OpenWindow(this);
        // Making the body would hold up the window's first picture, and only that tells how large its pane is.
        wiring.Once(Root, () => figure.SetActive(true), StageAfterMs);
        HeroPage.FollowHeroStats(wiring, PaintSoon);
        wiring.Event(EVENTS.CURRENCY_UPDATE, FollowSales);
        // The ground has to be seen on which something is to stand.
        wiring.Event(EVENTS.PLACE_CLAIM_OBJECT, () =>
        {
            Close();
            ClearTheView();
        });
    }

    /// <summary>Only the way back from the stall page drops a permit. Whoever puts the bags away finds the page with it again.</summary>
    protected override void Dismiss()
    {
        vendWaits = (vendWaits || face.IsVend) && QelVendState.PermitInHand;
        base.Dismiss();
    }

    protected override void Closed()
    {
        legacySuppressRequest |= Input.WasPressed(Hotkey);
        taps.CancelPress();
        petPage.Popup.Close();
        desk.HideNotes();
        bagsPage.ForgetSearch();
        ExitVend();
        ExitWardrobe();
        figure.SetActive(false);
        SelvaneSettings.Instance!.CloseWindow(this);
    }

    protected override void PlayEntrance()
    {
        QelUIAudio.BagOpen();
        dock.PlayIn("win-in", 24, 460);
    }

    /// <summary>A field with the keyboard and an item's card take their own Escape before this is asked.</summary>
    protected override bool CloseLayer()
    {
        if (!petPage.Popup.IsOpen) return LeaveMode();
        petPage.Popup.Close();
        return true;
    }

    protected override void Dock()
    {
        var insets = SafeInsets;
        var layer = new Sides<float>(
            Math.Max(insets.Left - marginAbsorb.Left, 0), Math.Max(insets.Top - marginAbsorb.Top, 0),
            Math.Max(insets.Right - marginAbsorb.Right, 0), Math.Max(insets.Bottom - marginAbsorb.Bottom, 0));
        screen.Style.Left = layer.Left;
        screen.Style.Top = layer.Top;
        screen.Style.Right = layer.Right;
        screen.Style.Bottom = layer.Bottom;
        wardrobePage?.WardrobeInsets(insets, layer);
    }

    /// <summary>Looks for changes of which no event tells.</summary>
    void Watch()
    {
        source.Poll();
        if (QelHudSystem.Instance is { WorldReady: true }) QelSkinWear.PumpWire();
        if (!IsOpen) return;
        figure.Watch();
        heroPage.WatchWeapons();
    }

    void OnSourceChanged(InvChange what)
    {
        FollowTrade();
        if (IsBuilt)
        {
            if (what.HasFlag(InvChange.Equipment) && IsOpen) figure.Refresh();
            verbs.Follow();
        }
        PaintSoon();
    }

    /// <summary>Does what a tap on the element does.</summary>
    public void ProbeTap(Element cell)
    {
        if (SlotCell.Around(cell) is { } found) taps.Tap(found.Ref);
    }

    void Light()
    {
        QelHudFx.AttachSoftPool(Need("iv_halo"), static () => new(0, 0, 0, 0.7f), aspect: 1.2f);
        QelHudFx.AttachFrameSweep(Need("iv_frame"), static () => Colour.FromBytes(226, 186, 112, 150));
        QelHudFx.AttachLinearWash(Need("iv_lit"), static () => new(0, 0, 0, 0.35f), static () => new(0.1f, 0.07f, 0.05f, 0.4f));
        QelHudFx.AttachLinearWash(Need("iv_barlit"), static () => new(0, 0, 0, 0.22f), static () => new(0.46f, 0.12f, 0.14f, 0.32f));
        QelHudFx.AttachSoftPool(Need("iv_glow"), static () => new(0.42f, 0.28f, 0.12f, 0.32f), aspect: 1.2f, rings: 18);
    }
}
