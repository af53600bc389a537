/*
 * Shows and changes what a player's pet wears. Pet gear lies among the player's own belongings
 * under Area.Pet, so it moves by the same Ledger deals as the rest, and the pet's inventory is
 * shown again afterwards.
 */
namespace Realm;

// What a pet that takes orders wears.
public sealed partial class Items
{
    string[] PetSlots => World.Book.Find("slots", "Pet")!.Texts("slots");

    [Request("inventory.GET_PET_INVENTORY")]
    void ShowPet(Player player) => Ledger.ShowPet(player);

    [Request("sv.EQUIP_ITEM_IN_PET_SLOT")]
    void PutOnPet(Player player, Properties request)
    {
        var item = Reach(player, request);
        var slot = request.Need<string>("slotName");
        if (!player.Properties.Find<bool>("hasPet"))
        {
            // On nobody it would be out of sight.
            Ledger.ShowPet(player);
            throw Refuse(player, "Call a beast first.");
        }
        // The item must name this very slot; families of slots, as SlotsFor knows them, don't
        // count here.
        if (!PetSlots.Contains(slot) || Ledger.DefinitionOf(item).Text("slot") != slot) Deny(player, "ErrorWrongEquipSlot", item.Template, slot);
        else
        {
            var deal = Ledger.Deal();
            // The piece worn so far leaves in the same deal, before the new one arrives. Putting
            // on what is already there fetches nothing.
            if (player.Belongings.At(Spot.OnPet(slot)) is { } other && other.Id != item.Id) deal.Fetch(player, other.Id, Area.Pet);
            Close(deal.Move(player, item.Id, Spot.OnPet(slot), count: 1), player, item);
        }
        // Reached after a denial too.
        Ledger.ShowPet(player);
    }

    /// <summary>A click takes it off again, or puts it on.</summary>
    [Use("Pet Gear")]
    void PutOnPetOrTakeOff(Player player, Item item)
    {
        if (item.Spot.Area == Area.Pet) Ledger.Deal().Fetch(player, item.Id, Area.Pet).CloseOrTell(player);
        else PutOnPet(player, new() { ["itemOid"] = new Oid(item.Id), ["slotName"] = Ledger.DefinitionOf(item).Text("slot") });
        Ledger.ShowPet(player);
    }
}
