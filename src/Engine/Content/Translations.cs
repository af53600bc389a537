namespace Diya;

/// <summary>
/// The game's texts in the languages of its players. A language is a folder "texts/languages/NAME" in the content folder, with a JSON file for each
/// feature that gives a text for each of its terms. Most terms are the English text itself; what a language leaves out is said in English.
/// </summary>
public static class Translations
{
    public const string English = "English";
    const string Folder = "texts/languages";

    static Dictionary<string, string> own = [], home = [];

    /// <summary>After the language has changed.</summary>
    public static event Action? Changed;

    public static IReadOnlyList<string> Languages { get; private set; } = [English];

    /// <summary>The name of the language that is spoken. One that the game does not have changes nothing.</summary>
    public static string Current
    {
        get;
        set
        {
            if (Match(value) is not { } known || known == field) return;
            field = known;
            own = Read(known);
            Fonts.Language = known == "Japanese" ? "ja" : "zh-Hans";
            Changed?.Invoke();
        }
    } = English;

    /// <summary>Every term that the spoken language has a text for, in the order of its files, with what it says in English.</summary>
    public static IEnumerable<(string Term, string English, string Text)> Terms =>
        own.Select(entry => (entry.Key, home.GetValueOrDefault(entry.Key, entry.Key), entry.Value));

    /// <summary>The language of that name, also without its region: "English (Canada)" is spoken as "English".</summary>
    public static string? Match(string language) => Known(language) ?? Known(language.Split(" (")[0]);

    /// <summary>The text of a term; null when there is none. A language may have it under its English text alone.</summary>
    public static string? Find(string term) =>
        own.GetValueOrDefault(term) ?? (home.GetValueOrDefault(term) is { } english ? own.GetValueOrDefault(english, english) : null);

    /// <summary>The text of a term, or the term itself.</summary>
    public static string Say(string term) => Find(term) ?? term;

    static string? Known(string language) => Languages.FirstOrDefault(known => known.Equals(language, StringComparison.OrdinalIgnoreCase));

    static Dictionary<string, string> Read(string language)
    {
        var texts = new Dictionary<string, string>();
        foreach (var file in ContentFiles.Below($"{Folder}/{language}"))
        {
            foreach (var (term, text) in Resources.Load<Dictionary<string, string>>(file) ?? [])
                if (!texts.TryAdd(term, text) && texts[term] != text) Log.Error($"\"{file}\" gives the term \"{term}\" a second text.");
        }
        return texts;
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        Changed = null;
        Languages = [English,
            .. ContentFiles.Below(Folder).Select(path => path[Folder.Length..].Split('/')[1]).Where(name => name != English).Distinct()];
        own = home = Read(English);
        Current = English;
    }
}
