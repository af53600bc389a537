/*
 * Paints the button from a PvpMark, once at creation and then only in frames where the mark's
 * Update returns true; clicks go to the mark, which also decides whether the button shows.
 */
namespace Selvane;

/// <summary>An outlaw's button for fights between players.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasPvpButton : CanvasPart
{
    public Picture? enterPvpSprite, exitPvpSprite;
    public CanvasPicture? buttonImage;

    readonly PvpMark mark = new();

    public void Clicked() => mark.Clicked();

    protected override void OnCreated() => Paint();

    protected override void OnFrame()
    {
        if (mark.Update()) Paint();
    }

    void Paint()
    {
        Get<CanvasGroup>()!.Shown = mark.IsOutlaw;
        buttonImage?.Picture = mark.Enter ? enterPvpSprite : exitPvpSprite;
    }
}
