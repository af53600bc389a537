/*
 * Makes the pages of the window and paints them from the state in the shared InventoryFace. Paint
 * sets the classes of the dock first and then paints either the wardrobe or the usual frame.
 * BuildPages hands desk, figure and stallPage on to the new objects, so these must be set before
 * it, the last two by BuildModes.
 */
namespace Qel;

// The pages of the usual face.
public sealed partial class QelInventoryWindow
{
    InventoryDesk desk = null!;
    PurseLine purse = null!;
    FigurePane figure = null!;
    HeroPage heroPage = null!;
    SkinBar skinBar = null!;
    PetPage petPage = null!;
    ItemVerbs verbs = null!;
    ItemCards cards = null!;
    BagsPage bagsPage = null!;
    CellTaps taps = null!;

    /// <summary>
    /// The order follows the constructors: the verbs need the skin bar, the cards need the verbs,
    /// and the bags and taps need the cards.
    /// </summary>
    void BuildPages(Wiring wiring)
    {
        var (frame, doll) = (Need("iv_frame"), Need("iv_doll"));
        heroPage = new(doll, source, face);
        skinBar = new(wiring, doll, source, face, desk, figure);
        verbs = new(source, face, desk, skinBar);
        cards = new(frame, source, verbs);
        bagsPage = new(wiring, frame, source, autoSort, RimsOf(theme), face, desk, cards);
        petPage = new(wiring, Need("iv_pet"), pets, desk);
        taps = new(wiring, frame, bagsPage.Scroll, face, cards, verbs)
        {
            Cells = () => bagsPage.Cells.Concat(heroPage.Sockets),
            Selected = () =>
            {
                // A new choice repaints only what depends on it, and not the whole window.
                bagsPage.PaintSell();
                skinBar.Paint();
            },
            LaidOut = stallPage.VendTap,
        };
        wiring.Tap(Need("iv_allstats"), () => LeaveFor(static () => Door<IChakraDoor>.Window?.Open()));
        wiring.Tap(Need("iv_expand"), TurnNarrow);
        wiring.Click(Need("iv_pet_port"), () => cards.ShowDetail(source.Worn("Pet"), Need("iv_pet_port")));
    }

    static InvRarityBorders RimsOf(VelmoorUITheme? theme) => theme is null ? new() : new()
    {
        common = theme.commonBorder, uncommon = theme.uncommonBorder, limited = theme.limitedBorder,
        rare = theme.rareBorder, epic = theme.epicBorder, legendary = theme.legendaryBorder,
    };

    protected override void Paint()
    {
        PaintFace();
        if (face.IsWardrobe) PaintWardrobe();
        else PaintFrame();
    }

    /// <summary>
    /// The page cannot be null here, because EnterWardrobe turns this face on only after its own
    /// null check.
    /// </summary>
    void PaintWardrobe()
    {
        figure.ClearSkinStage();
        figure.Focus();
        wardrobePage!.PaintWardrobe();
        figure.Paint();
    }

    void PaintFrame()
    {
        // Comes before all else, since ShowsPet and ShowsHero read the group at this index. With
        // three groups, tab 3 falls back to 0.
        if (face.Tab >= source.EquipGroups.Count) face.Tab = 0;
        PaintHead();
        Need("iv_doll").Displayed = face.ShowsHero;
        petPage.Root.Displayed = face.ShowsPet;
        figure.Focus();
        if (face.IsVend) stallPage.PaintVendPage();
        else if (face.ShowsPet) petPage.PaintPet();
        else heroPage.Paint();
        skinBar.PushHandsToSkins();
        bagsPage.PaintItems();
        skinBar.Paint();
        figure.Paint();
        bagsPage.PaintBags();
        // Waits until the pages and bags are painted, so the card is judged by the items as they
        // are now.
        cards.DropStaleCard();
        FollowTabChange();
    }

    void PaintFace()
    {
        dock.Classes.Set("iv--compact", compact);
        dock.Classes.Set("iv--commerce", face.IsNarrow);
        // A merchant's trade goes before the stall, even while the stall window is open beside it.
        dock.Classes.Set("iv--stall", stallBeside && face.IsNarrow && !source.IsTrading);
        dock.Classes.Set("iv--vend", face.IsVend);
        dock.Classes.Set("iv--noconn", !source.IsConnected);
        dock.Classes.Set("iv--wardrobe", face.IsWardrobe);
    }

    void PaintHead()
    {
        Need<Label>("iv_title").Text = face.IsVend ? "Your stall" : "Inventory";
        Need<Label>("iv_mode").Text = face.IsVend ? "VEND" : face.IsNarrow ? "COMMERCE" : "EQUIPMENT";
        foreach (var (index, button) in tabs.Index())
        {
            button.Classes.Set("ivtab--on", index == face.Tab);
            button.Classes.Set("k-tab--on", index == face.Tab);
        }
        purse.PaintCoin();
    }
}
