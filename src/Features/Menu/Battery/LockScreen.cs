using Selvane;

namespace Qel;

/// <summary>The black card that covers the screen while the client sleeps. It is no window: neither Escape nor a hotkey gets past it.</summary>
public sealed class LockScreen : ListeningComponent
{
    const string Suppressor = "afk";
    /// <summary>Above the death veil and the notices, which wait behind it; only the loading screen is higher.</summary>
    const float Order = 34900;
    const float FadeInMs = 16, AsleepAfterMs = 620, AwakeAfterMs = 70, GoneAfterMs = 640;
    const float ReadoutMs = 1000, BreatheMs = 4000, GlowMs = 100;

    /// <summary>The second ends whenever the card begins to come or to go, so that no late step of the one spoils the other.</summary>
    readonly Wiring built = new(), phase = new();
    Element root = null!, ground = null!, stage = null!, flash = null!;
    LockSword sword = null!;
    bool lockOn;

    public static LockScreen? Instance { get => field.Live(); private set; }
    public static bool IsUp => Instance is { lockOn: true };

    QelAfkLock Afk => Get<QelAfkLock>()!;

    /// <summary>The card first, and the client once the world is out of sight.</summary>
    public void Sleep()
    {
        if (lockOn || !GameWindow.IsWorldReady) return;
        Raise();
        phase.Once(root, () => ground.Classes.Add("lock__ground--in"), FadeInMs);
        phase.Once(root, () =>
        {
            Afk.Sleep();
            stage.Classes.Add("lock__stage--in");
        }, AsleepAfterMs);
    }

    public void Wake()
    {
        if (!lockOn) return;
        LetGo();
        Afk.HoldRendering(true);
        flash.Classes.Add("lock__flash--on");
        phase.Once(root, () =>
        {
            Afk.Wake();
            ground.Displayed = false;
            flash.Classes.Remove("lock__flash--on");
        }, AwakeAfterMs);
        phase.Once(root, Hide, GoneAfterMs);
    }

    protected override void OnCreated() => Instance ??= this;

    protected override void Listen(Wiring wiring)
    {
        var afk = Afk;
        afk.AsleepChanged += OnAsleepChanged;
        // The loading screen is not to lie under the card, nor to be drawn by fits.
        wiring.Event(EVENTS.LOADING_SCENE_START, () =>
        {
            afk.Wake();
            Drop();
        });
        wiring.AtEnd(() =>
        {
            afk.AsleepChanged -= OnAsleepChanged;
            QelHudSystem.Instance?.SetSuppressor(Suppressor, false);
            Drop();
            built.Dispose();
        });
    }

    void OnAsleepChanged(bool asleep)
    {
        QelHudSystem.Instance?.SetSuppressor(Suppressor, asleep);
        if (!asleep) Drop();
        else if (!lockOn) ShowLockNow();
    }

    void ShowLockNow()
    {
        Raise();
        ground.Classes.Add("lock__ground--in");
        stage.Classes.Add("lock__stage--in");
    }

    void Raise()
    {
        // The button for it is in the menu. Other windows wait below.
        QelMainMenu.Close();
        if (Get<Document>() is null) Build();
        phase.Dispose();
        Hide();
        lockOn = true;
        Router.KeysLocked = true;
        root.Displayed = true;
        root.IsInert = false;

        var readouts = new LockReadouts(root, Afk);
        readouts.Paint();
        phase.Every(root, ReadoutMs, readouts.Paint, ReadoutMs);
        phase.Every(root, BreatheMs, () => root.Classes.Set("lock--breathe", !CalmMotion.IsOn && !root.Classes.Has("lock--breathe")), BreatheMs);
        phase.Every(root, GlowMs, sword.Breathe);
    }

    /// <summary>Takes the lock screen away without flash or fade.</summary>
    void Drop()
    {
        if (!lockOn) return;
        LetGo();
        Hide();
    }

    void LetGo()
    {
        phase.Dispose();
        lockOn = false;
        Router.KeysLocked = false;
        root.IsInert = true;
    }

    void Hide()
    {
        root.Displayed = false;
        ground.Displayed = true;
        root.Classes.Remove("lock--breathe");
        ground.Classes.Remove("lock__ground--in");
        stage.Classes.Remove("lock__stage--in");
        flash.Classes.Remove("lock__flash--on");
        sword.Sheathe();
    }

    void Build()
    {
        var page = WindowPanel.Show(Object, "menu/lock", "Lock", Order).Root!;
        page.IgnoresPointer = true;
        root = page.Need("lock_root");
        ground = page.Need("lock_ground");
        stage = page.Need("lock_stage");
        flash = page.Need("lock_flash");
        sword = new(root, built, Afk, Wake);
        QelHudFx.AttachLinearWash(root.Need("lock_wash"), static () => new(0.15f, 0.055f, 0.025f, 0.7f),
            static () => new(0.015f, 0.012f, 0.018f, 1));
        QelHudFx.AttachSignalArcs(root.Need("lock_sig"), LockReadouts.LockBars, static () => new(0.96f, 0.91f, 0.82f, 0.72f));
        built.Tap(root.Need<Button>("lock_release"), Wake);
    }
}
