/*
 * Builds the wing card and animates it by sliding a sheet of 8 frames, 4 to a row, behind a stage
 * that shows one. Make has to run before FlipWings has anything to turn. If the sheet cannot be
 * loaded, an item icon takes its place and wingImg is not set.
 */
using static Qel.KitElements;

namespace Qel;

/// <summary>The card of the golden wings in a VVIP's chest, on which they turn as in a flip book.</summary>
sealed class WingCard
{
    const string WingFlipPath = "UI/Patron/wingskin_flip";
    const int FlipFrames = 8, FlipCols = 4;

    /// <summary>All frames; its stage shows one of them.</summary>
    Element? wingImg;
    int wingFrame;

    public Element Make()
    {
        var sheet = Resources.Load<Picture>(WingFlipPath);
        var wings = Group(sheet is null ? "pt__wingico" : "pt__wingimg");
        if (sheet is null) PatronPieces.ShowItemIcon(wings, PatronPieces.WingItem());
        else (wingImg, wings.Style.BackgroundImage) = (wings, sheet);
        PaintWings();

        var words = Group("pt__wingwords",
            Words("VVIP WING SKIN", "pt__wingk"),
            Words("Golden wings in place of your Dru wings", "pt__wingt"),
            Words("Switch between them any time under GET VIP, and everyone around you sees the gold.", "pt__wings"));
        return Group("pt__wingcard", Group("pt__wingstage", wings, Words("VVIP GOLD SKIN", "pt__winglook")), words);
    }

    public void FlipWings()
    {
        // Skips the step when there is no sheet or the element is not on a panel.
        if (wingImg?.Panel is null) return;
        if (!CalmMotion.IsOn) wingFrame = (wingFrame + 1) % FlipFrames;
        PaintWings();
    }

    void PaintWings()
    {
        // Frame 6 gives row 1 and column 2, so the sheet moves to -200 percent left and -100
        // percent up. Calm motion shows frame 0 without losing wingFrame.
        var (row, column) = Math.DivRem(CalmMotion.IsOn ? 0 : wingFrame, FlipCols);
        wingImg?.Style.Left = Length.Percent(-100 * column);
        wingImg?.Style.Top = Length.Percent(-100 * row);
    }
}
