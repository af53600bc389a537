namespace Selvane;

/// <summary>A place for a bag. Bags change places by being dragged, and one that lies among the items is put on here.</summary>
public sealed class CanvasBagSlot : CanvasLandingSlot
{
    /// <summary>The panel that a click opens and closes; none in the inventory window, which shows all bags.</summary>
    public CanvasBag? bagPanel;

    /// <summary>Lies below the icon. It alone stands for the bag that everybody has, which is no item.</summary>
    public CanvasPicture? itemIcon;

    /// <summary>How <see cref="itemIcon"/> is drawn below an icon.</summary>
    public PictureEffect materialGray;

    public Bag? Bag { get; private set; }

    public void UpdateBagData(Bag? bag, CanvasBag? bagPanel)
    {
        Bag = bag;
        this.bagPanel = bagPanel;
        itemIcon?.Enabled = bag is not null;
        itemIcon?.Effect = bag?.itemTemplate is null ? PictureEffect.None : materialGray;
        itemIcon?.Picture = bag?.itemTemplate?.Icon ?? SelvaneSettings.Instance?.defaultBagIcon;
        if (bag?.itemTemplate is { } item) ShowIcon(item, ActivatableType.Bag);
        else if (CanvasActivatable is not null) Empty();
    }

    public void OnClick() => Activate();

    public override void Activate()
    {
        if (Bag is not null) bagPanel.Live()?.Toggle();
    }

    public override void ClearChildSlot()
    {
        base.ClearChildSlot();
        Bag = null;
    }

    protected override Action? RequestFor(DroppedThing thing) => allowOverwrite ? thing.AmongBags(slotNum) : null;
}
