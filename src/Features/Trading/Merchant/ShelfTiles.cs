/*
 * Paints the tiles of a merchant's shelf, each showing either a ware on sale or a stack of the
 * player's own. ShowTile chooses by whether the offer carries a ware, and both branches take their
 * chosen state from the shared basket. The "YOU HAVE" line reads the totals that Count stored, so
 * Count has to run before the tiles are painted for that line to be current. A single CardReader
 * serves the tiles: it opens their cards and tells taps from holds.
 */
using Selvane;
using static Qel.DealSums;
using static Qel.QelMerchantWindow;
using static Qel.QelNum;
using static Qel.WareBook;

namespace Qel;

/// <summary>A ware with its template, or a stack of the player's.</summary>
sealed record ShelfOffer(Ware? Ware, SelvaneInventoryItem? Item, string Name)
{
    /// <summary>
    /// The flag keeps the two kinds of number apart: a ware of template 12 and a stack with Oid 12
    /// get different keys. An offer without a ware must have an item.
    /// </summary>
    public (bool IsWare, long Id) Key => (Ware is not null, Ware?.templateId ?? Item!.Oid);
}

/// <summary>The looks of the shelf's tiles, and the cards that they open.</summary>
sealed class ShelfTiles(MerchantBasket basket)
{
    const float HoldMs = 450, HoverMs = 320;

    static readonly float[] NameSizes = [22, 20, 18, 16];

    readonly CardReader reader = new(HoldMs, HoverMs);

    /// <summary>The pieces in the bags by their template, as of the last paint.</summary>
    Dictionary<int, long> owned = [];

    /// <summary>False for the click that ends a hold or a drag. To be asked once for each click.</summary>
    public bool IsTap() => reader.IsTap();

    public void Closed() => reader.Close();

    /// <summary>
    /// Stacks of 20 and 5 with one template give 25. The counts are widened to long before they are
    /// summed, so large totals do not overflow an int.
    /// </summary>
    public void Count(IEnumerable<SelvaneInventoryItem> carried) => owned = carried.GroupBy(static item => item.templateId)
        .ToDictionary(static alike => alike.Key, static alike => alike.Sum(static item => (long)item.count));

    public Element MakeTile()
    {
        var tile = new WareTile(NameSizes, cutsName: false);
        // The item and the basket's mode are read when the card opens, so a tile that has since
        // been given another offer shows the current one.
        reader.Read(tile, () => QelTooltip.ShowItem(tile.Item, tile, templateOnly: basket.Buys));
        return tile;
    }

    public void ShowTile(Element row, ShelfOffer offer)
    {
        var tile = (WareTile)row;
        tile.ShowWare(offer.Item, offer.Name);
        if (offer.Ware is { } ware) ShowWare(tile, ware, offer.Item);
        else ShowStack(tile, offer.Item!);
    }

    void ShowWare(WareTile tile, Ware ware, SelvaneInventoryItem? template)
    {
        var chosen = basket.InBasket(ware.templateId);
        var need = ReqLevel(template);
        var have = Src.PlayerLevel;
        // The purse is compared with the price in the base currency that comes back here, not with
        // the raw cost in the ware's own currency.
        var price = Src.CostBase(ware.currencyId, ware.cost, out var baseId);
        var youHave = owned.GetValueOrDefault(ware.templateId) is > 0 and var count ? $"YOU HAVE {N(count)}" : null;
        var isBeyond = need > 0 && have < need;

        tile.Badge = chosen > 0 ? $"{chosen}" : "";
        tile.Classes.Set("ware--in", chosen > 0);
        tile.Classes.Set("ware--poor", PurseBase(baseId) < price);
        tile.Classes.Set("ware--out", ware.stock == 0);
        tile.Classes.Set("ware--lv", isBeyond);
        tile.ShowPrice(Src, ware.currencyId, baseId,
            baseId is Coins.VeridaId or Coins.DovozId ? N(ware.cost) : $"{N(ware.cost)} {Src.CurrencyName(ware.currencyId)}");
        // The first match wins: sold out hides the level, and the level hides the stock. A
        // negative stock gets no count. Stock 3 with 2 owned reads "x3 LEFT" above "YOU HAVE 2";
        // with none owned, TrimEnd drops the empty second line.
        tile.Status = ware.stock == 0 ? "SOLD OUT"
            : isBeyond ? $"NEEDS {QelLevel.Text(need, upper: true)}\nYOU ARE {QelLevel.Text(have, upper: true)}"
            : ware.stock < 0 ? youHave ?? RichText.Escape(TypeOf(template))
            : $"x{N(ware.stock)} LEFT\n{youHave}".TrimEnd();
    }

    void ShowStack(WareTile tile, SelvaneInventoryItem stack)
    {
        var reason = Unsellable(stack);
        var isJunk = IsJunk(stack);
        var isChosen = basket.IsOnTray(stack);
        var sells = reason.Length == 0;
        // A stack that cannot be sold skips SellPrice and shows "-" for its price, with the reason
        // as its status.
        var (baseId, each) = sells ? stack.SellPrice : (Coins.VeridaId, 0);

        tile.Badge = isChosen ? $"x{stack.Units}" : "";
        tile.Classes.Set("ware--in", isChosen);
        tile.Classes.Set("ware--bound", !sells);
        tile.Classes.Set("ware--junk", isJunk);
        tile.ShowPrice(Src, baseId, baseId, sells ? N(Reckoning.Times(each, stack.Units)) : "-");
        tile.Status = sells ? $"x{N(stack.Units)} - {N(each)} EACH{(isJunk ? " - JUNK" : "")}" : reason;
    }
}
