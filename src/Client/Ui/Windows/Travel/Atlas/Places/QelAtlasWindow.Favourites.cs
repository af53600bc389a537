namespace Qel;

// The places that a character keeps, and where it went last. Both stay on the device; the window, and what it has read, go with the character.
public sealed partial class QelAtlasWindow
{
    const int RecentMax = 8;
    const char KeySeparator = '\u001F';

    List<string> favs = [], recent = [];
    string favPrefsKey = "", recentPrefsKey = "";

    void LoadFavourites()
    {
        favPrefsKey = CharacterKey.Of("qel.atlas.fav.", QelSafeClient.PlayerOid);
        recentPrefsKey = CharacterKey.Of("qel.atlas.recent.", QelSafeClient.PlayerOid);
        favs = Read(favPrefsKey);
        recent = Read(recentPrefsKey);

        static List<string> Read(string key) =>
            [.. Preferences.GetText(key).Split(KeySeparator, StringSplitOptions.RemoveEmptyEntries).Distinct()];
    }

    void SaveFavourites() => Preferences.Set(favPrefsKey, string.Join(KeySeparator, favs));

    void ToggleFavourite()
    {
        if (CurrentPlace() is not { } place) return;
        QelUIAudio.Tick();
        if (!favs.Remove(place.key)) favs.Add(place.key);
        SaveFavourites();
        RefreshTab();
    }

    void RememberJourney(string key)
    {
        recent = [.. recent.Prepend(key).Distinct().Take(RecentMax)];
        Preferences.Set(recentPrefsKey, string.Join(KeySeparator, recent));
    }
}
