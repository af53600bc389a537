using static Qel.KitElements;
using static Qel.QelEventFeed;
using static Qel.RewardPieces;
using static Qel.TaskCards;

namespace Qel;

/// <summary>The shop of an event: a card for each ware, with its price in the store and a closer look.</summary>
/// <param name="visit">Follows the event's own door, for what the store does not sell.</param>
sealed class ShopPage(AlmanacStage stage, EventWells wells, RewardPreview preview, IAlmanacFrame almanac, Action<Ev> visit)
{
    /// <summary>By the item that is sold, in whole units of the shop's currency.</summary>
    static Dictionary<int, int>? shopPrices;

    public void StageShop(Ev one, Action? go)
    {
        stage.Section("IN THE SHOP");
        var wares = one.rewards.FindAll(static reward => reward.Pays);
        stage.Cards.Add(Group("shp", wares.Select((ware, at) => ShopCard(one, ware, one.steps.ElementAtOrDefault(at) ?? "", go))));
    }

    Element ShopCard(Ev one, Reward ware, string line, Action? go)
    {
        var price = ShopPrice(ware.item);
        return Group("k-card shp__c",
            wells.Well(ware, "", extra: "ew--big"),
            Words(PrizeName(ware), "shp__n"),
            WordsIfAny(line, "shp__s"),
            Words(price > 0 ? $"PHP {QelNum.N(price)}" : "IN THE BAZAAR", "shp__price").With("shp__price--soon", price < 1),
            Group("shp__foot",
                Verb("PREVIEW", "k-b shp__pv", Ticking(() => preview.ShowPreview(ware, "HALLOWEEN SHOP", line))),
                go is null ? null : GoButton(() => GoToWare(one, ware))));
    }

    void GoToWare(Ev one, Reward ware)
    {
        QelUIAudio.Confirm();
        if (ware.item > 0 && Door<IBazaarDoor>.Window is { } store && store.OpenProduct(ware.item)) almanac.GiveWayTo(store as GameWindow);
        else visit(one);
    }

    public static int ShopPrice(int sku) => (shopPrices ??= ReadPrices()).GetValueOrDefault(sku);

    static Dictionary<int, int> ReadPrices()
    {
        var catalogue = Resources.Load<string>(QelBazaarWindow.CatalogResource) ?? "";
        return WareCatalogue.ReadProducts(catalogue, QelBazaarWindow.NowSec())
            .DistinctBy(static product => product.sku).ToDictionary(static product => product.sku, static product => product.php);
    }
}
