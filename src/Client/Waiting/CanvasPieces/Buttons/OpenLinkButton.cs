namespace Selvane;

/// <summary>Opens a web page when its button is clicked.</summary>
public sealed class OpenLinkButton : Component
{
    public string linkUrl = "";

    CanvasButton? button;

    public void OpenLink() => Browser.Open(linkUrl);

    protected override void OnStarted()
    {
        button = Get<CanvasButton>();
        button?.Clicked += OpenLink;
    }

    protected override void OnDestroyed() => button?.Clicked -= OpenLink;
}
