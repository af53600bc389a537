using Qel;

namespace Tests;

// The inventory window, as tests and stations reach it.
public sealed partial class Visit
{
    public Element Bags => QelInventoryWindow.Instance!.Root;

    /// <summary>The captions of the buttons on the card that is shown.</summary>
    public static string[] Verbs => QelTooltip.Visible ? [.. VerbButtons.Select(button => button.Find<Label>()!.Text)] : [];

    /// <summary>The names of the items in the grid, in its order.</summary>
    public string[] NamesInTheGrid => [.. FilledCells.Where(cell => cell.Ref.IsBagCell).Select(cell => cell.Ref.item!.name)];

    static List<Button> VerbButtons => Card.FindAll<Button>("qel-tt__act");
    IEnumerable<SlotCell> FilledCells => Bags.FindAll<SlotCell>().Where(cell => cell.IsShown && !cell.Ref.IsEmpty);

    public string BagsText(string name) => Read(Bags.Need<Label>(name));

    /// <summary>The first cell of the grid that shows an item of this name.</summary>
    public Element Cell(string name) => FilledCells.First(cell => cell.Ref.IsBagCell && Says(cell.Ref.item!.name, name));

    public Element Socket(string slot) => Bags.FindAll<EquipSocket>().First(socket => socket.Slot == slot);

    /// <summary>Types short cuts of the realm, such as "give Small Amrita 5", and waits for what they bring.</summary>
    public Task Arrange(params string[] shortCuts)
    {
        foreach (var line in shortCuts) InRealm(world => world.Try(Guest, line));
        return Painted();
    }

    public async Task OpenBags()
    {
        await Game.Until(() => GameWindow.IsWorldReady);
        await Game.Press(Key.I);
        await Answered();
        await Game.Seconds(0.5);
    }

    /// <summary>Before its first opening: gives the window a layout that lacks a line of its own.</summary>
    public static void CutFromTheBags(string line)
    {
        var text = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content/layouts/inventory/window.xml"));
        Resources.Add("inventory/window", Layout.Parse(text.Replace(line, "")));
    }

    /// <summary>Clicks an element of the window by its name.</summary>
    public async Task ClickInBags(string name)
    {
        await Game.Click(Bags.Need(name));
        await Painted();
    }

    /// <summary>Clicks a cell, and leaves so much time that the next click is no double one.</summary>
    public async Task OpenCard(Element cell)
    {
        await Game.Click(cell);
        await Game.Seconds(0.4);
    }

    /// <summary>Opens a cell's card and presses one of its buttons.</summary>
    public async Task Choose(Element cell, string verb)
    {
        await OpenCard(cell);
        await Game.Click(VerbButtons.First(button => button.Find<Label>()!.Text == verb));
        await Painted();
    }

    public async Task DoubleClick(Element cell)
    {
        await Game.Click(cell);
        await Game.Click(cell);
        await Painted();
    }

    /// <summary>Waits for the realm, then for the event that its answer raises and the paint that follows.</summary>
    public async Task Painted()
    {
        await Answered();
        await Game.Frames(3);
    }
}
