/*
 * Follows the "shieldUpdate" replies and shows the one shield whose name equals shieldName. Such a
 * reply carries the most and the rest of two parts, amount (sMax, sCur) and hit count (cMax,
 * cCur). ShowPart draws each of them, then the handler decides which part is visible and whether
 * the whole display is. Everything starts hidden, until the first matching reply.
 */
namespace Selvane;

/// <summary>The rest of one of the player's shields: of wounds, and of blows. A spent one is not shown.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasShieldDisplay : ListeningComponent
{
    /// <summary>The most of a shield that has no such part.</summary>
    const int NoPart = -1;

    public SceneObject? amountObject, hitCountObject;
    public CanvasPicture? imageAmountFill, imageHitCountFill;
    /// <summary>They show what is used up.</summary>
    public CanvasSlider? sliderAmountFill, sliderHitCountFill;
    public CanvasLabel? amountText, RichAmountText, hitCountText, RichHitCountText;

    /// <summary>The shield that it follows.</summary>
    public string shieldName = "";

    public CanvasGroup? canvasGroup;

    protected override void OnCreated()
    {
        canvasGroup ??= Get<CanvasGroup>();
        canvasGroup?.Opacity = 0;
        amountObject?.Active = false;
        hitCountObject?.Active = false;
        foreach (var fill in (ReadOnlySpan<CanvasPicture?>)[imageAmountFill, imageHitCountFill]) fill?.FillAmount = 0;
        foreach (var bar in (ReadOnlySpan<CanvasSlider?>)[sliderAmountFill, sliderHitCountFill]) bar?.SetSilently(0);
    }

    protected override void Listen(Wiring wiring) => wiring.Reply("shieldUpdate", HandleShieldListUpdate);

    void HandleShieldListUpdate(ReplyReader reply)
    {
        if (reply.Need<string>("name") != shieldName) return;
        int sMax = reply.Need<int>("sMax"), sCur = reply.Need<int>("sCur"), cMax = reply.Need<int>("cMax"), cCur = reply.Need<int>("cCur");
        SelvaneLogger.LogDebugMessage($"Shield {shieldName} sMax={sMax} sCur={sCur} cMax={cMax} cCur={cCur}");
        ShowPart(sCur, sMax, sliderAmountFill, imageAmountFill, amountText, RichAmountText);
        ShowPart(cCur, cMax, sliderHitCountFill, imageHitCountFill, hitCountText, RichHitCountText);
        // The amount is shown while some is left, and also when sMax is 0, where nothing can be
        // used up; an sMax of -1 hides it.
        amountObject?.Active = (sCur > 0 || sMax < 1) && sMax != NoPart;
        hitCountObject?.Active = cCur > 0;
        // One spent part hides the whole display: 0 of 200 amount does so even with 3 of 5 hits
        // left. This goes by opacity, so the object stays active and a later reply can show it
        // again.
        canvasGroup?.Opacity = sCur == 0 && sMax > 0 || cCur == 0 && cMax > 0 ? 0 : 1;
    }

    static void ShowPart(int left, int most, CanvasSlider? bar, CanvasPicture? fill, CanvasLabel? plain, CanvasLabel? rich)
    {
        // Guards the division; bar, fill and text then keep their former content.
        if (most <= 0) return;
        var share = (float)left / most;
        // With 50 of 200 left the share is 0.25: the picture is filled to 0.25 and the slider
        // stands at 0.75.
        bar?.SetSilently(1 - share);
        fill?.FillAmount = share;
        (plain, rich).Write($"{left} / {most}");
    }
}
