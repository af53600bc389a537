using Qel;

namespace Tests.Guards;

/// <summary>Every window finds all its elements, and every class of the kit that a layout names has a rule.</summary>
public sealed class Names : Guard
{
    static readonly string[] kitBeginnings = ["k-", "rw-", "t-"];

    HashSet<string> ofTheKit = [], kitBlocks = [];

    protected override async Task Check()
    {
        ofTheKit = [.. RuledBy(Resources.Load<StyleSheet>("kit")!)];
        kitBlocks = [.. ofTheKit.Select(BlockOf)];
        Game.Expect("There is no ");
        Log.Written += Hear;
        try
        {
            // Also those that do not open without a partner or a merchant.
            foreach (var window in GameWindow.All.ToArray())
            {
                window.BuildOnce();
                FindRules(window, window.Root);
            }
            foreach (var name in DocumentFiles.LayoutNames) FindRules(name, Layout.Need(name).Create());
            await LookEverywhere(() => { });
        }
        finally
        {
            Log.Written -= Hear;
        }
    }

    void Hear(LogLine line)
    {
        if (line.Level == LogLevel.Error) Fault("The game says:", line.Text);
    }

    void FindRules(object owner, Element root)
    {
        var elements = root.Descendants.Prepend(root).ToArray();
        var unknown = elements.SelectMany(element => element.Classes).Where(name => IsNamedLikeTheKit(name) && !ofTheKit.Contains(name));
        foreach (var name in unknown.Except(elements.SelectMany(element => element.Sheets).Distinct().SelectMany(RuledBy)))
            Fault(owner, $"names the class \"{name}\", which has no rule (one without a look belongs into kit/95-marks.css)");
    }

    // Windows have blocks of their own that begin with "qel-", and controls bring parts that no layout names.
    bool IsNamedLikeTheKit(string name) =>
        kitBeginnings.Any(name.StartsWith) || (name.StartsWith("qel-") || BlockOf(name) == "win") && kitBlocks.Contains(BlockOf(name));

    static string BlockOf(string name) => name.Split(["__", "--"], StringSplitOptions.None)[0];

    static IEnumerable<string> RuledBy(StyleSheet sheet) =>
        sheet.Rules.SelectMany(rule => (SelectorPart[])[.. rule.Selector.Above, rule.Selector.Subject]).SelectMany(part => part.Classes);
}
