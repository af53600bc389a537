/*
 * Suggests names for the letter that is being written. BuildSuggest gathers recent recipients,
 * friends, guild and group members into one short list, which PaintEnvelope shows as chips; a
 * click passes the name to Address. OnSent calls RememberRecipient, which stores the recent names
 * per character in the preferences.
 */
using Selvane;

namespace Qel;

// Whom the player might want to write to.
public sealed partial class QelMailWindow
{
    const int RecentMax = 6, SuggestMax = 8;
    /// <summary>
    /// A control character, so that spaces and punctuation in a name do not split it on loading.
    /// </summary>
    const char Separator = '\u001F';

    sealed record Suggest(string Name, string Sub);

    KeyedList<string, Suggest> suggestions = null!;
    List<Suggest> suggests = [];

    static string RecentKey => CharacterKey.Of("qel.mail.recent.", QelSafeClient.PlayerOid);

    /// <summary>The latest first.</summary>
    static string[] LoadRecent() => Preferences.GetText(RecentKey).Split(Separator, StringSplitOptions.RemoveEmptyEntries);

    static void RememberRecipient(string name)
    {
        // Distinct keeps the first of equal names, so a repeated one moves to the front: Bo added
        // to Al, Bo, Cy gives Bo, Al, Cy. A seventh name drops off the end.
        var recent = LoadRecent().Prepend(name).Distinct(StringComparer.OrdinalIgnoreCase).Take(RecentMax);
        Preferences.Set(RecentKey, string.Join(Separator, recent));
    }

    void BuildSuggestions() => suggestions = new(parts["ml_sugg"], "mail/suggestion", static one => one.Name, BindSuggestion)
    {
        SelectedClass = null,
        Clicked = (one, _) =>
        {
            QelUIAudio.Tick();
            Address(one.Name);
        },
    };

    void BuildSuggest()
    {
        // The order matters: DistinctBy keeps the first entry of a name, so a friend who was
        // written to lately appears as RECENT.
        Suggest[] candidates =
        [
            .. LoadRecent().Select(static name => new Suggest(name, "RECENT")),
            .. (SelvaneSocial.Instance?.Friends ?? []).Select(static one => new Suggest(one.name, one.status ? "FRIEND · ONLINE" : "FRIEND")),
            .. (SelvaneGuild.Instance?.Members ?? []).Select(static one => new Suggest(one.name, "ASHRAM")),
            .. (SelvaneGroup.Instance?.Members ?? []).Select(static one => new Suggest(one.name, "PARTY")),
        ];
        // Empty names and the player's own are removed before the cut, so they use up none of the
        // eight places.
        suggests = [.. candidates.Where(static one => one.Name.Length > 0 && one.Name != QelSafeClient.Player?.Name)
            .DistinctBy(static one => one.Name, StringComparer.OrdinalIgnoreCase).Take(SuggestMax)];
        parts.Show("ml_sugg", suggests.Count > 0);
    }

    void BindSuggestion(Element chip, Suggest one)
    {
        // A name without any letter or digit gets a question mark.
        var initial = one.Name.FirstOrDefault(char.IsLetterOrDigit, '?');
        chip.Name = $"ml_sug_{suggests.IndexOf(one)}";
        chip.Classes.Set("sug--on", one.Name.Equals(Recipient, StringComparison.OrdinalIgnoreCase));
        chip.Need<Label>("initial").Plain = $"{char.ToUpperInvariant(initial)}";
        chip.Need<Label>("name").Plain = one.Name;
        chip.Need<Label>("sub").Text = one.Sub;
    }
}
