namespace Selvane;

/// <summary>The icon in a canvas slot: an item, an ability, a bag or an action.</summary>
[Needs(typeof(CanvasGroup))]
public sealed partial class CanvasSelvaneActivatable : CanvasPart
{
    readonly Wiring wiring = new();

    /// <summary>The picture on its own object when not set.</summary>
    public CanvasPicture? icoImage;

    public CanvasLabel? countText, RichCountText;

    /// <summary>How the picture is drawn while the icon is linked to a copy.</summary>
    public PictureEffect matGray;

    /// <summary>Takes the colour of the item's quality.</summary>
    public CanvasGraphic? borderColorImage;

    public CanvasPicture? hover;

    /// <summary>Lies over an item for which the player's level is too low.</summary>
    public CanvasPicture? overlay;

    public SceneObject? toggleOn;

    CanvasDraggableSlot? source;
    CanvasSelvaneActivatable? link;
    Activatable? activatableObject;

    public Activatable? ActivatableObject => activatableObject;
    public ActivatableType ActivatableType { get; set; }

    /// <summary>The slot that it belongs to.</summary>
    public CanvasDraggableSlot? Source => source.Live();

    /// <summary>The copy that stands for it in some deal.</summary>
    public CanvasSelvaneActivatable? Link => link.Live();

    bool isOnActionBar => Source is { IsOnActionBar: true };

    public void SetActivatable(Activatable? obj, ActivatableType activatableType, CanvasDraggableSlot parent, bool showCooldown = true)
    {
        if (beingDragged && PutOff(obj, () => SetActivatable(obj, activatableType, parent, showCooldown))) return;
        if (obj != activatableObject || !showCooldown) EndCooldown();
        if (activatableObject is not null && obj?.GetType() != activatableObject.GetType()) WipeMarks();
        activatableObject = obj;
        ActivatableType = activatableType;
        source = parent;
        releaseTarget = parent;
        icoImage ??= Get<CanvasPicture>();
        icoImage?.Enabled = true;
        hover?.Enabled = false;
        ShowPicture();
        ShowLevelGate();
        ShowCount();
        RunToggleUpdate();
        if (showCooldown) RunCooldownUpdate();
        if (IsCentred && sizeFromParent) FitToSlot();
    }

    /// <summary>A linked icon is grey and faint, and is neither dragged nor dropped.</summary>
    public void SetLink(CanvasSelvaneActivatable? link)
    {
        const float Faint = 0.4f;
        this.link = link;
        // Much of what is traded is of grey steel.
        Get<CanvasGroup>()!.Opacity = link is null ? 1 : Faint;
        Get<CanvasButton>()?.Interactable = link is null;
        if (matGray != PictureEffect.None) icoImage?.Effect = link is null ? PictureEffect.None : matGray;
    }

    public void ShowTooltip(SceneObject target)
    {
        (activatableObject as SelvaneAbility)?.ShowTooltip(target);
        (activatableObject as SelvaneInventoryItem)?.ShowTooltip(target);
    }

    public void LevelHandler(SelvaneObjectNode sender, PropertyChangeEventArgs args) => ShowLevelGate();

    public void RunToggleUpdate()
    {
        if (activatableObject is SelvaneAbility ability)
            toggleOn?.Active = ability.toggle && Abilities.Instance?.isToggleActive(ability.id) == true;
    }

    protected override void OnStarted()
    {
        icoImage ??= Get<CanvasPicture>();
        toggleOn?.Active = false;
        RunToggleUpdate();
        if (cooldownImage is not null) wiring.Event(EVENTS.COOLDOWN_UPDATE, RunCooldownUpdate);
        wiring.Event(EVENTS.ATOGGLE_UPDATE, RunToggleUpdate);
        wiring.Event(EVENTS.ITEM_RELOAD, ReloadItem);
        wiring.Event(EVENTS.ABILITY_UPDATE, ReloadAbility);
        wiring.Event(EVENTS.ITEM_ICON_UPDATE, ShowPicture);
        if (ClientAPI.GetPlayerObject() is not { } player) return;
        player.RegisterPropertyChangeHandler("level", LevelHandler);
        wiring.AtEnd(() => player.RemovePropertyChangeHandler("level", LevelHandler));
    }

    protected override void OnEnabled() => RunCooldownUpdate();

    protected override void OnDisabled()
    {
        EndCooldown();
        Deselect();
        // It may be on its way to being destroyed, when it must not change parents.
        if (EndFlight()) Engine.Later(() => this.Live()?.GoHome());
    }

    protected override void OnDestroyed() => wiring.Dispose();

    void ReloadItem()
    {
        if (activatableObject is SelvaneInventoryItem bound) activatableObject = SelvanePrefabManager.Instance?.LoadItem(bound);
    }

    void ReloadAbility()
    {
        if (activatableObject is SelvaneAbility bound) activatableObject = SelvanePrefabManager.Instance?.LoadAbility(bound);
    }

    /// <summary>An ability must not wear the count of the potion that it replaces on a bar, nor a potion the ring of a toggle.</summary>
    void WipeMarks()
    {
        (countText, RichCountText).Write("");
        borderColorImage?.Colour = Colour.White;
        overlay?.Enabled = false;
        toggleOn?.Active = false;
    }

    void ShowPicture()
    {
        if (activatableObject is SelvaneInventoryItem bound) icoImage?.Picture = bound.Icon ?? Picture.None;
        else if (activatableObject is SelvaneAbility ability) icoImage?.Picture = ability.Icon ?? Picture.None;
    }

    void ShowLevelGate()
    {
        if (activatableObject is SelvaneInventoryItem bound) overlay?.Enabled = Reader.Number("level") < bound.RequiredLevel;
    }

    void ShowCount()
    {
        if (activatableObject is not SelvaneInventoryItem bound || (countText ?? RichCountText) is null) return;
        countText?.Text = StackText(isOnActionBar ? Inventory.Instance?.GetCountOfItem(bound.templateId) ?? 0 : bound.count);
        RichCountText?.Text = StackText(bound.count);
        borderColorImage?.Colour = SelvaneSettings.Instance?.ItemQualityColor(bound.quality) ?? Colour.White;
    }

    /// <summary>A single piece shows no count.</summary>
    internal static string StackText(int count) => count > 1 ? $"{count}" : "";
}
