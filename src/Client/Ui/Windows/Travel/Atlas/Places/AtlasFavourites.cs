namespace Qel;

/// <summary>The places that a character keeps, and where it went last. Both stay on the device, each by its <c>Place.key</c>.</summary>
sealed class AtlasFavourites
{
    public const int RecentMax = 8;
    const char KeySeparator = '\u001F';

    List<string> favs = [], recent = [];
    string favPrefsKey = "", recentPrefsKey = "";

    public IReadOnlyList<string> Kept => favs;
    public IReadOnlyList<string> Recent => recent;

    public void Load()
    {
        favPrefsKey = CharacterKey.Of("qel.atlas.fav.", QelSafeClient.PlayerOid);
        recentPrefsKey = CharacterKey.Of("qel.atlas.recent.", QelSafeClient.PlayerOid);
        favs = Read(favPrefsKey);
        recent = Read(recentPrefsKey);

        static List<string> Read(string key) =>
            [.. Preferences.GetText(key).Split(KeySeparator, StringSplitOptions.RemoveEmptyEntries).Distinct()];
    }

    /// <summary>Keeps a place, or lets it go.</summary>
    public void Toggle(string key)
    {
        if (!favs.Remove(key)) favs.Add(key);
        Preferences.Set(favPrefsKey, string.Join(KeySeparator, favs));
    }

    public void RememberJourney(string key)
    {
        recent = [.. recent.Prepend(key).Distinct().Take(RecentMax)];
        Preferences.Set(recentPrefsKey, string.Join(KeySeparator, recent));
    }
}
