namespace Qel;

/// <summary>Shared work of the hall's screens. They own no document, but serve every one in the scene that holds their elements.</summary>
static class HallScreens
{
    const string Spinning = "spin";

    /// <summary>In each document the element of that name, else the document's root when it looks like the screen.</summary>
    public static List<Element> FindMatchingRoots(string screenName, Predicate<Element> holdsTheScreen) =>
    [
        .. Scenes.FindComponents<Document>(inactive: true)
            .Select(document => document.Root is { } root ? root.Find(screenName) ?? (holdsTheScreen(root) ? root : null) : null)
            .OfType<Element>(),
    ];

    public static void ClickIfAny(this Wiring wiring, Button? button, Action action)
    {
        if (button is not null) wiring.Click(button, action);
    }

    /// <summary>Turns an ornament for good, every 16 ms, unless it turns already.</summary>
    public static void Spin(Element? ornament, float degPerTick)
    {
        if (ornament is null or { UserData: string }) return;
        ornament.UserData = Spinning;
        var angle = 0f;
        ornament.Schedule.Every(16, () =>
        {
            if (ornament.IsShown) ornament.Style.Rotate = angle = (angle + degPerTick) % 360;
        });
    }

    /// <summary>Lets a panel enter, and its children after it.</summary>
    public static void Reveal(Element? panel)
    {
        if (panel is null) return;
        panel.Classes.Remove("qel-in");
        panel.Classes.Add("qel-enter");
        panel.Schedule.Once(() => panel.Classes.Add("qel-in"), 16);
        QelUIMotionUI.Reveal(panel, 40, 8);
    }
}
