using Qel;
using Sample;

namespace Tests.Guards;

/// <summary>One way in which any window or reply can be wrong. A guard finds its subjects by itself, and names each that it catches.</summary>
public abstract class Guard
{
    readonly List<string> faults = [];
    Type[] planted = [];

    protected Visit Visit { get; private set; } = null!;
    protected Game Game => Visit.Game;

    /// <summary>Whatever stands in the set-up and can be opened.</summary>
    protected static IDoor[] Windows => [.. Scenes.FindComponents<IDoor>().Where(door => door is Component { IsActive: true })];

    /// <summary>Those that are tried one after another: of a game with faults that were planted, only the windows that have them.</summary>
    protected IDoor[] Suspects => planted.Length == 0 ? Windows : Array.FindAll(Windows, window => planted.Contains(window.GetType()));

    protected virtual Arrival Arrival => new();

    /// <summary>Plays the whole game and the sample in a set-up, with windows that a test has made wrong on purpose.</summary>
    public string[] Run(string ui, params Type[] planted)
    {
        this.planted = planted;
        var arrival = Arrival;
        Play(async game =>
        {
            BeforeLogin();
            foreach (var type in planted) Scenes.Kept.Add(type.Name, owner => owner.Add(type));
            Visit = await Visit.Begin(game, arrival with { Prepare = arrival.Prepare + (world => world.Get<Notebook>()) });
            await Visit.Answered();
            await Check();
        }, Visit.AtTheLogin(ui, typeof(NotesWindow)) with { Screen = ScreenKind.None });
        return [.. faults.Distinct()];
    }

    protected virtual void BeforeLogin() { }

    protected abstract Task Check();

    protected void Fault(object subject, string what) => faults.Add($"{subject as string ?? subject.GetType().Name} {what}");

    protected static Element? RootOf(IDoor window) => ((Component)window).Get<Document>()?.Root;

    /// <summary>Every text of every document, shown or not.</summary>
    protected static IEnumerable<TextElement> Texts => Panel.TopDown.SelectMany(panel => panel.Root.FindAll<TextElement>());

    /// <summary>The same of every canvas.</summary>
    protected static IEnumerable<CanvasLabel> CanvasTexts => Scenes.FindComponents<CanvasLabel>(inactive: true);

    /// <summary>False for a window that needs more than a living world, such as a partner to trade with.</summary>
    protected async Task<bool> Open(IDoor window, Action? atOnce = null)
    {
        window.Open();
        atOnce?.Invoke();
        if (!window.IsOpen) return false;
        await Settle();
        return window.IsOpen;
    }

    /// <summary>Until the answers are there and everything has stopped moving.</summary>
    protected async Task Settle()
    {
        await Visit.Answered();
        await Game.Seconds(0.5);
    }

    /// <summary>Opens each window in turn and goes through its tabs, looking at each page before and after the realm has answered.</summary>
    protected async Task LookEverywhere(Action look)
    {
        look();
        foreach (var window in Suspects)
        {
            if (!await Open(window, look)) continue;
            look();
            foreach (var tab in RootOf(window)?.FindAll<Element>().FindAll(IsTab) ?? [])
            {
                if (!window.IsOpen || !tab.IsShown) continue;
                await Game.Click(tab);
                look();
                await Visit.Answered();
                await Game.Frames(2);
                look();
            }
            window.Close();
            await Game.Seconds(0.2);
        }

        static bool IsTab(Element element) => element.Classes.Any(name => name is "k-tab" or "qel-tab" or "rw-ri");
    }
}
