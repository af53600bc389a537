/*
 * Turns recent recipients, friends, guild and party members into a short row of clickable chips.
 * RememberRecipient stores the recent names in a preference under the character's key.
 * BuildSuggest reads them back, joins the other sources and shows or hides the host. Paint hands
 * the list last built to the keyed view, so BuildSuggest has to run first for new names to appear.
 */
using Selvane;

namespace Qel;

/// <summary>Suggests players to write to: the last recipients, friends, and the members of guild and party.</summary>
sealed class Recipients
{
    const int RecentMax = 6, SuggestMax = 8;
    const char Separator = '\u001F';

    sealed record Suggest(string Name, string Sub);

    readonly Element host;
    readonly KeyedList<string, Suggest> suggestions;
    List<Suggest> suggests = [];
    string chosen = "";

    public Recipients(Element host, Action<string> choose)
    {
        this.host = host;
        suggestions = new(host, "mail/suggestion", static one => one.Name, BindSuggestion)
        {
            SelectedClass = null,
            Clicked = (one, _) =>
            {
                QelUIAudio.Tick();
                choose(one.Name);
            },
        };
    }

    static string RecentKey => CharacterKey.Of("qel.mail.recent.", QelSafeClient.PlayerOid);

    /// <summary>The latest first.</summary>
    static string[] LoadRecent() => Preferences.GetText(RecentKey).Split(Separator, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Puts the name in front and then drops its later double, ignoring case, so a known recipient
    /// moves up instead of appearing twice: "b" on A, B, C gives b, A, C. A seventh name falls off
    /// the end.
    /// </summary>
    public static void RememberRecipient(string name)
    {
        var recent = LoadRecent().Prepend(name).Distinct(StringComparer.OrdinalIgnoreCase).Take(RecentMax);
        Preferences.Set(RecentKey, string.Join(Separator, recent));
    }

    /// <summary>Friends may have come and gone since the last letter.</summary>
    public void BuildSuggest()
    {
        Suggest[] candidates =
        [
            .. LoadRecent().Select(static name => new Suggest(name, "RECENT")),
            .. (SelvaneSocial.Instance?.Friends ?? []).Select(static one => new Suggest(one.name, one.status ? "FRIEND · ONLINE" : "FRIEND")),
            .. (SelvaneGuild.Instance?.Members ?? []).Select(static one => new Suggest(one.name, "ASHRAM")),
            .. (SelvaneGroup.Instance?.Members ?? []).Select(static one => new Suggest(one.name, "PARTY")),
        ];
        // DistinctBy keeps the first of equal names, so the order of the sources decides the
        // caption: a friend written to lately reads RECENT. The cut comes last; six recent names
        // leave two places for the rest.
        suggests = [.. candidates.Where(static one => one.Name.Length > 0 && one.Name != QelSafeClient.Player?.Name)
            .DistinctBy(static one => one.Name, StringComparer.OrdinalIgnoreCase).Take(SuggestMax)];
        host.Displayed = suggests.Count > 0;
    }

    /// <param name="recipient">Who is marked among them.</param>
    public void Paint(string recipient)
    {
        chosen = recipient;
        suggestions.Show(suggests);
    }

    void BindSuggestion(Element chip, Suggest one)
    {
        var initial = one.Name.FirstOrDefault(char.IsLetterOrDigit, '?');
        chip.Name = $"ml_sug_{suggests.IndexOf(one)}";
        chip.Classes.Set("sug--on", one.Name.Equals(chosen, StringComparison.OrdinalIgnoreCase));
        chip.Need<Label>("initial").Plain = $"{char.ToUpperInvariant(initial)}";
        chip.Need<Label>("name").Plain = one.Name;
        chip.Need<Label>("sub").Text = one.Sub;
    }
}
