namespace Selvane;

/// <summary>A place of the bank. Using what lies there takes it out.</summary>
public sealed class UISelvaneBankSlot : UISelvaneStoringSlot
{
    public override string CardState => ItemStates.Bank;

    public override void Activate()
    {
        if (item is not null) Inventory.Instance!.RetrieveItemFromBank(item);
    }

    protected override Action? RequestFor(DroppedThing thing, bool isFree) => thing.IntoBank(bagNum, slotNum, item, isFree);
}
