using Qel;

namespace Tests;

/// <summary>The almanac, worked by the pointer.</summary>
public sealed class Almanac(Visit visit)
{
    public QelAlmanacWindow Window { get; } = QelAlmanacWindow.Instance!;

    public Element this[string name] => Window.Need(name);

    public string Text(string label) => Window.Need<Label>(label).Text;

    /// <summary>The texts of all that is shown with a class.</summary>
    public string[] Texts(string withClass) => [.. Window.Root.FindAll<TextElement>(withClass).Where(text => text.IsShown).Select(text => text.Text)];

    /// <summary>Turns to something on the rail, by its name, and opens the group that it is in.</summary>
    public async Task TurnTo(string name, string? group = null)
    {
        if (Entry(name) is null && group is not null) await Press(Entry(group)!);
        await Press(Entry(name) ?? throw new InvalidOperationException($"\"{name}\" is not on the rail: {string.Join(", ", Texts("rw-ri__t"))}"));
    }

    /// <summary>Presses a button by its caption.</summary>
    public Task Press(string caption) => Press(Window.Root.FindAll<Button>().First(button => button.IsShown && button.Text == caption));

    public Task Press(string withClass, int place) => Press(Window.Root.FindAllByClass(withClass).Where(element => element.IsShown).ElementAt(place));

    public async Task Press(Element element)
    {
        element.SelfAndAncestors.OfType<ScrollView>().FirstOrDefault()?.ScrollTo(element);
        await visit.Game.Frames(2);
        await visit.Game.Click(element);
        await Settle();
    }

    /// <summary>The realm has answered, and what comes in has come to rest.</summary>
    public async Task Settle()
    {
        await visit.Answered();
        await visit.Painted();
        await visit.Game.Seconds(0.6);
    }

    Element? Entry(string name) =>
        Window.Root.FindAllByClass("er").Find(entry => entry.Need<Label>("title").Text.Equals(QelLocalize.T(name), StringComparison.OrdinalIgnoreCase));
}

public sealed partial class Visit
{
    public async Task<Almanac> OpenAlmanac()
    {
        await Game.Until(() => QelServerClock.Known);
        Door<IAlmanacDoor>.Window!.OpenEvents();
        var almanac = new Almanac(this);
        await almanac.Settle();
        return almanac;
    }
}
