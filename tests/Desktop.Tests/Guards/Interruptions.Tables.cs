using Qel;
using Selvane;

namespace Tests.Guards;

// What the windows are at, and what comes in between. All goes through the services, so that one row serves every set-up.
public sealed partial class Interruptions
{
    const string Ware = "Small Amrita", AnotherKey = "another window's key", Journey = "a journey", Death = "a death", Logout = "a logout";

    /// <param name="Begin">Opens the window and does what it is for.</param>
    /// <param name="GoesOn">Whether it is still under way for the realm, or for others.</param>
    /// <param name="Yields">Whether the player may have more afterwards.</param>
    /// <param name="Exists">False in a set-up that has no such window.</param>
    sealed record Work(Func<Task> Begin, Func<bool>? GoesOn = null, bool Yields = false, bool Exists = true)
    {
        /// <summary>Has something done in the window, after which the realm tells its list anew.</summary>
        public Action? Take { get; init; }
        /// <summary>Prepares what costs money, and gives the last press.</summary>
        public Func<Task<Func<Task>>>? LayOut { get; init; }
    }

    static readonly Dictionary<string, Func<Interruptions, Task>> Seconds = new()
    {
        [AnotherKey] = guard => guard.PressTheKeysOfOthers(),
        [Preview] = guard => guard.LookInPassing(),
        [SecondMerchant] = guard => guard.Deal("Ysme", "Merchant"),
        [Cover] = guard => guard.Uncover(byItsDoor: false),
        [DoorBehind] = guard => guard.Uncover(byItsDoor: true),
        [Journey] = guard => guard.TravelOn(),
        [Death] = guard => guard.DieAndRise(),
        [Logout] = guard => guard.Visit.ChangeCharacter("Ann", returns: true),
        [LateAnswer] = guard => guard.LeaveBeforeTheAnswer(),
        [SecondPress] = guard => guard.PressAgainAfterSilence(),
    };

    public static IEnumerable<string> Names => Seconds.Keys.Except(Covers);

    /// <summary>Only the game's own windows fill the screen.</summary>
    public static string[] Covers => [Cover, DoorBehind];

