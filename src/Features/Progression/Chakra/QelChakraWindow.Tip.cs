/*
 * Shows one tip at a time, with tipFor naming the card it belongs to, or null when it is hidden. A
 * second press on the same card closes it, and a press elsewhere in the window does too. Its place
 * is worked out only after layout, when its size is known.
 */
namespace Qel;

// What a chakra is good for, told beside its card when its "i" or its seal is pressed.
public sealed partial class QelChakraWindow
{
    const float TipGap = 18, TipMargin = 12;

    Element tipEl = null!;
    ChakraCard? tipFor;

    void BuildChakraTip(Wiring wiring)
    {
        tipEl = Need("ck_tip");
        // Were the tip hidden on these presses too, the click that follows would find tipFor empty
        // and open it again.
        wiring.On<PointerDown>(Root, press =>
        {
            // These toggle the tip with their click.
            if (!press.Target!.SelfAndAncestors.Any(static hit => hit.Classes.Has("ckc__info") || hit.Classes.Has("ck-seal"))) HideChakraTip();
        }, Way.Down);
    }

    void ToggleChakraTip(ChakraCard card)
    {
        QelUIAudio.Tick();
        if (tipFor == card) HideChakraTip();
        else ShowChakraTip(card);
    }

    void ShowChakraTip(ChakraCard card)
    {
        tipFor = card;
        Set("ck_tip_name", card.Root.Need<Label>("name").Text);
        Set("ck_tip_desc", card.Texts.Description);
        Set("ck_tip_rec", card.Texts.Recommendation);
        Need("ck_tip_name").Style.Colour = tipEl.Style.BorderLeftColour = card.Tint;
        tipEl.Displayed = true;
        // The new texts change the tip's size, which PlaceTipBeside needs.
        tipEl.Schedule.AfterLayout(() => PlaceTipBeside(Root.ToLocalArea(card.Info.PanelArea)));
    }

    /// <summary>False when none was shown.</summary>
    bool HideChakraTip()
    {
        var wasShown = tipFor is not null;
        tipFor = null;
        tipEl.Displayed = false;
        return wasShown;
    }

    void PlaceTipBeside(Rect anchor)
    {
        var size = tipEl.Box.Size;
        // Left of the anchor if there is room: with the anchor at 300 and a tip 300 wide, left is
        // -18, below the margin, so it goes to the right.
        var left = anchor.X - size.X - TipGap;
        var wanted = new Vector2(left < TipMargin ? anchor.Right + TipGap : left, anchor.Centre.Y - size.Y / 2);
        var margin = Vector2.One * TipMargin;
        // The outer Max wins, so a tip too large for the window keeps its top left corner in view.
        var corner = Vector2.Max(margin, Vector2.Min(wanted, Root.Box.Size - size - margin));
        (tipEl.Style.Left, tipEl.Style.Top) = (corner.X, corner.Y);
    }
}
