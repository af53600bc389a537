using Qel;

namespace Selvane;

/// <summary>The stalls that the player keeps, and the wares of the one that is being looked at.</summary>
[Service]
public class SelvanePlayerShop : SoleService<SelvanePlayerShop>
{
    sealed class Market
    {
        public OrderedDictionary<OID, string> shoplist = [];
        public readonly List<ShopItem> plyShopSellItems = [], plyShopBuyItems = [];
        public OID? shop;
    }

    readonly PerCharacter<Market> market = new();
    readonly ListOnShow<long> counters = new();
    string closeShopConfirmMessage = new PlayerShopSettings().closeShopConfirmMessage;

    /// <summary>The open shops with their signs, in the server's order.</summary>
    public IReadOnlyDictionary<OID, string> ShopList => market.Value.shoplist;
    /// <summary>The one that is being looked at.</summary>
    public OID? Shop => market.Value.shop;
    public IReadOnlyList<ShopItem> PlayerShopSellItems => market.Value.plyShopSellItems;
    /// <summary>The items that its owner wants to buy.</summary>
    public IReadOnlyList<ShopItem> PlayerShopBuyItems => market.Value.plyShopBuyItems;
    /// <summary>False for a list that comes of a bargain.</summary>
    public bool WaresWereAskedFor => counters.IsAnswer;
    public string CloseShopConfirmMessage => closeShopConfirmMessage;

    /// <summary>Asks for the wares of a stall that stands in the world.</summary>
    public static void Look(SelvaneNode stall)
    {
        HandWork.BeginAtWindow();
        Look(stall.Oid, stall.FindProperty("plyShopId"));
    }

    public static void Look(long box, EncodedValue stall)
    {
        Instance?.counters.Ask(stall.Is(out OID? id) ? id.data : stall.ToLong());
        NetworkAPI.SendRequest("inventory.openPlayerShop", new() { ["playerOid"] = box, ["shop"] = stall });
    }

    /// <summary>For the window that shows a stall, when it has been closed.</summary>
    public void LookAway() => counters.Leave();

    public ShopItem? GetSellItem(int itemPos) => PlayerShopSellItems.ElementAtOrDefault(itemPos);

    public ShopItem? GetBuyItem(int itemPos) => PlayerShopBuyItems.ElementAtOrDefault(itemPos);

    /// <summary>The answer to <see cref="CloseShopConfirmMessage"/>.</summary>
    /// <param name="item">The shop's id, as the question has carried it.</param>
    public void CloseShopConfirmed(object? item, bool response)
    {
        if (response) NetworkAPI.SendRequest("sv.STOP_SHOP", new() { ["shop"] = item as OID });
    }

    protected override void OnStarted() => LoadSettings();

    protected virtual void LoadSettings()
    {
        var settings = Resources.Load<PlayerShopSettings>("Settings/PlayerShopSettings");
        SelvaneLogger.LogDebugMessage($"SelvanePlayerShop get PlayerShopSettings {settings}");
        closeShopConfirmMessage = settings?.closeShopConfirmMessage ?? closeShopConfirmMessage;
    }

    protected override void Listen(Wiring wiring)
    {
        // The permit is for the window that sets up the stall. Where there is none, it is still no unknown message.
        wiring.Reply("start_player_shop", static _ => { });
        wiring.Reply("list_player_shop", TakeShops);
        wiring.Reply("PlyShopItems", TakeWares);
    }

    void TakeShops(ReplyReader reply)
    {
        OrderedDictionary<OID, string> shops = [];
        foreach (var row in reply.NeedRows("num"))
        {
            var id = reply.Need<OID>($"sOid{row}");
            var sign = reply.Need<string>($"sMsg{row}");
            if (!shops.TryAdd(id, sign)) throw new InvalidDataException($"\"sOid{row}\" names a shop for the second time.");
        }
        foreach (var (id, sign) in shops) SelvaneLogger.LogDebugMessage($"Shop List add msg={sign} id={id}");
        market.Value.shoplist = shops;
        SelvaneEventSystem.DispatchEvent(EVENTS.SHOP_LIST_UPDATE, "");
    }

    /// <summary>The lines before a broken one are still shown: they must not be taken for those of the shop before.</summary>
    void TakeWares(ReplyReader reply)
    {
        var shop = reply.Need<long>("shop");
        if (!counters.Take(shop, isEmpty: reply["numItems"] == 0)) return;
        var viewed = market.Value;
        viewed.plyShopSellItems.Clear();
        viewed.plyShopBuyItems.Clear();
        viewed.shop = OID.fromLong(shop);
        if (reply["numItems"] == 0)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.CLOSE_SHOP, "");
            return;
        }
        BrokenReply.Survives("The reply \"PlyShopItems\" is broken. ", () =>
        {
            foreach (var row in reply.NeedRows("numItems")) TakeLine(new(reply.Values, $"item_{row}"));
        });
        AskForMissingIcons();
        SelvaneEventSystem.DispatchEvent(EVENTS.SHOP_UPDATE, "");
    }

    /// <summary>An item without a definition costs only its own line.</summary>
    void TakeLine(DefinitionRow entry)
    {
        var isSold = entry.Flag("sell");
        if ((isSold ? ItemEntries.Offered(entry) : ItemEntries.Make(entry.Int("TemplateID"))) is not { } item) return;
        item.count = entry.Int("Count");
        var line = new ShopItem
        {
            item = item, itemID = item.templateId, count = item.count, cost = entry.Long("price"), purchaseCurrency = entry.Int("Currency"),
        };
        if (isSold) (item.energyCost, line.itemOID) = (entry.Int("EnergyCost"), entry.Need<OID>("Oid"));
        else line.sellCount = line.count;
        (isSold ? market.Value.plyShopSellItems : market.Value.plyShopBuyItems).Add(line);
    }

    void AskForMissingIcons()
    {
        var ids = string.Concat(PlayerShopSellItems.Where(line => line.item.Icon is null).Select(line => $"{line.itemID};"));
        if (ids.Length > 0) SelvaneNetworkHelper.Instance?.GetIconPrefabs(new() { ["objs"] = ids }, "ItemIcon");
    }
}
