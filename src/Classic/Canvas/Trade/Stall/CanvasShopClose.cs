namespace Selvane;

/// <summary>A button for whoever keeps a stall in person, which packs it up after a question.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasShopClose : CanvasPart
{
    public void Click()
    {
        if (OwnShops.IsKeeping) OwnShops.AskToClose(this, OwnShops.Kept);
    }

    protected override void OnFrame() => Get<CanvasGroup>()!.Shown = OwnShops.IsKeeping;
}
