using Selvane;

namespace Qel;

// The window's elements. A layout says by three classes what the base looks after:
// "win" comes in and goes out, "win__close" closes, and "win-screen" keeps clear of the screen's edges.
// The cross of a part within, which the window wires itself, looks the same by "win__x".
public abstract partial class GameWindow
{
    /// <summary>The least room between a window and the edge of the screen.</summary>
    const float Margin = 60;

    const float HeldRetryMs = 50;

    Document? document;
    ScheduledJob? painting;

    public bool IsBuilt => document is not null;

    /// <summary>The top of its layout, from <see cref="Build"/> on.</summary>
    public Element Root => document?.Root ?? throw new InvalidOperationException($"{Tag} has no elements before its first opening.");

    /// <summary>Open, and not hidden with the whole UI.</summary>
    public bool IsShown => IsOpen && Root.Displayed;

    /// <summary>The element that comes in and goes out; at first the one of the class "win".</summary>
    protected Element? Card { get; set; }

    /// <summary>Where <see cref="Say"/> speaks; the kit's toast at the foot of the window unless <see cref="Build"/> names another.</summary>
    protected Toast Toast
    {
        get => toast ?? (Toast = Toast.AddTo(Card ?? Root));
        set
        {
            toast = value;
            toast.Window = this;
        }
    }
    Toast? toast;

    /// <summary>Takes the place of the device's safe area, in pixels from the bottom left: to try a notch on a desktop.</summary>
    public static Rect? SafeAreaOverride { get; set; }

    public Element Need(string name) => Need<Element>(name);

    /// <summary>An element of its layout. A missing one is named in the log, and a loose one takes its place.</summary>
    public virtual T Need<T>(string name) where T : Element, new() => Root.Need<T>(name);

    /// <summary>Shows a text of the game's own, which is translated and read as markup.</summary>
    protected void Set(string label, string text) => Need<Label>(label).Text = text;

    /// <summary>The same for a text with a name from the server in it, which must not be read as markup.</summary>
    protected void SetPlain(string label, string text) => Need<Label>(label).Plain = QelLocalize.T(text);

    /// <summary>Shows letter for letter what another player is called or has written.</summary>
    protected void SetVerbatim(string label, string text) => Need<Label>(label).Plain = text;

    /// <summary>Paints once in this frame, however often it is asked; nothing while the window is closed.</summary>
    public void PaintSoon()
    {
        if (!IsOpen || painting is { IsRunning: true }) return;
        if (painting is null) painting = Root.Schedule.Once(PaintNow);
        else painting.Restart();
    }

    void PaintNow()
    {
        painting?.Pause();
        if (IsOpen) Paint();
    }

    /// <summary>
    /// Puts a paint that makes elements anew off while the player holds one of them: a click needs its press and its release on the same.
    /// </summary>
    public void PaintWhenFree(Action paint)
    {
        if (!IsOpen) return;
        if (Root.IsPressed) Root.Schedule.Once(() => PaintWhenFree(paint), HeldRetryMs);
        else paint();
    }

    /// <summary>
    /// Shows a line for a while; nothing while the window is closed. What others have written goes through <see cref="RichText.Escape"/>.
    /// </summary>
    public virtual void Say(string line)
    {
        if (IsOpen) Toast.Show(line);
    }

    /// <summary>The sound and the movement of an opening.</summary>
    protected virtual void PlayEntrance()
    {
        QelUIAudio.Open();
        Card?.PlayIn("win-in", 24, 460);
    }

    /// <summary>Places the window on the screen: at each opening, and whenever the screen or its safe area changes.</summary>
    protected virtual void Dock()
    {
        if (Root.FindByClass("win-screen") is { } screen) PadToSafeArea(screen, Margin, Margin, Margin);
    }

    /// <summary>How far notches and bars reach in from each edge of the screen, in layout units.</summary>
    protected Sides<float> SafeInsets => Root.Panel!.InsetsOf(SafeAreaOverride ?? Screen.SafeArea);

    /// <summary>Pads an element by the insets and a margin. Both sides take the larger inset, so that what is centred stays so.</summary>
    protected void PadToSafeArea(Element element, float side = 40, float top = 20, float bottom = 26)
    {
        var insets = SafeInsets;
        element.Style.PaddingLeft = element.Style.PaddingRight = MathF.Max(insets.Left, insets.Right) + side;
        element.Style.PaddingTop = insets.Top + top;
        element.Style.PaddingBottom = insets.Bottom + bottom;
    }

    internal void BuildOnce()
    {
        if (IsBuilt) return;
        document = WindowPanel.Show(Object, LayoutName, Title, SortingOrder);
        Root.Displayed = false;
        Root.Meaning = this;
        Card = Root.FindByClass("win");
        try
        {
            foreach (var button in Root.FindAll<Button>("win__close")) built.Tap(button, Dismiss);
            Build(built);
        }
        catch
        {
            // Half a window is of no use; the next opening tries again.
            DropTree();
            throw;
        }
    }

    void DropTree()
    {
        built.Dispose();
        QelWindowGround.ReleaseUnder(document?.Root);
        // Not at once: the object may be walking through its components.
        document?.Enabled = false;
        document?.Destroy();
        document = null;
        painting = null;
        toast = null;
        Card = null;
        QuestionCard = null;
    }

    void Appear(Wiring wiring)
    {
        Card?.EndExit();
        Root.IsInert = false;
        FollowHud();
        if (QelHudSystem.Instance is { } hud)
        {
            hud.DisplayChanged += FollowHud;
            wiring.AtEnd(() => hud.DisplayChanged -= FollowHud);
        }
        Dock();
        Screen.Hasten();
        // Turning a device moves its notch without another size.
        wiring.Every(Root, 500, Dock, firstAfterMs: 500);
        wiring.On<GeometryChange>(Root, _ => Dock());
        // Labels translate the game's own words by themselves, but not a line that has a name in it.
        wiring.Event(EVENTS.UPDATE_LANGUAGE, PaintSoon);
        PlayEntrance();
    }

    /// <summary>
    /// Whether the window may be seen. Its own suppressor hides the HUD, so an open one asks only whether that could be seen.
    /// </summary>
    protected virtual bool MayShow => (HasMockSource || QelHudSystem.Instance is null or { WorldReady: true, visible: true })
        && !InFront.Any(static window => window is { IsOpen: true, ShowsWorldAlone: true });

    void FollowHud() => Root.Displayed = MayShow;

    void Disappear()
    {
        painting?.Pause();
        toast?.Hide();
        // The whole object may be going, and have taken the tree along.
        if (document?.Root is not { } root) return;
        QelTooltip.LeaveWith(root.Panel);
        if (root.Holds(KeyboardFocus.Element)) KeyboardFocus.Element!.Blur();
        root.IsInert = true;
        if (Card is { } card && !CalmMotion.IsOn) card.PlayOut("win-out", Hide);
        else Hide();

        void Hide()
        {
            root.Displayed = false;
            QelWindowGround.ReleaseUnder(root);
        }
    }
}
