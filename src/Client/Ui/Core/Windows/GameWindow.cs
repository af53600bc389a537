using Selvane;

namespace Qel;

/// <summary>
/// The base of every standalone window. A window overrides <see cref="Listen"/>, <see cref="Build"/>, <see cref="Opened"/> and <see cref="Paint"/>;
/// until its first opening it has no elements and no panel, and while it is closed it costs a frame nothing. Derive from <see cref="GameWindow{T}"/>.
/// </summary>
public abstract partial class GameWindow : ListeningComponent, IDoor
{
    // Those that are enabled, open or not; and of them the open ones, from the farthest to the nearest.
    static readonly List<GameWindow> all = [], pile = [];

    readonly Wiring built = new(), opened = new();

    private protected GameWindow(string layout, float order, string? suppressor, string? hold, Key key, string? binding)
    {
        LayoutName = layout;
        SortingOrder = order;
        Suppressor = suppressor;
        UiWindow = hold;
        Hotkey = key;
        Binding = binding;
    }

    public static IReadOnlyList<GameWindow> All => all;
    public static bool AnyOpen => all.Exists(static window => window.IsOpen);

    /// <summary>The open ones, the nearest first.</summary>
    public static IEnumerable<GameWindow> FromTheFront => Enumerable.Reverse(pile);

    public string LayoutName { get; }

    /// <summary>Where it lies among the game's panels when no other window is open.</summary>
    public float SortingOrder { get; }

    /// <summary>The name under which it hides the HUD while it is open; null leaves the HUD.</summary>
    public virtual string? Suppressor { get; }
    /// <summary>The name under which it keeps the pointer from the world while it is open; null keeps only what falls on the window.</summary>
    public string? UiWindow { get; }

    /// <summary>Names its panel and its lines in the log: "Mail" for <c>QelMailWindow</c>.</summary>
    protected virtual string Title => GetType().Name.Replace("Qel", "").Replace("Window", "");
    protected virtual string Tag => $"[QEL {Title}]";
    protected virtual string DuplicateWarning =>
        $"{Tag} duplicate {Title.ToLowerInvariant()} window retired; the first window remains authoritative.";

    public bool IsOpen { get; private set; }

    /// <summary>True while a replacement source feeds the window: then it needs neither world nor HUD.</summary>
    protected virtual bool HasMockSource => false;

    /// <summary>The gate on the way in. Who asks too early is not remembered.</summary>
    protected virtual bool MayOpen => HasMockSource || IsWorldReady;

    /// <summary>
    /// Whether there is a world to open windows over: the HUD's host says so, and in the older set-ups, which have none, a player in plain sight.
    /// </summary>
    public static bool IsWorldReady =>
        QelHudSystem.Instance?.WorldReady ?? (Setup.Current != Setups.Game && QelSafeClient.HasPlayer && !SceneCover.IsClosed);

    /// <summary>Replies and events that it hears also while it is closed, when it may have no elements yet.</summary>
    protected override void Listen(Wiring wiring) { }

    /// <summary>Finds its elements and wires them, once, at the first opening.</summary>
    protected abstract void Build(Wiring wiring);

    /// <summary>
    /// Each opening, before the first paint: reset what the last visit left, ask for fresh data. Timers wired here end with the closing.
    /// </summary>
    protected virtual void Opened(Wiring wiring) { }

    /// <summary>Shows the present state. Called only while it is open.</summary>
    protected abstract void Paint();

    /// <summary>
    /// It has been closed, by whatever road, and puts away what it showed and borrowed. What ends, sends or forgets something that the
    /// player has begun belongs into <see cref="Dismiss"/>.
    /// </summary>
    protected virtual void Closed() { }

    /// <summary>In front of all others, which stay as they are.</summary>
    public void Open() => SetOpen(true);

    /// <summary>Puts the window away. Only <see cref="Dismiss"/> says that the player is done with it.</summary>
    public void Close() => SetOpen(false);

    /// <summary>The window's own key or button: brings it, also from behind another, or leaves it as its cross does.</summary>
    public void Toggle()
    {
        if (IsOpen && !IsCovered) Dismiss();
        else Open();
    }

    public void SetOpen(bool on)
    {
        if (!on)
        {
            Shut();
        }
        else if (IsOpen)
        {
            ComeToFront();
            PaintSoon();
        }
        else if (all.Contains(this) && MayOpen)
        {
            Raise();
        }
    }

    void IDoor.TravelOn()
    {
        Dismiss();
        Close();
    }

    /// <summary>Closes every window. One that fails at it keeps no other open, nor any alive for the next character.</summary>
    public static void CloseAll()
    {
        foreach (var window in FromTheFront.ToArray())
        {
            try
            {
                window.Close();
            }
            catch (Exception failure)
            {
                Log.Error($"{window.Tag} failed to close", failure);
            }
        }
    }

    void Raise()
    {
        BuildOnce();
        IsOpen = true;
        // All that ends with the closing is wired first: whatever fails in the window's own steps, it can be closed.
        opened.AtEnd(LeavePile);
        ComeToFront();
        Hold(opened);
        Appear(opened);
        Opened(opened);
        MessageDispatcher.Instance.HoldPicture();

        // It may have found nothing to show, and have wired more after closing.
        if (IsOpen) PaintNow();
        else opened.Dispose();
    }

    void Shut()
    {
        if (!IsOpen) return;
        IsOpen = false;
        cameFrom = null;
        // Whoever has closed it once more is not led back to it.
        foreach (var other in pile) other.cameFrom = other.cameFrom?.Without(this);
        Question.WithdrawAll(this);
        opened.Dispose();
        Disappear();
        Closed();
    }

    void Hold(Wiring wiring)
    {
        if (Suppressor is { } suppressor && QelHudSystem.Instance is { } hud)
        {
            hud.SetSuppressor(suppressor, true);
            wiring.AtEnd(() => hud.SetSuppressor(suppressor, false));
        }
        if (UiWindow is not { } name) return;
        SelvaneUiSystem.AddMouseOverWindow(name);
        wiring.AtEnd(() => SelvaneUiSystem.RemoveMouseOverWindow(name));
    }

    /// <summary>False for a second window of the same class.</summary>
    private protected abstract bool BecomeInstance();

    protected sealed override void OnEnabled()
    {
        if (!BecomeInstance())
        {
            Log.Warning(DuplicateWarning, this);
            Enabled = false;
            return;
        }
        all.Add(this);
        base.OnEnabled();
    }

    protected sealed override void OnDisabled()
    {
        try
        {
            Close();
        }
        finally
        {
            all.Remove(this);
            base.OnDisabled();
            DropTree();
        }
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        all.Clear();
        pile.Clear();
        SafeAreaOverride = null;
    }
}
