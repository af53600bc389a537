using Qel;

namespace Selvane;

// A click offers what can be done with an item, a double click does it. Alt splits a stack, Shift links into the chat.
public sealed partial class CanvasSelvaneActivatable : IClickable
{
    internal const float DOUBLE_CLICK_THRESHOLD = 0.3f;
    const int RightButton = 1;

    /// <summary>Shown while the item's buttons are.</summary>
    public SceneObject? selected;

    double lastClickTime = double.NegativeInfinity;
    bool isSelected;

    /// <summary>Which buttons a click offers. Nothing can be done with what lies in another window.</summary>
    public string state => Link is null ? Source?.ItemState ?? ItemStates.None : ItemStates.None;

    /// <summary>The item that the buttons act on.</summary>
    public SelvaneInventoryItem? item => isOnActionBar ? null : activatableObject as SelvaneInventoryItem;

    /// <summary>No tooltip comes up under an icon in flight, nor in place of one that is pinned.</summary>
    internal bool MayTell => SelvaneCursor.Instance is not { CanvasIconBeingDragged: true } && CanvasTooltip.Instance is not { IsPinned: true };

    static ItemOption? itemOption => CanvasTooltip.Instance?.Get<ItemOption>();

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (Clock.Frame == dragEndFrame) return;
        var keys = SelvaneInputSystemManager.Instance;
        if (keys.Alt && activatableObject is SelvaneInventoryItem stack && Source is { SlotBehaviour: DraggableBehaviour.Standard })
        {
            if (Link is null) Inventory.Instance!.SplitStack(stack, pointer.Button == RightButton ? 1 : stack.count / 2);
        }
        else if (keys.Shift)
        {
            LinkIntoChat();
        }
        else if (Input.FollowsWithin(DOUBLE_CLICK_THRESHOLD, lastClickTime))
        {
            lastClickTime = double.NegativeInfinity;
            OnClick();
        }
        else
        {
            lastClickTime = Clock.UnscaledTime;
            Clicked();
        }
    }

    /// <summary>Uses what the icon stands for, unless that lies in another window.</summary>
    public void OnClick()
    {
        if (Link is not null) return;
        Source?.Activate();
        CanvasTooltip.Instance?.Hide();
    }

    /// <summary>Asks for a new stack of so many out of this one.</summary>
    public void Divide(int count)
    {
        if (Link is null && activatableObject is SelvaneInventoryItem stack && stack.count > count) Inventory.Instance!.SplitStack(stack, count);
    }

    public void Clicked()
    {
        if (ButtonPanel is null && Link is null) Source?.Activate();
        CanvasTooltip.Instance?.Hide();
        if (IsActive && !isOnActionBar) StartRoutine(WhaitForTooltip());
    }

    public void Selected()
    {
        if (item is null || isSelected) return;
        isSelected = true;
        selected?.Active = true;
        StartRoutine(WatchThePanel());
    }

    public IEnumerator<Wait?> WhaitForTooltip()
    {
        yield return Wait.EndOfFrame;
        ShowTooltip(Object);
        if (ButtonPanel is not { IsShown: true } panel) yield break;
        Selected();
        panel.canvasSelvaneActivatable = this;
        panel.ActivatePanel(state, item!);
    }

    /// <summary>Null where a click has nothing to offer, and so acts at once.</summary>
    ItemOption? ButtonPanel => item is not null && state != ItemStates.None ? itemOption : null;

    IEnumerator<Wait?> WatchThePanel()
    {
        while (itemOption is { IsShown: true }) yield return null;
        Deselect();
        CanvasTooltip.Instance?.Hide();
    }

    void Deselect()
    {
        isSelected = false;
        selected.Live()?.Active = false;
    }

    void LinkIntoChat()
    {
        if (!QelChatDock.Ready) return;
        if (activatableObject is SelvaneInventoryItem linked) QelChatDock.InsertItemLink(linked);
        else if (activatableObject is SelvaneAbility ability) QelChatDock.InsertAbilityLink(ability);
    }
}
