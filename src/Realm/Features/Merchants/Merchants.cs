namespace Realm;

/// <summary>People who buy what players carry, for a share of its price.</summary>
[Feature]
public sealed class Merchants(World world) : Feature(world)
{
    const string Role = "merchant", UsualCurrency = "Verida";

    [Request("inventory.SELL_ITEM")]
    void Buy(Player player, Properties request)
    {
        if (!player.Instance.Things.OfType<Creature>().Any(person => person.Roles.Contains(Role) && person.IsNear(player, Npcs.Earshot)))
            throw new Refusal("There is no merchant here.");
        var item = player.Belongings.Find(request.Need<Oid>("itemOid").Value) ?? throw new Refusal("That is not there any more.");
        var (ware, count) = (Ledger.DefinitionOf(item), request.Need<int>("count"));
        if (!ware.Flag("sellable", true) || ware.Long("price") < 1 || count < 1)
        {
            player.Report("error_event", "CannotSellItem");
            return;
        }
        var each = Math.Max((long)Math.Round(ware.Long("price") * (double)Ledger.SellFactor), 1);
        Ledger.Deal().Take(player, item.Id, count).Give(player, ware.Text("currency", UsualCurrency), each * count).CloseOrTell(player);
    }
}
