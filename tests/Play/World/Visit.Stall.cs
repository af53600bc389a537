using Qel;

namespace Tests;

// The stall page and the wardrobe, as tests and stations reach them.
public sealed partial class Visit
{
    /// <summary>A place for a ware in the framework's window for a new stall, from 0.</summary>
    public static Element Counter(int row) => StallRow("sell-panel", row);

    /// <summary>A place there for something that the stall is to buy, from 0.</summary>
    public static Element WishList(int row) => StallRow("buy-panel", row);

    static Element StallRow(string panel, int row) => Scenes.FindComponent<Selvane.UISelvaneCreateShop>()!.uiDocument!.Root!.Need(panel)
        .FindAll<Selvane.UISelvaneCreateShopEntity>()[row].ItemSlot;

    public string StallNote => BagsText("iv_vd_note");

    public async Task OpenStallPage()
    {
        await OpenBags();
        await ClickInBags("iv_vend");
    }

    /// <summary>Taps an item in the bags and names its price.</summary>
    public async Task PutOnCounter(string name, int price)
    {
        await Game.Click(Cell(name));
        await NamePrice(price);
    }

    /// <summary>Answers the price question that is being asked.</summary>
    public async Task NamePrice(int price)
    {
        await Game.Until(() => QelOverlay.IsAsking);
        Above("ov_cnf_amt").Need<IntegerField>("number").Number = price;
        await Agree();
        await Painted();
    }

    public async Task NameStall(string sign)
    {
        await ClickInBags("iv_vd_name");
        await Game.Type(sign);
    }

    /// <summary>Uses the box of the player's stall, which has to be near; that brings up the stall page.</summary>
    public async Task LookAtOwnStall()
    {
        await Game.Press(Key.F);
        await Game.Until(() => QelInventoryWindow.InVendMode);
        await Painted();
    }

    /// <summary>Presses a button that asks before it acts, and says yes.</summary>
    public async Task ClickAndAgree(string name)
    {
        await ClickInBags(name);
        await Agree();
        await Painted();
    }

    /// <summary>Puts on what is carried, each in its usual place.</summary>
    public async Task PutOn(params string[] names)
    {
        foreach (var name in names)
        {
            Carried(name).Activate();
            await Painted();
        }
    }

    public async Task OpenWardrobe()
    {
        await OpenBags();
        await ClickInBags("iv_tab_4");
        await Game.Seconds(0.8);
    }

    /// <summary>Brings another player near, with a sword in hand and the Moon Sabre in the gallery.</summary>
    public async Task<Selvane.SelvaneObjectNode> MeetSkinOwner(string name)
    {
        long id = 0;
        InRealm(world =>
        {
            var other = world.Companion(name);
            id = other.Id;
            world.TakeTo(other, Guest.Instance, Guest.Place + new Realm.Place(1.2f, 0, 2.5f));
            other.Turn = Realm.Turn.Facing(150);
            other.StepTo(other.Place);
            foreach (var item in (string[])["Reedcutter", "Moon Sabre"])
            {
                world.Ledger.Deal().Give(other, item).Close();
                other.Use(other.Belongings.In(Realm.Area.Bags).First(carried => world.Ledger.DefinitionOf(carried).Name == item));
            }
        });
        await Game.Until(() => World.GetObjectNode(id) is { CreatedGo: true });
        await Painted();
        return World.GetObjectNode(id)!;
    }

    /// <summary>Another player sends what a client sends when skins are picked.</summary>
    public Task LetWear(string name, string skins)
    {
        InRealm(world => world.Companion(name).Ask(QelSkinWear.WireSubtype, new() { ["verb"] = "skinwear", ["data"] = skins }));
        return Painted();
    }

    /// <summary>Drags across one of the window's stages, so far that what stands there turns by so many degrees.</summary>
    public async Task TurnStage(string seatName, float degrees)
    {
        const float DegreesPerUnit = 0.4f;
        var seat = Bags.Need(seatName);
        var from = seat.Panel!.ToScreen(seat.PanelArea.Centre);
        var to = from + new Vector2(degrees / DegreesPerUnit * seat.Panel.PixelsPerUnit, 0);
        await Game.Point(InputKind.PointerMove, from);
        await Game.Point(InputKind.PointerDown, from);
        await Game.Point(InputKind.PointerMove, to);
        await Game.Point(InputKind.PointerUp, to);
        await Game.Frames(3);
    }

    /// <summary>Clicks the wardrobe's card of a skin.</summary>
    public Task PickSkin(string name) =>
        ClickInBags(Bags.FindAll<Button>("wdc").First(card => card.IsShown && Says(card.Need<Label>("n").Text, name)).Name);
}
