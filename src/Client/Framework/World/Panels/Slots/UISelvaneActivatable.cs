using Qel;

namespace Selvane;

/// <summary>The item or ability in a slot of the framework's windows. Its slot makes it and disposes of it.</summary>
public sealed partial class UISelvaneActivatable : ITooltipSlot, IDisposable
{
    readonly Wiring wiring = new();
    readonly ActivatableFace face;
    readonly Element m_UiButton, m_selected;

    /// <summary>Shown while a stance is on, by slots that bring such a mark.</summary>
    public Element? toggleOn;

    public UISelvaneActivatable(Element linkedElement)
    {
        m_Root = ActivatableFace.Layout.CreateOne();
        (LinkedElement = linkedElement).Add(m_Root);
        face = new(m_Root, static seconds => CanvasSelvaneActivatable.CooldownCaption(seconds));
        m_UiButton = m_Root.Need("activatable-item-ui-button");
        m_selected = m_Root.Need("activatable-item-selected");
        face.Show(null, null);
        Deselect();

        WireDragging();
        WireClicks();
        wiring.Event(EVENTS.COOLDOWN_UPDATE, face.RunCooldownUpdate);
        wiring.Event(EVENTS.ATOGGLE_UPDATE, RunToggleUpdate);
        wiring.Events([EVENTS.ITEM_RELOAD, EVENTS.ABILITY_UPDATE], Reload);
        if (QelSafeClient.Player is not { } player) return;
        player.RegisterPropertyChangeHandler("level", OnLevel);
        wiring.AtEnd(() => player.RemovePropertyChangeHandler("level", OnLevel));
    }

    public Element m_Root { get; }
    public Element LinkedElement { get; }
    public Element Quality => face.Quality;
    public Label CountText => face.CountText;

    public Activatable? ActivatableObject { get; private set; }
    public ActivatableType ActivatableType { get; set; }
    public UISelvaneDraggableSlot? Source { get; private set; }
    /// <summary>The copy that stands for it in another window. Meanwhile it is grey and cannot be dragged.</summary>
    public UISelvaneActivatable? Link { get; private set; }

    /// <summary>Nothing can be done with what lies in another window.</summary>
    public string state => Link is null ? Source?.CardState ?? "" : "";
    public SelvaneInventoryItem? item => isOnActionBar ? null : ActivatableObject as SelvaneInventoryItem;

    public bool isWanted => Source is { IsWanted: true };

    bool isOnActionBar => Source is { IsOnActionBar: true };

    /// <summary>While a press is down on it, this waits for the release.</summary>
    public void SetActivatable(Activatable? obj, ActivatableType activatableType, UISelvaneDraggableSlot? parent)
    {
        if (beingDragged)
        {
            bindLater = () => SetActivatable(obj, activatableType, parent);
            return;
        }
        ActivatableObject = obj;
        ActivatableType = activatableType;
        Source = parent;
        releaseTarget = parent;
        face.Show(obj, parent);
        RunToggleUpdate();
    }

    public void SetLink(UISelvaneActivatable? link)
    {
        Link = link;
        m_UiButton.Enabled = link is null;
        face.Icon.Classes.Set("item-icon-link", link is not null);
        m_Root.Displayed = true;
    }

    public void Show()
    {
        m_Root.Style.Opacity = 1;
        m_Root.Displayed = true;
    }

    public void Dispose()
    {
        if (DragDropManager.CurrentlyDraggedObject == this) LetGo(isMeant: false);
        wiring.Dispose();
        face.Show(null, null);
        m_Root.RemoveFromParent();
        if (UISelvaneTooltip.Instance is { } tooltip && tooltip.uISelvaneActivatable == this) tooltip.uISelvaneActivatable = null;
    }

    void OnLevel(SelvaneObjectNode sender, PropertyChangeEventArgs args) => face.ShowLevel();

    void RunToggleUpdate() =>
        toggleOn?.Displayed = ActivatableObject is SelvaneAbility { toggle: true } stance && Abilities.Instance?.isToggleActive(stance.id) is true;

    /// <summary>Definitions have arrived, perhaps with its icon.</summary>
    void Reload()
    {
        var definitions = SelvanePrefabManager.Instance;
        if (ActivatableObject is SelvaneInventoryItem held) SetActivatable(definitions?.LoadItem(held), ActivatableType, Source);
        else if (ActivatableObject is SelvaneAbility ability) SetActivatable(definitions?.LoadAbility(ability), ActivatableType, Source);
    }
}
