using Qel;

namespace Tests;

// The window in which officers keep their ashram. No scene of the game holds it, so it is added to the one that the player is in.
public sealed partial class Visit
{
    public Element Chamber => QelAshramWindow.Instance!.Root;

    /// <summary>What the line at its foot says.</summary>
    public string ChamberStatus => Chamber.Need<Label>("as_status").Text;

    public async Task OpenChamber()
    {
        await Game.Until(() => Hud.IsShown);
        if (QelAshramWindow.Instance is null) _ = new SceneObject("Ashram").Add<QelAshramWindow>();
        QelAshramWindow.Open();
        await Answered();
        await Game.Seconds(0.6);
        await Painted();
    }

    public Task Turn(string face) => Press(Chamber.Need($"as_tab_{face}"));

    /// <summary>A row of one of its lists, by the name on it.</summary>
    public Element ChamberRow(string list, string name) =>
        Chamber.Need(list).Descendants.OfType<Label>().First(label => label is { Name: "name", IsShown: true } && Says(label.Text, name)).Parent!;

    public Task PressRow(string list, string name) => PressInSight(ChamberRow(list, name));

    /// <summary>Scrolls to it first.</summary>
    public async Task PressInSight(Element element)
    {
        element.SelfAndAncestors.OfType<ScrollView>().FirstOrDefault()?.ScrollTo(element);
        await Painted();
        await Press(element);
    }

    /// <summary>The button of an ashram at the gate.</summary>
    public Button ChamberHouse(string name) => ChamberRow("as_grows", name).Parent!.Need<Button>("act");

    /// <summary>A verb of the house, or of the chosen member.</summary>
    public Element ChamberVerb(string name) =>
        Chamber.Descendants.OfType<Button>().First(button => button.IsShown && Says(button.Find<Label>("text")?.Text, name));
}
