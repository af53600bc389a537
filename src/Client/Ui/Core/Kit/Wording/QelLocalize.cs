using Selvane;

namespace Qel;

/// <summary>
/// Shows every window in the player's language. Windows write English and read back English; only what stands on the screen is translated.
/// Chat and whatever carries "qel-noloc" are left alone; so is what the player types, which is no label.
/// </summary>
public static class QelLocalize
{
    /// <param name="Display">What pickers show, in the language itself.</param>
    /// <param name="Name">What is stored and announced, and the name of its folder of texts.</param>
    public sealed record Language(string Display, string Name, string Code);

    public static IReadOnlyList<Language> Languages { get; } =
    [
        new("ENGLISH", "English", "en"),
        new("ESPAÑOL", "Spanish", "es"),
        new("BAHASA INDONESIA", "Indonesian", "id"),
        new("FILIPINO", "Filipino", "fil"),
        new("日本語", "Japanese", "ja"),
        new("简体中文", "Chinese (Simplified)", "zh-CN"),
    ];

    static readonly HashSet<string> SkipClasses = ["qel-noloc", "ch__prev", "ch__log", "chat-text", "chat-message"];

    /// <summary>None while English is spoken.</summary>
    static PhraseBook? table;

    /// <summary>Every window shows the language of this name now.</summary>
    public static event Action<string>? LanguageChanged;

    public static string CurrentLanguage => Translations.Current;

    public static int CurrentIndex =>
        Languages.Index().FirstOrDefault(entry => entry.Item.Name.Equals(CurrentLanguage, StringComparison.OrdinalIgnoreCase)).Index;

    /// <summary>The translation of a text, or the text itself: for the pieces of what code puts together.</summary>
    public static string T(string english) => table is null || string.IsNullOrEmpty(english) ? english : table.Translate(english);

    /// <summary>
    /// The translation of a word that means several things in English: as "State/OPEN" a door is open, on a button it opens something.
    /// </summary>
    public static string T(string english, string sense) => table is null ? english : Translations.Find($"{sense}/{english}") ?? table.Translate(english);

    /// <summary>Whether a text holds what the player looks for, as it is written or as it is shown.</summary>
    public static bool Holds(string english, string sought) =>
        english.Contains(sought, StringComparison.OrdinalIgnoreCase) || T(english).Contains(sought, StringComparison.OrdinalIgnoreCase);

    /// <summary>Switches to one of <see cref="Languages"/>, for this run and the next.</summary>
    public static void SetLanguage(int index)
    {
        if (Languages.ElementAtOrDefault(index) is not { Name: var name }) return;
        SelvaneSettings.Instance?.GetGeneralSettings().language = name;
        Preferences.Set("Language", name);
        Preferences.Save();
        var before = CurrentLanguage;
        Translations.Current = name;
        // A change has refreshed already.
        if (CurrentLanguage == before) Refresh();
        SelvaneEventSystem.DispatchEvent(EVENTS.UPDATE_LANGUAGE, name);
    }

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot()
    {
        TextElement.Translate = static (label, text) =>
            table is null || IsExempt(label) ? text : table.Translate(text, isTitle: label.Resolved.TextCase == TextCase.Title);
        CanvasLabel.Translate = T;
        TextElement.WordingClasses.UnionWith(SkipClasses);
        Translations.Changed += Refresh;
        Refresh();
    }

    static void Refresh()
    {
        // A player who is lost in a language must still find the own one in the picker.
        var never = Languages.SelectMany(language => new[] { language.Display, language.Name });
        table = CurrentLanguage == Translations.English ? null : new(Translations.Terms, never);
        TextElement.RefreshAll();
        CanvasLabel.RefreshAll();
        LanguageChanged?.Invoke(CurrentLanguage);
    }

    static bool IsExempt(Element label)
    {
        for (var at = label; at is not null; at = at.Parent)
            if (at.Classes.HasAny(SkipClasses)) return true;
        return false;
    }
}
