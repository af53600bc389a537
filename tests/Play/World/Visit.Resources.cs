using Qel;

namespace Tests;

// The resources window, used with the pointer.
public sealed partial class Visit
{
    public QelResourcesWindow ResourcesWindow => QelResourcesWindow.Instance!;

    /// <summary>Through the menu, and then by the tab of a page.</summary>
    public async Task OpenResources(string page)
    {
        await Game.Until(() => Hud.IsShown && GameWindow.IsWorldReady);
        QelMainMenu.Open();
        await Game.Seconds(0.6);
        await Game.Click(QelMainMenu.Instance!.Need("mnu_resources"));
        await Answered();
        await Game.Seconds(0.6);
        await InResources($"rs_tab_{page}");
    }

    public Task InResources(string button) => InResources(ResourcesWindow.Need(button));

    /// <summary>Scrolls to a control, presses it, and waits for what the realm says to that.</summary>
    public async Task InResources(Element control)
    {
        control.SelfAndAncestors.OfType<ScrollView>().FirstOrDefault()?.ScrollTo(control);
        await Game.Seconds(0.05);
        await Game.Click(control);
        await Answered();
        await Game.Seconds(0.45);
    }

    /// <summary>The row, tile or card of a class in which a text begins so.</summary>
    public Element ResourcesRow(string rowClass, string text) => ResourcesWindow.Root.FindAllByClass(rowClass)
        .First(row => row.IsShown && row.FindAll<Label>().Any(label => label.Text.StartsWith(text, StringComparison.Ordinal)));

    public string ResourcesText(string label) => ResourcesWindow.Need<Label>(label).Text;
}
