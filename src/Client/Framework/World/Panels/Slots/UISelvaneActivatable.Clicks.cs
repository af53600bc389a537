using Qel;

namespace Selvane;

// A click opens an item's card, whose buttons say what can be done with it. A double click does the first of that.
public sealed partial class UISelvaneActivatable
{
    const string ItemDeselect = "ITEM_DESELECT";
    const int RightButton = 1;
    /// <summary>Clicks that follow each other more closely are one; in seconds.</summary>
    const float SameClick = 0.05f;
    const float LookMs = 100;

    double lastClick = double.NegativeInfinity;
    /// <summary>What the last click was on, whether it opened the card or closed it. Null after a double click.</summary>
    SelvaneInventoryItem? clicked;
    bool isSelected;
    /// <summary>The card can be closed in many ways, and its slot is marked no longer than that.</summary>
    ScheduledJob? watch;

    public void ShowTooltip(Element? target) => (ActivatableObject as SelvaneInventoryItem)?.ShowUITooltip(target);

    public void Divide(int count)
    {
        if (Link is null && ActivatableObject is SelvaneInventoryItem stack && count < stack.count) Inventory.Instance!.SplitStack(stack, count);
    }

    /// <summary>The card's button: it uses what lies here, or with Shift writes a link to it.</summary>
    public void OnClick()
    {
        beingDragged = false;
        if (Input.Modifiers.HasFlag(Modifiers.Shift))
        {
            if (Door<IChatFieldDoor>.Window?.uiChatTextField is { } field) field.Value = ChatLink() + field.Value;
            return;
        }
        if (Link is not null) return;
        if (DragDropManager.CurrentlyDraggedObject is null && SelvaneCursor.Instance is not { CanvasIconBeingDragged: true }) Source?.Activate();
        UISelvaneTooltip.Instance?.Hide();
    }

    void WireClicks()
    {
        var clicks = new ClickManipulator(_ => OnPointerClick());
        clicks.Filters.AddRange(new(Modifiers: Modifiers.Shift), new(RightButton), new(RightButton, Modifiers.Alt));
        clicks.target = m_Root;
        wiring.Event(ItemDeselect, () =>
        {
            if (UISelvaneTooltip.Instance?.uISelvaneActivatable != this) Deselect();
        });
    }

    void OnPointerClick()
    {
        if (Clock.UnscaledTime - lastClick < SameClick) return;
        var isDouble = Input.FollowsWithin(CanvasSelvaneActivatable.DOUBLE_CLICK_THRESHOLD, lastClick) && item?.IsSameAs(clicked) is true;
        lastClick = Clock.UnscaledTime;
        clicked = isDouble ? null : item;

        // A copy in another window has no card to open: a click gives it back.
        var tooltip = Source is { SlotBehaviour: DraggableBehaviour.Temporary } ? null : UISelvaneTooltip.Instance;
        if (item is null || tooltip is null) Source?.Activate();
        else if (isDouble || Link is not null && Input.Modifiers.HasFlag(Modifiers.Shift)) OnClick();
        if (item is null || tooltip is null || isSelected || isDouble)
        {
            PutCardAway();
            return;
        }
        ShowTooltip(m_Root);
        Select();
        tooltip.uISelvaneActivatable = this;
        tooltip.ActivatePanel(state, item);
    }

    void PutCardAway()
    {
        UISelvaneTooltip.Instance?.Hide();
        Deselect();
    }

    void Select()
    {
        SelvaneEventSystem.DispatchEvent(ItemDeselect);
        m_selected.Displayed = isSelected = true;
        watch = m_Root.Schedule.Every(LookMs, () =>
        {
            if (UISelvaneTooltip.Instance is { IsVisible: false }) Deselect();
        });
    }

    void Deselect()
    {
        m_selected.Displayed = isSelected = false;
        watch?.Pause();
    }

    string ChatLink() => ActivatableObject switch
    {
        SelvaneAbility ability => LinkTo($"ability#{ability.id}", Colour.White, "Ability/", ability.name),
        SelvaneInventoryItem thing =>
            LinkTo($"item#{thing.templateId}", SelvaneSettings.Instance?.ItemQualityColor(thing.quality) ?? Colour.White, "Items/", thing.name),
        _ => "",
    };

    static string LinkTo(string id, Colour colour, string terms, string name)
    {
        var term = Translations.Say(terms + name);
        return $"<link={id}><{ColorTypeConverter.ToRGBHex(colour)}>{(term == terms + name ? name : term)}</color></link>";
    }
}
