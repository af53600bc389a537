using System.Diagnostics.CodeAnalysis;

namespace Qel;

// The two pages that take the window over: the player's own stall, and the wardrobe. At most one is on, and none while the window is closed.
public sealed partial class QelInventoryWindow : IVendDoor
{
    StallPage stallPage = null!;
    /// <summary>Null for a layout that has none; skins are then worn from their sockets.</summary>
    WardrobePage? wardrobePage;
    bool vendMode, vendWaits;

    [MemberNotNullWhen(true, nameof(wardrobePage))]
    bool WardrobeMode { get; set; }

    public static bool InVendMode => Instance is { vendMode: true };
    public static bool InWardrobe => Instance is { WardrobeMode: true };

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

    /// <summary>A licence is redeemed from the bags, so outside the stall page the answer is a note of the window.</summary>
    void OnVendSaid(string line)
    {
        if (vendMode) stallPage.OnVendSaid(line);
        else Note(line);
    }

    /// <summary>A sale shows in the purse first.</summary>
    void FollowSales()
    {
        if (vendMode) QelVendState.AskForCounter();
    }

    void OnVendPermitArrived(int wares) => EnterVend();

    void OnOwnStallViewed()
    {
        if (!vendMode) EnterVend();
    }

    void OnSkinsChanged()
    {
        if (WardrobeMode) PaintSoon();
    }

    void BuildVend(Wiring wiring)
    {
        stallPage = new(wiring, Need("iv_vd"), Need("iv_vd_pop"), source, stage as IPropStage, PaintSoon);
        WireSeat(wiring, stallPage.Seat);
        wiring.Tap(Need("iv_vd_back"), BackFromVend);
        wiring.Tap(Need("iv_vend"), EnterVend);
    }

    void WardrobeBind(Wiring wiring)
    {
        wardrobePage = null;
        if (Root.Find("iv_wd") is not { } page) return;
        wardrobePage = new(wiring, page, source) { Repaint = PaintSoon, TriedOn = () => Wardrobe?.Refresh(), Report = Answer };
        WireSeat(wiring, wardrobePage.Seat);
        wiring.Click(Need("iv_wd_x"), ExitWardrobe);
    }

    void EnterVend()
    {
        vendWaits = false;
        if (Door<IStallDoor>.Window is { IsOpen: true } stall) stall.Close();
        Open();
        if (!IsOpen) return;

        ExitWardrobe();
        vendMode = true;
        commerce = false;
        commerceByTrade = false;
        petPage.Popup.Close();
        HideCards();
        QelUIAudio.Open();
        stallPage.Enter();
        QelVendState.AskForCounter();
        PaintSoon();
    }

    /// <summary>Whoever backs out keeps the item that gave the permit, and his next stall is an ordinary one.</summary>
    void BackFromVend()
    {
        QelVendState.DropPermit();
        ExitVend();
    }

    /// <summary>A stall or a merchant needs the bags now. Afterwards the player finds the page as it was left.</summary>
    void LendBags()
    {
        vendWaits |= vendMode;
        ExitVend();
        ExitWardrobe();
    }

    void ReturnToVend()
    {
        if (vendWaits && IsOpen && !commerce) EnterVend();
    }

    void ExitVend()
    {
        if (!vendMode) return;
        vendMode = false;
        stallPage.Leave();
        PaintSoon();
    }

    void EnterWardrobe()
    {
        if (wardrobePage is null)
        {
            Note("The Wardrobe is not in this build of the window.");
            return;
        }
        ExitVend();
        WardrobeMode = true;
        petPage.Popup.Close();
        HideCards();
        QelUIAudio.Open();
        wardrobePage.Enter();
        PaintSoon();
    }

    void ExitWardrobe()
    {
        if (!WardrobeMode) return;
        wardrobePage.Leave();
        WardrobeMode = false;
        if (IsOpen) QelUIAudio.Unequip();
        PaintSoon();
    }

    /// <summary>One step back for each Escape. False when the window shows its usual face.</summary>
    bool LeaveMode()
    {
        if (WardrobeMode) ExitWardrobe();
        else if (!vendMode) return false;
        else if (stallPage.IsChoosingSkin) stallPage.CloseSkinPop();
        else BackFromVend();
        return true;
    }
}