    Dictionary<string, Work> Works => new()
    {
        ["a trade"] = new(Trade, () => InRealm(world => world.Get<Realm.Trade>().IsTrading(Visit.Guest))),
        ["a purchase"] = new(() => Deal("Barro", "Merchant")),
        ["a repair"] = new(() => Visit.Hear("repair_start", [])),
        ["work at the altar"] = new(() => Visit.Hear("gearmod_start", [])),
        ["a look into the vault"] = new(() => Deal("Sisel", "Bank")),
        ["a stall with a permit"] = new(TakePermit),
        ["a letter"] = Open<IMailDoor>(static door => door.Open()) with { LayOut = LayOutALetter },
        ["a search for a party"] = Open<IPartyDoor>(static door => door.OpenNearby()),
        ["a look at a stall"] = new(Visit.OpenAnasStall) { Take = AskForNothing, LayOut = IsGame ? LayOutAPurchase : null },
        ["a search at the auction house"] = new(static () =>
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.AUCTION_OPEN, "");
            return Task.CompletedTask;
        }),
        ["the urn"] = Open<IUrnDoor>(static door => door.Open()) with { LayOut = IsGame ? LayOutAnOffer : null },
        ["work at the anvil"] = new(Craft),
        // Their windows are there as soon as the realm has answered.
        ["the search of a body"] = new(() => Visit.SearchCorpse(static () => true), Yields: true) { Take = static () => FoundThing.OnTheCorpse[0].Take() },
        ["a harvest"] = new(() => Visit.Try("harvest"), Yields: true) { Take = static () => FoundThing.InTheLand[0].Take() },
        // Last, since it leads away from the village.
        ["building"] = new(Build, Exists: Door<ILandDoor>.Window is not null),
    };

    static bool IsGame => QelMailWindow.Instance is not null;

    /// <summary>The counter is shown anew, though none of its wares was bought.</summary>
    static void AskForNothing() => NetworkAPI.SendRequest("sv.PLAYER_SHOP_BUY", new()
    {
        ["shop"] = SelvanePlayerShop.Instance!.Shop, ["ItemId"] = -1, ["ItemOid"] = SelvanePlayerShop.Instance.PlayerShopSellItems[0].itemOID,
        ["ItemCount"] = 0,
    });

    static Work Open<TDoor>(Action<TDoor> open) where TDoor : class => new(() =>
    {
        open(Door<TDoor>.Window!);
        return Task.CompletedTask;
    }, Exists: Door<TDoor>.Window is not null);

    async Task Trade()
    {
        Visit.InRealm(world => world.Companion("Ana"));
        await Visit.Try("as Ana trade");
        await Game.Until(() => SelvaneTrade.Instance!.TradePartnerOid is not null);
        SelvaneTrade.Instance!.TradeInviteResponse(SelvaneTrade.Instance.TradePartnerOid!, accepted: true);
        await Game.Until(() => SelvaneTrade.Instance.TheirOffers[0] is not null);
        SelvaneTrade.Instance.ItemPlacedInTradeSlot(Visit.Carried(Ware), 0, send: true);
    }

    async Task Deal(string person, string kind)
    {
        (await Visit.Speak(person, kind)).StartInteraction();
        await Visit.Answered();
    }

    /// <summary>Lays a material into a piece that is not finished, from the bags beside it.</summary>
    async Task Build()
    {
        await Visit.MoveTo("Lakeside");
        Door<ILandDoor>.Window!.Open();
        Door<IInventoryDoor>.Window!.Open();
        await Game.Until(static () => Visit.Pieces("Lamp Post").Count > 0);
        Visit.Builder.SelectedObject = Visit.Pieces("Lamp Post")[0];
        await Settle();
        if (Scenes.FindComponent<CanvasWorldBuilder>()?.requiredItems[0] is not { component: { } needed } slot) return;
        var places = Scenes.FindComponents<CanvasInventorySlot>();
        slot.SetActivatable(places.Find(place => place.CurrentItem?.templateId == needed.templateId)!.CanvasActivatable!);
    }

    /// <summary>Begins at an anvil that is set beside the player, with something on it where the set-up has room for that.</summary>
    async Task Craft()
    {
        var anvil = new SceneObject("Anvil") { Position = Visit.Player.Position }.Add<CraftingStation>();
        anvil.stationType = "Anvil";
        anvil.ActivateCraftingStation();
        await Settle();
        if (Scenes.FindComponent<CanvasCraftingPanel>() is not { IsOpen: true } grid) return;
        Door<IInventoryDoor>.Window!.Open();
        await Settle();
        grid.craftingSlots[0].SetActivatable(Scenes.FindComponents<CanvasInventorySlot>().Find(place => place.CurrentItem?.name == Ware)!.CanvasActivatable!);
    }

    async Task PressTheKeysOfOthers()
    {
        foreach (var key in (Key[])[Key.C, Key.G, Key.J, Key.K, Key.L, Key.N, Key.O, Key.U])
        {
            var open = Array.FindAll(Windows, window => window.IsOpen);
            await Game.Press(key);
            await Game.Frames(2);
            if (Array.Exists(open, static window => !window.IsOpen))
            {
                // Its own key brings it back.
                await Game.Press(key);
                await Game.Frames(2);
                foreach (var closed in open.Where(static window => !window.IsOpen)) Fault(closed, $"is closed by {key}");
            }
            foreach (var window in Windows.Where(static window => window.IsOpen).Except(open))
            {
                var seen = Router.Pick(new(Screen.Width / 2f, Screen.Height / 2f)) as Element;
                if (window is GameWindow { Suppressor: not null } screen && seen?.Panel != screen.Root.Panel)
                    Fault(window, $"opens behind {seen} when {key} is pressed");
                window.Close();
            }
        }
    }

    Task TravelOn() => TravelTo(static world => world.Open(world.Home.Map));

    async Task TravelTo(Func<Realm.World, Realm.Instance> there)
    {
        var scene = Scenes.Active;
        Visit.InRealm(world => world.TakeTo(Visit.Guest, there(world)));
        await Game.Until(() => Scenes.Active != scene && GameWindow.IsWorldReady);
    }

    async Task DieAndRise()
    {
        await Visit.Try("die");
        await Settle();
        NetworkAPI.SendTargetedCommand(Visit.Player.Oid, "/release");
        await Game.Until(() => !Visit.Player.CheckBooleanProperty("deadstate"));
    }

    /// <summary>What must not be there once no window is open.</summary>
    static IEnumerable<string> Traces()
    {
        if (QelHudSystem.Instance is { IsDisplayed: false }) yield return "the HUD hidden";
        if (QelSafeClient.UIHasFocus()) yield return "the keyboard taken";
        if (SelvaneUiSystem.IsOverUiWindow()) yield return "the pointer held";
        if (WorldBuilder.Instance is { ShowClaims: true }) yield return "the boundaries of all claims";
        if (WorldBuilder.Instance is { itemsPlacedToUpgrade.Count: > 0 }) yield return "materials in hand";
        if (Scenes.FindComponents<CanvasSelvaneActivatable>(inactive: true).Exists(icon => icon.Link is not null)) yield return "an item locked";
        if (Scenes.FindComponent<UISelvaneInventory>()?.Slots.Any(slot => slot.UIActivatable?.Link is not null) is true) yield return "an item locked";
    }

    T InRealm<T>(Func<Realm.World, T> ask) => GameServers.OwnRealm!.World.Do(ask);

    /// <summary>All that the player owns, wherever it lies.</summary>
    SortedDictionary<string, int> Owned() => InRealm(world => Counted(
        Visit.Guest.Belongings.Items.Select(item => (world.Ledger.DefinitionOf(item).Name, item.Count))
            .Concat(Visit.Guest.Belongings.Purse.Select(money => ($"currency {money.Key}", (int)money.Value)))));

    string CarriedInRealm() => InRealm(world => Listed(Counted(
        Visit.Guest.Belongings.In(Realm.Area.Bags).Select(item => (world.Ledger.DefinitionOf(item).Name, item.Count)))));

    string CarriedByClient() => Listed(Counted(Visit.Inventory.CarriedItems.Select(item => (item.name, item.count))));

    static SortedDictionary<string, int> Counted(IEnumerable<(string Name, int Count)> things) =>
        new(things.GroupBy(thing => thing.Name, thing => thing.Count).ToDictionary(kind => kind.Key, kind => kind.Sum()), StringComparer.Ordinal);

    static string Listed(SortedDictionary<string, int> things) => string.Join(", ", things.Select(thing => $"{thing.Value} {thing.Key}"));
}
