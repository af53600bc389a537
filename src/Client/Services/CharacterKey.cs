using System.Globalization;

namespace Qel;

/// <summary>
/// The name under which the device keeps something of a character. The realm is in it: each counts its characters from the same number, and
/// nobody shall go on with a stranger's story.
/// </summary>
public static class CharacterKey
{
    /// <summary>The realm to whose characters everything belongs that was kept before realms were told apart.</summary>
    const string FirstRealm = "qel.realm.first";

    /// <param name="before">Says what is kept, and stays the same for good.</param>
    public static string Of(string before, long character, string after = "")
    {
        var old = $"{before}{character.ToString(CultureInfo.InvariantCulture)}{after}";
        var key = $"{before}{NameOf(character)}{after}";
        if (old != key && Preferences.Has(old) && IsOfThisRealm()) Preferences.Rename(old, key);
        return key;
    }

    /// <summary>
    /// Also of characters that have not played since: a stranger with the same number on the next realm must not find their story. A realm that
    /// has begun in the place of a lost one has none of them.
    /// </summary>
    static bool IsOfThisRealm()
    {
        if (!Preferences.Has(FirstRealm)) Preferences.Set(FirstRealm, GameServers.OwnRealm?.World.LostState ?? GameServers.RealmId!);
        return Preferences.GetText(FirstRealm) == GameServers.RealmId;
    }

    /// <summary>The character's number alone while no realm is known, as in a test without one.</summary>
    public static string NameOf(long character) => GameServers.RealmId is { } realm
        ? string.Create(CultureInfo.InvariantCulture, $"{realm}.{character}")
        : character.ToString(CultureInfo.InvariantCulture);
}
