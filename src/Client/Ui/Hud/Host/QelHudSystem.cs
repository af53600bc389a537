using Selvane;

namespace Qel;

/// <summary>The host of the HUD. It knows when the world is ready to be played, and whether the HUD is to be seen.</summary>
public sealed partial class QelHudSystem : ListeningComponent
{
    /// <summary>Above the pieces that its pickers must cover, and below the chat, whose taps the stick would swallow.</summary>
    const float PanelOrder = 31750;
    const float ProbeEvery = 0.5f;
    /// <summary>Seconds after which a player counts as arrived in a scene that no loader announces.</summary>
    const float DirectSceneWait = 3;

    readonly HashSet<string> suppressors = [];
    bool loadEnded;
    double probeAt, playerSince = -1;

    public Key toggleKey = Key.F8;

    public static QelHudSystem? Instance { get => field.Live(); private set; }

    /// <summary>The player's own switch for the whole UI.</summary>
    public bool visible { get; private set; } = true;

    /// <summary>
    /// The element that holds all pieces of the HUD: that of the HUD which the player has chosen. Null while the host is switched off.
    /// </summary>
    public Element? Root => useW7Hud ? OwnRoot : older?.Hud;

    /// <summary>Also while the older HUD stands in its place, since keys reach the skills through it.</summary>
    internal Element? OwnRoot { get; private set; }

    public bool WorldReady { get; private set; }
    public bool IsDisplayed => WorldReady && visible && suppressors.Count == 0;

    /// <summary>One of the things that <see cref="IsDisplayed"/> is made of has changed.</summary>
    public event Action? DisplayChanged;

    /// <summary>Hides the HUD under a name, or takes that name back. Names are not counted: one taking back is enough.</summary>
    public void SetSuppressor(string name, bool on)
    {
        if (on ? suppressors.Add(name) : suppressors.Remove(name)) ApplyDisplay();
    }

    /// <summary>Something lies over it, such as a window that fills the screen.</summary>
    public bool IsSuppressed => suppressors.Count > 0;

    public bool IsSuppressedBy(string name) => suppressors.Contains(name);

    public bool SuppressedOnlyBy(string name) => suppressors.Count == 1 && suppressors.Contains(name);

    public void SetVisible(bool on)
    {
        visible = on;
        ApplyDisplay();
    }

    public void ToggleVisible() => SetVisible(!visible);

    public static void ToggleAdminPanel()
    {
        if (Door<IAdminDoor>.Window is { } console) console.Toggle();
        else Log.Warning("[QEL HUD] ADMINPANEL not found under OfficialWindow.");
    }

    public static void HideLegacyAdminPanel() => Door<IAdminPanelDoor>.Window?.Hide();

    [StandsIn(Setups.Game, Made.InEachScene)]
    static void Furnish(SceneObject owner)
    {
        WindowPanel.Show(owner, "hud/hud", "HUD", PanelOrder);
        owner.Add<QelHudSystem>();
        owner.Add<QelHudController>();
    }

    protected override void OnCreated()
    {
        if (Instance is null)
        {
            Instance = this;
            return;
        }
        Log.Warning("[QEL HUD] duplicate host retired; first instance remains authoritative.", this);
        if (Get<Document>() is { } document) document.Enabled = false;
        Enabled = false;
    }

    protected override void Listen(Wiring wiring)
    {
        Build();
        wiring.AtEnd(() => OwnRoot = null);
        // It is made when the player has come, which may be after the news that the scene is there.
        loadEnded = SelvaneClient.Instance is { WorldManager.SceneInLoading: false };
        ApplyWorldGate();
        wiring.Event(EVENTS.LOADING_SCENE_END, () => (loadEnded, probeAt) = (true, 0));
        wiring.Event(EVENTS.LOADING_SCENE_START, () =>
        {
            loadEnded = false;
            probeAt = 0;
            playerSince = -1;
            SetWorldReady(false);
        });
    }

    protected override void OnFrame()
    {
        if (toggleKey != Key.None && Input.WasPressed(toggleKey)) ToggleVisible();
        if (legacyToggleKey != Key.None && Input.WasPressed(legacyToggleKey)) SetLegacyDisabled(!useW7Hud);
        if (Clock.UnscaledTime < probeAt) return;
        probeAt = Clock.UnscaledTime + ProbeEvery;
        ApplyWorldGate();
    }

    /// <summary>Where an older inventory stands as well, both have heard the same key.</summary>
    protected override void OnLateFrame()
    {
        if (!QelInventoryWindow.ConsumeLegacySuppressRequest()) return;
        foreach (var window in Scenes.FindComponents<CanvasWindowBase>())
            if (window is IInventoryDoor) window.Hide();
    }

    void Build()
    {
        if (Get<Document>()?.Root is not { } page) return;
        page.IgnoresPointer = true;
        OwnRoot = page.Find("Screen") ?? page.Children.FirstOrDefault();
        if (OwnRoot is null) Log.Error("[QEL HUD] the W7 tree has no 'Screen' root. Was the layout of the bar given in its place?", this);
        SetLegacyDisabled(useW7Hud);
    }

    void ApplyDisplay()
    {
        OwnRoot?.Displayed = IsDisplayed && useW7Hud;
        older?.Shown = IsDisplayed && !useW7Hud;
        OwnRoot?.Classes.Set("qel-hud--hidden", !visible);
        DisplayChanged?.Invoke();
    }

    void ApplyWorldGate()
    {
        var hasPlayer = QelSafeClient.HasPlayer;
        if (!hasPlayer) playerSince = -1;
        else if (playerSince < 0) playerSince = Clock.UnscaledTime;
        SetWorldReady(hasPlayer && !SceneCover.IsClosed && (loadEnded || Clock.UnscaledTime - playerSince > DirectSceneWait));
    }

    void SetWorldReady(bool ready)
    {
        if (ready == WorldReady) return;
        if (ready) Log.Info($"[QEL HUD] world ready (loader hidden; {(loadEnded ? "LOADING_SCENE_END" : "direct-scene fallback")}) — HUD shown.");
        WorldReady = ready;
        ApplyDisplay();
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => useW7Hud = true;
}
