using Selvane;

namespace Qel;

// The two pages that take the window over: the player's own stall, and the wardrobe. At most one is on, and none while the window is closed.
public sealed partial class QelInventoryWindow : IVendDoor
{
    const string WardrobeSuppressor = "wardrobe";

    StallPage stallPage = null!;
    /// <summary>Null for a layout that has none; skins are then worn from their sockets.</summary>
    WardrobePage? wardrobePage;

    /// <summary>The wardrobe alone fills the screen.</summary>
    public override string? Suppressor => face is { IsWardrobe: true } ? WardrobeSuppressor : null;

    /// <summary>The stall page has lent the bags, and is to be found again afterwards.</summary>
    bool vendWaits;

    public static bool InVendMode => Instance is { face.IsVend: true };
    public static bool InWardrobe => Instance is { face.IsWardrobe: true };

    public static void OpenVend() => Instance?.EnterVend();

    void IVendDoor.OpenVend() => EnterVend();

    public static void OpenWardrobe()
    {
        Open();
        if (IsOpen) Instance!.EnterWardrobe();
    }

    void VendAttach(Wiring wiring)
    {
        QelVendState.Changed += PaintSoon;
        QelVendState.Said += OnVendSaid;
        QelVendState.PermitArrived += OnVendPermitArrived;
        StallHost.OwnStallViewed += OnOwnStallViewed;
        QelSkinWear.Changed += OnSkinsChanged;
        wiring.AtEnd(() =>
        {
            QelSkinWear.Changed -= OnSkinsChanged;
            StallHost.OwnStallViewed -= OnOwnStallViewed;
            QelVendState.PermitArrived -= OnVendPermitArrived;
            QelVendState.Said -= OnVendSaid;
            QelVendState.Changed -= PaintSoon;
        });
    }

    /// <summary>A licence is redeemed from the bags, so outside the stall page the answer is a note of the window. Unseen it goes to the chat.</summary>
    void OnVendSaid(string line)
    {
        if (face.IsVend) stallPage.OnVendSaid(line);
        else if (IsOpen) desk.Note(line);
        if (!IsInSight) SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SYSTEM, line);
    }

    /// <summary>A sale shows in the purse first.</summary>
    void FollowSales()
    {
        if (face.IsVend) QelVendState.AskForCounter();
    }

    void OnVendPermitArrived(int wares) => EnterVend();

    void OnOwnStallViewed()
    {
        if (!face.IsVend) EnterVend();
    }

    void OnSkinsChanged()
    {
        if (face.IsWardrobe) PaintSoon();
    }

    void BuildModes(Wiring wiring)
    {
        stallPage = new(wiring, Need("iv_vd"), Need("iv_vd_pop"), source, stage as IPropStage, PaintSoon);
        wardrobePage = Root.Find("iv_wd") is { } page
            ? new(wiring, page, source) { Repaint = PaintSoon, TriedOn = () => figure.Refresh(), Report = InventoryDesk.Answer }
            : null;
        figure = new(wiring, Root, stage, face, stallPage.View, wardrobePage?.View);
        figure.WireSeat(wiring, stallPage.Seat);
        wiring.Tap(Need("iv_vd_back"), BackFromVend);
        wiring.Tap(Need("iv_vend"), EnterVend);
        if (wardrobePage is null) return;
        figure.WireSeat(wiring, wardrobePage.Seat);
        wiring.Click(Need("iv_wd_x"), ExitWardrobe);
    }

    void EnterVend()
    {
        vendWaits = false;
        if (Door<IStallDoor>.Window is { IsOpen: true } stall) stall.Close();
        Open();
        if (!IsOpen) return;

        ExitWardrobe();
        face.IsVend = true;
        face.IsNarrow = false;
        isUnfolded = source.IsTrading;
        commerceByTrade = false;
        petPage.Popup.Close();
        ItemCards.HideCards();
        QelUIAudio.Open();
        stallPage.Enter();
        QelVendState.AskForCounter();
        PaintSoon();
    }

    /// <summary>The player keeps the item that gave the permit, and the next stall is an ordinary one.</summary>
    void BackFromVend()
    {
        Router.CountOnce();
        QelVendState.DropPermit();
        ExitVend();
    }

    /// <summary>A stall or a merchant needs the bags now. Afterwards the player finds the page as it was left.</summary>
    void LendBags()
    {
        vendWaits |= face.IsVend;
        ExitVend();
        ExitWardrobe();
    }

    void ReturnToVend()
    {
        if (vendWaits && IsOpen && !face.IsNarrow) EnterVend();
    }

    void ExitVend()
    {
        if (!face.IsVend) return;
        face.IsVend = false;
        stallPage.Leave();
        PaintSoon();
    }

    void EnterWardrobe()
    {
        if (wardrobePage is null)
        {
            desk.Note("The Wardrobe is not in this build of the window.");
            return;
        }
        ExitVend();
        face.IsWardrobe = true;
        QelHudSystem.Instance?.SetSuppressor(WardrobeSuppressor, true);
        petPage.Popup.Close();
        ItemCards.HideCards();
        QelUIAudio.Open();
        wardrobePage.Enter();
        PaintSoon();
    }

    void ExitWardrobe()
    {
        if (!face.IsWardrobe) return;
        wardrobePage!.Leave();
        face.IsWardrobe = false;
        QelHudSystem.Instance?.SetSuppressor(WardrobeSuppressor, false);
        if (IsOpen) QelUIAudio.Unequip();
        PaintSoon();
    }

    /// <summary>One step back for each Escape. False when the window shows its usual face.</summary>
    bool LeaveMode()
    {
        if (face.IsWardrobe) ExitWardrobe();
        else if (!face.IsVend) return false;
        else if (stallPage.IsChoosingSkin) stallPage.CloseSkinPop();
        else BackFromVend();
        return true;
    }
}
