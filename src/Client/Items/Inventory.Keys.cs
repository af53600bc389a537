namespace Selvane;

// The two keys that ask something of the server without any window.
public sealed partial class Inventory
{
    void ReadKeys(Vector3 player)
    {
        if (ClientAPI.UIHasFocus()) return;
        var keys = SelvaneInputSystemManager.Instance;
        if (keys.SwitchWeaponWasPressed && sets.Count > 0) AskForNextWeaponSet();
        if (!keys.LootWasPressed) return;
        LootAround(player);
        GroundLootManager.Instance!.LootAround(player);
    }

    void AskForNextWeaponSet() =>
        NetworkAPI.SendRequest("inventory.SWITCH_WEAPON", new() { ["set"] = sets[(sets.IndexOf(setSelected) + 1) % sets.Count] });

    /// <summary>Takes from the corpses around.</summary>
    /// <param name="again">Also from those that have kept their loot.</param>
    public void LootAround(Vector3 player, bool again = true)
    {
        var corpses = ClientAPI.WorldManager.GetMobNodes()
            .Where(node => node.CheckBooleanProperty("lootable") && Vector3.Distance(node.Position, player) < lootdistance
                && (again || !KeptLoot.IsIn(node.Oid)));
        var request = corpses.Index().ToDictionary(static corpse => $"o{corpse.Index}", static corpse => (EncodedValue)corpse.Item.Oid);
        if (request.Count == 0) return;
        foreach (var corpse in request.Values.Select(static corpse => new OID(corpse.ToLong())))
        {
            KeptLoot.Ask(corpse.data);
            // Whoever reads the list of one goes on reading it.
            if (searches.IsOpen) searches.PassBy(corpse);
            else searches.Ask(corpse);
        }
        request["num"] = request.Count;
        Ask("inventory.LOOT_ALL_F", request);
    }
}
