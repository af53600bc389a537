using Selvane;

namespace Qel;

/// <summary>The one surface for cards, above every window and question. Without a host nothing is shown.</summary>
[StandsIn(Setups.Game | Setups.Canvas)]
public sealed partial class QelTooltip : ListeningComponent
{
    public const float SortingOrder = 34500;
    const float FaintestShown = 0.02f;

    Document document = null!;
    Element layer = null!;
    Label mini = null!;
    Card card = null!, compare = null!;
    Element? anchor, avoid;
    /// <summary>Of the window that shows what the card tells of: a list may have replaced the row meanwhile.</summary>
    Panel? home;
    /// <summary>Null when the card tells of something else.</summary>
    ItemCard? lastItem;
    bool pinned, clickOpened;
    int shownFrame = -1;

    public static QelTooltip? Instance { get => field.Live(); private set; }
    public static bool Ready => Instance is not null;
    public static bool Visible => Instance is { card.Displayed: true };

    /// <summary>Whether asking for another item's card would do nothing now.</summary>
    public static bool IsKeptByPress => Instance is { HoverBlocked: true };

    static bool PressInProgress =>
        Input.IsHeld(Key.Mouse0) || Input.WasPressed(Key.Mouse0) || Input.WasReleased(Key.Mouse0) || Input.Touches.Count > 0;

    /// <summary>A card that a press opened is neither replaced nor taken away by mere hovering.</summary>
    bool HoverBlocked => clickOpened && card.Displayed && !PressInProgress;

    protected override void OnCreated()
    {
        if (Instance is not null)
        {
            Log.Warning("[Qel Tooltip] duplicate host retired; first instance remains authoritative.", this);
            Enabled = false;
            return;
        }
        Instance = this;
        document = WindowPanel.Show(Object, "overlay/Qel_Tooltip", "Tooltip", SortingOrder);
        layer = document.Root!.Need("Qel_Tooltip");
        // A card that stays open while the screen changes its size would hang over the edge.
        layer.On<GeometryChange>(_ => layer.Schedule.AfterLayout(PreparePlacement));
        mini = layer.Need<Label>("mini");
        layer.Insert(0, card = new(HideNow));
        layer.Insert(1, compare = new(HideNow) { Classes = { "qel-tt__card--compact" } });
        mini.Displayed = false;
    }

    protected override void Listen(Wiring wiring)
    {
        if (Instance != this) return;
        wiring.Escape(SortingOrder, TakeEscape);
        wiring.AtEnd(HideNow);
        QelPetTooltipData.PeekArrived += OnPeekArrived;
        wiring.AtEnd(() => QelPetTooltipData.PeekArrived -= OnPeekArrived);
    }

    protected override void OnFrame()
    {
        if (Instance != this) return;
        KeepLayer();
        if (!card.Displayed) return;
        if (WasPressedOutside() || (clickOpened && avoid is not null && !IsSeen(avoid))) HideNow();
        else if (!Router.IsTyping && Input.WasPressed(Key.P)) pinned = !pinned;
    }

    protected override void OnDestroyed()
    {
        if (document is not null) Instance = null;
    }

    /// <summary>A document that was switched off and on has a blank tree.</summary>
    void KeepLayer()
    {
        if (document.Root is not { } root || layer.Parent == root) return;
        root.Clear();
        root.Add(layer);
    }

    void Present(Element? source, Element? avoidElement, bool hasVerbs = false)
    {
        anchor = source;
        avoid = avoidElement;
        home = (source ?? avoidElement)?.Panel;
        pinned = false;
        clickOpened = PressInProgress;
        shownFrame = Clock.Frame;
        card.Displayed = true;
        card.Sticky = compare.Sticky = hasVerbs || clickOpened;
        layer.Schedule.AfterLayout(PreparePlacement);
    }

    void HideNow()
    {
        pinned = clickOpened = false;
        card.Sticky = compare.Sticky = false;
        card.Displayed = compare.Displayed = mini.Displayed = false;
    }

    /// <summary>A card that only hovers goes with the key but leaves it to the window below, which the player meant.</summary>
    bool TakeEscape()
    {
        if (!card.Displayed) return false;
        var wasKept = pinned || card.Sticky;
        HideNow();
        return wasKept;
    }

    bool WasPressedOutside()
    {
        if (pinned || shownFrame == Clock.Frame || layer.Panel is not { } panel || NewPress() is not { } pixels) return false;
        var point = panel.FromScreen(pixels);
        return !card.PanelArea.Contains(point) && !(compare.Displayed && compare.PanelArea.Contains(point));
    }

    static Vector2? NewPress()
    {
        // The second of a quick pair of taps may count for nothing, as a click does; then it leaves the card alone, too.
        if (Input.Touches is [var touch, ..]) return touch.Phase == TouchPhase.Began && Input.WasPressed(Key.Mouse0) ? touch.Position : null;
        return Input.WasPressed(Key.Mouse0) || Input.WasPressed(Key.Mouse1) ? Input.Pointer : null;
    }

    static bool IsSeen(Element element) => element.IsShown
        && element.SelfAndAncestors.All(one => one.Resolved is { Visibility: Visibility.Visible, Opacity: >= FaintestShown });
}
