/*
 * Turns an offer into what its tile shows: badge, style classes, price and status. MakeTile builds
 * a tile and ties it to the reader for its tooltip, and ShowTile fills it through ShowWare or
 * ShowStack. Both read the present basket or tray, so a change of picks needs a new paint to show.
 */
using Selvane;

namespace Qel;

// What a tile says of its ware or stack.
public sealed partial class QelMerchantWindow
{
    /// <summary>The pieces in the bags by their template, as of the last paint.</summary>
    Dictionary<int, long> owned = [];

    Element MakeTile()
    {
        var tile = new WareTile(NameSizes, cutsName: false);
        reader.Read(tile, () => QelTooltip.ShowItem(tile.Item, tile, templateOnly: mode == Mode.Buy));
        return tile;
    }

    void ShowTile(Element row, Offer offer)
    {
        // The cast holds because the shelf makes its rows with MakeTile.
        var tile = (WareTile)row;
        tile.ShowWare(offer.Item, offer.Name);
        if (offer.Ware is { } ware) ShowWare(tile, ware, offer.Item);
        else ShowStack(tile, offer.Item!);
    }

    void ShowWare(WareTile tile, Ware ware, SelvaneInventoryItem? template)
    {
        var chosen = InBasket(ware.templateId);
        var need = ReqLevel(template);
        var have = Src.PlayerLevel;
        var price = Src.CostBase(ware.currencyId, ware.cost, out var baseId);
        // Null when the player has none, so that the status below can fall back to the type.
        var youHave = owned.GetValueOrDefault(ware.templateId) is > 0 and var count ? $"YOU HAVE {N(count)}" : null;
        var isBeyond = need > 0 && have < need;

        tile.Badge = chosen > 0 ? $"{chosen}" : "";
        tile.Classes.Set("ware--in", chosen > 0);
        // Weighs the purse against one piece, not against the number chosen.
        tile.Classes.Set("ware--poor", PurseBase(baseId) < price);
        tile.Classes.Set("ware--out", ware.stock == 0);
        tile.Classes.Set("ware--lv", isBeyond);
        tile.ShowPrice(Src, ware.currencyId, baseId,
            baseId is VeridaId or DovozId ? N(ware.cost) : $"{N(ware.cost)} {Src.CurrencyName(ware.currencyId)}");
        // The first case that fits wins, so a sold-out ware does not mention its level. A stock of
        // 5 with 2 owned reads "x5 LEFT" over "YOU HAVE 2"; with none owned, TrimEnd takes off the
        // empty second line.
        tile.Status = ware.stock == 0 ? "SOLD OUT"
            : isBeyond ? $"NEEDS {QelLevel.Text(need, upper: true)}\nYOU ARE {QelLevel.Text(have, upper: true)}"
            : ware.stock < 0 ? youHave ?? RichText.Escape(TypeOf(template))
            : $"x{N(ware.stock)} LEFT\n{youHave}".TrimEnd();
    }

    void ShowStack(WareTile tile, SelvaneInventoryItem stack)
    {
        var reason = Unsellable(stack);
        var isJunk = IsJunk(stack);
        var isChosen = tray.ContainsKey(stack.Oid);
        var sells = reason.Length == 0;
        // A stack he will not take is not asked for its price; it shows a dash, and the reason as
        // its status.
        var (baseId, each) = sells ? stack.SellPrice : (VeridaId, 0);

        tile.Badge = isChosen ? $"x{stack.Units}" : "";
        tile.Classes.Set("ware--in", isChosen);
        tile.Classes.Set("ware--bound", !sells);
        tile.Classes.Set("ware--junk", isJunk);
        // The price is for the whole stack and the status gives that of one piece: 10 units at 4
        // show 40.
        tile.ShowPrice(Src, baseId, baseId, sells ? N(Reckoning.Times(each, stack.Units)) : "-");
        tile.Status = sells ? $"x{N(stack.Units)} - {N(each)} EACH{(isJunk ? " - JUNK" : "")}" : reason;
    }
}
