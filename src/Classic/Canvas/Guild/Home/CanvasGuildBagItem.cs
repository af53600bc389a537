namespace Selvane;

/// <summary>Something in the player's bags, marked when the chosen recipe takes it.</summary>
public sealed class CanvasGuildBagItem : CanvasPart
{
    public CanvasItemDisplay item = null!;
    public SceneObject requiredMark = null!;

    public void Show(SelvaneInventoryItem held, bool isRequired)
    {
        item.SetItemData(held, null);
        requiredMark.Active = isRequired;
    }
}
