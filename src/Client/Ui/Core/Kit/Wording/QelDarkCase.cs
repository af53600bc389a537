/*
 * Boot hooks Fix into TextElement.SetCase before the first scene. Fix judges a label by its
 * classes and its ancestors, walking up through Parent from the label itself. Only the returned
 * text changes.
 */
namespace Qel;

/// <summary>
/// Shows the captions of buttons, tabs and chips in capitals on the dark screens. A label with "rw-keep" stays as it was written.
/// </summary>
public static partial class QelDarkCase
{
    const string KeepClass = "rw-keep";
    const StringComparison AnyCase = StringComparison.OrdinalIgnoreCase;

    /// <summary>How many elements above a label may be its button.</summary>
    const int ButtonDepth = 3;

    static readonly HashSet<string> DarkRoots =
        ["k-dark", "inventory-screen", "dialogue-screen", "merchant-screen", "vault-screen", "dc-screen", "ov-screen", "qel-tt"];

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot()
    {
        TextElement.SetCase = Fix;
        TextElement.WordingClasses.UnionWith([KeepClass, .. DarkRoots]);
        TextCases.Abbreviations.UnionWith(["VIP", "VVIP"]);
    }

    static string Fix(TextElement label, string text)
    {
        if (label.Classes.Has(KeepClass) || !IsOnDarkScreen(label) || !IsButtonWord(label)) return text;
        // Capitals would alter the tags of rich text too, so such text is left whole; so is "x3",
        // with its single letter.
        return label.RichText && text.Contains('<') || text.Count(char.IsLetter) < 2 ? text : text.ToUpperInvariant();
    }

    static bool IsOnDarkScreen(Element label)
    {
        var dark = false;
        // Goes on to the root even after a dark class is found, since a text field further up
        // still rules the label out.
        for (var at = label; at is not null; at = at.Parent)
        {
            if (at is TextField) return false;
            dark = dark || at.Classes.HasAny(DarkRoots);
        }
        return dark;
    }

    static bool IsButtonWord(Element? at)
    {
        // Depth 0 is the label itself, so at most four elements are checked.
        for (var depth = 0; at is not null && depth <= ButtonDepth; depth++, at = at.Parent)
            if (at is Button || at.Classes.Any(IsButtonClass)) return true;
        return false;
    }

    static bool IsButtonClass(string name)
    {
        // "k-tab-t" passes by its ending and "tab__title" by "tab__t", but "tab-title" fails.
        return name.EndsWith("-t", AnyCase) && (Has("tab") || Has("btn") || Has("chip") || Has("b-t"))
            || Has("tab__t") || Has("__b-t") || Has("btn-t");

        bool Has(string word) => name.Contains(word, AnyCase);
    }
}
