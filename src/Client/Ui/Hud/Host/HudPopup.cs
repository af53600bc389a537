namespace Qel;

/// <summary>A place for one small layer over the HUD. Escape closes it, and so does the next one that opens here.</summary>
sealed class HudPopup
{
    readonly Wiring wiring = new();
    Element? shown;

    public bool IsOpen => shown is { Panel: not null };

    public Element Open(Element root, string layout)
    {
        Close();
        shown = Layout.Need(layout).CreateOne();
        root.Add(shown);
        wiring.Escape(root.Panel?.Order ?? 0, () =>
        {
            var wasSeen = shown is { IsShown: true };
            Close();
            return wasSeen;
        });
        return shown;
    }

    /// <summary>Lets a press of the left button anywhere else close it, and still do what it does there.</summary>
    public void CloseOnPressElsewhere()
    {
        if (shown is not { } popup) return;
        var openedIn = Clock.Frame;
        wiring.Every(popup, 0, () =>
        {
            if (Clock.Frame > openedIn && Input.WasPressed(Key.Mouse0) && !popup.Holds(Router.Pick(Input.Pointer) as Element)) Close();
        });
    }

    public void Close()
    {
        wiring.Dispose();
        shown?.RemoveFromParent();
        shown = null;
    }
}
