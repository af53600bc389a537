using Qel;

namespace Tests.Guards;

/// <summary>The realm lets no deal come off, and still every button is pressed: no window celebrates what has not happened.</summary>
public sealed class RefusedDeals : Guard
{
    protected override Arrival Arrival => new() { Inhabited = true };

    protected override async Task Check()
    {
        // There is something to hand in, to claim and to buy in most windows.
        await Visit.Arrange("level 60", "kit market", "kit money", "kit dailies", "kit events", "kit forge", "kit pass", "kit crafting",
            "quest Warden of the Shore", "quest done", "mission", "days 7", "points 5", "letters", "urn 9000", "topup 300", "patron 1");
        Visit.InRealm(static world => world.Switches.RefuseDeals = true);
        Game.Expect("there is no picture to capture");
        foreach (var window in Suspects)
        {
            if (await Open(window)) await PressAll(window);
            foreach (var open in Windows.Where(static open => open.IsOpen)) open.Close();
            await Game.Seconds(0.2);
        }
    }

    async Task PressAll(IDoor window)
    {
        HashSet<string> pressed = [];
        while ((window.IsOpen || await Open(window)) && Buttons(window).FirstOrDefault(button => pressed.Add(NameOf(button))) is { } button)
        {
            var name = NameOf(button);
            await Game.Click(button);
            await Game.Frames(2);
            if (QelOverlay.IsAsking) await Visit.Agree();
            await Visit.Answered();
            await Game.Frames(3);
            if (IsCelebrated()) Fault(window, $"celebrates what was refused, when {name} is pressed: wait for the answer");
            foreach (var other in Windows.Where(other => other != window && other.IsOpen)) other.Close();
        }
    }

    static IEnumerable<Button> Buttons(IDoor window) =>
        RootOf(window)?.FindAll<Button>().Where(static button => button.IsShown && button.EnabledInTree) ?? [];

    /// <summary>Rows of a list have the same name, but not the same words.</summary>
    static string NameOf(Button button) => $"\"{button.Name}\" {(button.Text.Length > 0 ? button.Text : button.Find<Label>()?.Text)}".TrimEnd();

    static bool IsCelebrated() => Panel.TopDown.SelectMany(static panel => panel.Root.Descendants).Any(static element =>
        element.Style.BackgroundImage == QelUIFx.Art(QelUIFx.Twinkle) && element.Parent?.Name != QelUIFx.MotesName
        || element.IsShown && element.Classes.Any(static name => name.EndsWith("--good", StringComparison.Ordinal)));
}
