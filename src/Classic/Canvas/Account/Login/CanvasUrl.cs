namespace Selvane;

/// <summary>Buttons to the pages of the game's web site, and the way out.</summary>
public sealed class CanvasUrl : CanvasPart
{
    public void ClickCreateUrl() => SelvaneSettings.Instance!.ClickCreateUrl();
    public void ClickForgotUrl() => SelvaneSettings.Instance!.ClickForgotUrl();
    public void ClickWebPageUrl() => SelvaneSettings.Instance!.ClickWebPageUrl();
    public void ClickShopWebPageUrl() => SelvaneSettings.Instance!.ClickShopWebPageUrl();
    public void ClickClose() => Engine.Quit();
}
