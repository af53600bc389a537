using Selvane;

namespace Qel;

/// <summary>The emotes: as a list beside the HUD's button after a tap on it, and as a ring while it is held.</summary>
public sealed partial class QelEmoteWindow : ListeningComponent
{
    /// <summary>After so many seconds a press on the HUD's button opens the ring.</summary>
    public const float HoldFor = 0.22f;
    const float SortingOrder = 33550;
    /// <summary>Mounts, casts and lockouts end without a word, so what shows is painted again this often.</summary>
    const float PaintEvery = 0.2f;

    readonly EmotePerformer performer = new();
    Element page = null!, screen = null!, window = null!;
    EmoteRing ring = null!;
    bool open;
    double paintAt;

    public static QelEmoteWindow? Instance { get => field.Live(); private set; }
    public static bool IsOpen => Instance is { open: true };
    /// <summary>Null while it is closed.</summary>
    internal static Element? List => Instance is { open: true, window: var list } ? list : null;

    bool Shows => open || ring.IsOn;

    public static void Open() => Instance?.SetOpen(true);
    public static void Close() => Instance?.SetOpen(false);
    public static void Toggle() => Instance?.SetOpen(!IsOpen);

    /// <param name="anchorWorld">The button to stand beside, in the panel.</param>
    public static void Toggle(Rect anchorWorld)
    {
        SetDockAnchor(anchorWorld);
        Toggle();
    }

    public static void ToggleSit() => Instance?.Fire(Instance.performer.Sitting ? QelEmote.Stand : QelEmote.Sit);

    /// <param name="panelPos">The middle of the held button.</param>
    public static void OpenRing(Vector2 panelPos) => Instance?.Change(() => Instance.ring.Open(panelPos, Instance.page.Box));

    public static void FeedRingPointer(Vector2 worldPos) => Instance?.Change(() => Instance.ring.Point(worldPos));

    public static void CloseRing(bool commit) => Instance?.Change(() =>
    {
        if (Instance.ring.Close() is { } chosen && commit) Instance.performer.Fire(chosen);
    });

    [StandsIn(Setups.Game, Made.InEachScene)]
    static void Furnish(SceneObject owner)
    {
        WindowPanel.Show(owner, "chat/emotes", "Emote", SortingOrder);
        owner.Add<QelEmoteWindow>();
    }

    protected override void OnCreated()
    {
        if (Instance is null)
        {
            Instance = this;
            return;
        }
        Log.Warning("[Qel Emote] duplicate host retired; the first panel remains authoritative.", this);
        Get<Document>()!.Enabled = Enabled = false;
    }

    protected override void Listen(Wiring wiring)
    {
        Build(wiring);
        wiring.Event("CASTING_STARTED", cast => performer.OnCastingEvent(started: true, cast.eventArgs));
        wiring.Event("CASTING_CANCELLED", cast => performer.OnCastingEvent(started: false, cast.eventArgs));
        wiring.Escape(SortingOrder, TakeEscape);
        wiring.AtEnd(performer.Release);
        wiring.AtEnd(() => screen.Displayed = false);
    }

    protected override void OnFrame()
    {
        performer.Tick();
        screen.Displayed = QelHudSystem.Instance is { IsDisplayed: true };
        if (!Shows) return;
        if (!screen.Displayed)
        {
            ring.Close();
            SetOpen(false);
        }
        else if (Clock.UnscaledTime >= paintAt)
        {
            Paint();
        }
    }

    /// <summary>Opens or closes the ring, which belongs to the HUD: behind a window it would only take the next Escape.</summary>
    void SetOpen(bool on)
    {
        open = on && QelHudSystem.Instance is not { IsSuppressed: true };
        Paint();
        if (open) window.PlayIn("win-in", 24);
    }

    bool TakeEscape()
    {
        if (!open) return false;
        SetOpen(false);
        return true;
    }

    void Fire(QelEmote emote) => Change(() => performer.Fire(emote));

    void Change(Action change)
    {
        change();
        Paint();
    }
}
