using Qel;

namespace Selvane;

/// <summary>
/// The framework's card for an item, an ability or a recipe, with two more beside it. It stays where it opened, so that its buttons can be reached.
/// </summary>
public sealed partial class UISelvaneTooltip : ListeningComponent
{
    public Document? uiDocument;
    public Layout? attributeRowTemplate, resourceRowTemplate, socketRowTemplate, titleRowTemplate, separatorRowTemplate;

    Element? root, tooltipContainer;
    TooltipPanel main = null!, first = null!, second = null!;
    bool showing, showing1, showing2;

    public static UISelvaneTooltip? Instance { get => field.Live(); private set; }

    public bool IsVisible => showing;

    /// <summary>Builds the rows that were queued and fades in beside the pointer, wherever the target is.</summary>
    public void Show(Element? targetElement)
    {
        describeAnew = null;
        openedAt = Input.Pointer;
        shownAt = Clock.UnscaledTime;
        target = targetElement;
        tooltipContainer?.Style.Opacity = 0.01f;
        main.Build();
        main.Card?.Find<ScrollView>()?.Offset = default;
        showing = true;
        UITools.ShowElement(tooltipContainer);
        uiDocument?.Order = DocumentUi.Tooltip;
        // A card as large as the last one brings no new layout that would place it.
        PlaceBeside(openedAt);
    }

    public void ShowAdditionalTooltip()
    {
        TurnOffAll();
        if (first.Card is not { } card)
        {
            Log.Error("Additional tooltip container not found in the UI Document");
            return;
        }
        card.Style.Opacity = 1;
        showing1 = true;
        UITools.ShowElement(card);
        first.Build();
    }

    public void ShowAdditionalTooltip2()
    {
        if (root?.Find("additionalTooltipContainer2") is not { } container)
        {
            Log.Error("Second tooltip container not found in the UI Document");
            return;
        }
        showing2 = true;
        UITools.ShowElement(container);
        second.Build();
    }

    public void Hide() => showing = showing1 = showing2 = false;

    /// <summary>A press on the card closes it, unless it is meant for one of its controls.</summary>
    public void Close(PointerDown evt)
    {
        var isOnControl = sections.Values.Any(section => section?.Holds(evt.Target) == true)
            || tooltipContainer!.FindAll<Scroller>().Exists(scroller => scroller.Holds(evt.Target));
        if (!isOnControl) Hide();
    }

    protected override void Listen(Wiring wiring)
    {
        if (Instance is not null && Instance != this)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        if (uiDocument is null) Log.Error("Document is not assigned to UISelvaneTooltip");
        uiDocument?.Enabled = true;
        FindPanels();
        WireActions(wiring);
        wiring.Events([EVENTS.INVENTORY_UPDATE, EVENTS.EQUIPPED_UPDATE], Redraw);
        wiring.Escape(DocumentUi.Tooltip, PutAwayChosen);
        if (tooltipContainer is null) return;
        wiring.On<PointerDown>(tooltipContainer, Close);
        // Also when the window gets another size meanwhile.
        foreach (var element in new[] { tooltipContainer, root! }) wiring.On<GeometryChange>(element, _ => PlaceBeside(openedAt));
    }

    /// <summary>A card that a click has opened closes before its window does; one under the pointer is no layer of its own.</summary>
    bool PutAwayChosen()
    {
        if (!showing || uISelvaneActivatable is null) return false;
        Hide();
        return true;
    }

    protected override void OnFrame()
    {
        FollowTheItem();
        Fade(tooltipContainer, showing);
        Fade(first.Card, showing1);
        Fade(second.Card, showing2);
    }

    void FindPanels()
    {
        const string NoRows = "Attributes container not found in the UI Document";
        root = uiDocument?.Root;
        tooltipContainer = root?.Find("tooltipContainer");
        main = new(this, root?.Find("MainTooltip"), NoRows);
        first = new(this, root?.Find("AdditionalTooltip"), NoRows);
        second = new(this, root?.Find("AdditionalTooltip2"), "Attributes container 2 not found in the UI Document");
        PutAway(tooltipContainer, first.Card, second.Card);
    }

    static void PutAway(params Element?[] elements)
    {
        foreach (var element in elements) element?.Style.Opacity = 0;
        UITools.HideElements(elements);
    }

    void Fade(Element? element, bool isWanted)
    {
        if (element is null) return;
        // What lies below a card on its way out can be clicked at once, and its own slot for the second half of a double click.
        element.IsInert = !isWanted || LeavesThePointer;
        var opacity = UITools.OpacityOf(element);
        if (isWanted && opacity < 1) UITools.FadeInElement(element);
        else if (!isWanted && opacity > 0) UITools.FadeOutElement(element);
    }

    [StandsIn(Setups.All)]
    static void Build(SceneObject owner)
    {
        var document = DocumentUi.Show(owner, "framework/tooltip", DocumentUi.Tooltip);
        owner.Add<UISelvaneTooltip>(tooltip =>
        {
            tooltip.uiDocument = document;
            tooltip.attributeRowTemplate = Layout.Need("framework/tooltip-values");
            tooltip.resourceRowTemplate = Layout.Need("framework/tooltip-resources");
            tooltip.socketRowTemplate = Layout.Need("framework/tooltip-sockets");
            tooltip.titleRowTemplate = Layout.Need("framework/tooltip-title");
            tooltip.separatorRowTemplate = Layout.Need("framework/tooltip-rule");
        });
    }
}
