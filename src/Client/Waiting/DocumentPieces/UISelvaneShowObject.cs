namespace Selvane;

/// <summary>A button that shows and hides an element of another document, by classes. No played scene has it.</summary>
[Needs(typeof(Document))]
public sealed class UISelvaneShowObject : Component
{
    public Document? objectToShow;
    public string visualElementToShowName = "Window";
    /// <summary>The class that hides is never taken away, so the sheet lets the one that shows win.</summary>
    public string classToShowName = "", classToHideName = "", classToChangeIconName = "";

    readonly Wiring wiring = new();
    Element? icon;
    bool showing;

    Element? Target => objectToShow.Live()?.Root?.Find(visualElementToShowName);

    protected override void OnEnabled()
    {
        var document = Get<Document>()!;
        document.Enabled = true;
        icon = document.Root?.Find("icon");
        if (document.Root?.Find("button") is { } button) wiring.On<Click>(button, OnClick, Way.Down);
        Set(Target, classToHideName, true);
    }

    protected override void OnDisabled() => wiring.Dispose();

    void OnClick(Click click)
    {
        showing = !showing;
        Set(Target, classToShowName, showing);
        Set(icon, classToChangeIconName, showing);
    }

    static void Set(Element? element, string name, bool on)
    {
        if (name.Length > 0) element?.Classes.Set(name, on);
    }
}
