namespace Qel;

// The bags alone, beside a merchant or a stall: when that narrow face is shown.
public sealed partial class QelInventoryWindow
{
    bool stallBeside;

    protected override GameWindow? Neighbour => stallBeside ? Door<IStallDoor>.Window as GameWindow : null;

    // The narrow face, or the window, was asked for by this one, which may take it back.
    bool commerceByTrade, compactByStall, openedByStall;
    /// <summary>The player has made it wide beside this merchant, and means items by a click again, not their sale.</summary>
    bool isUnfolded;

    /// <summary>The merchant's window has closed.</summary>
    public static void CommerceEnded()
    {
        if (Instance is not { } window) return;
        (window.source as SelvaneInventorySource)?.EndTrading();
        window.FollowTrade();
        window.PaintSoon();
    }

    /// <summary>The stall window has opened, or closed.</summary>
    public static void StallBeside(bool on)
    {
        if (Instance is not { } window || window.stallBeside == on) return;
        window.stallBeside = on;
        if (on) window.JoinStall();
        else window.LeaveStall();
        window.PaintSoon();
    }

    void JoinStall()
    {
        LendBags();
        if (!face.IsNarrow)
        {
            face.IsNarrow = true;
            commerceByTrade = false;
            compactByStall = true;
        }
        if (!IsOpen) openedByStall = ToggleChecked();
    }

    void LeaveStall()
    {
        if (compactByStall && !commerceByTrade) face.IsNarrow = false;
        if (openedByStall) Close();
        compactByStall = openedByStall = false;
        ReturnToVend();
    }

    void FollowTrade()
    {
        isUnfolded &= source.IsTrading;
        if (source.IsTrading && !face.IsNarrow && !isUnfolded)
        {
            // A tap is to sell now, and not to lay out a stall.
            LendBags();
            if (IsBuilt) petPage.Popup.Close();
            face.IsNarrow = commerceByTrade = true;
        }
        else if (!source.IsTrading && commerceByTrade)
        {
            face.IsNarrow = commerceByTrade = false;
            ReturnToVend();
        }
    }

    void TurnNarrow()
    {
        // The narrow face has room for neither.
        ExitVend();
        petPage.Popup.Close();
        face.IsNarrow = !face.IsNarrow;
        isUnfolded = source.IsTrading && !face.IsNarrow;
        commerceByTrade = false;
        PaintSoon();
    }
}
