using System.Globalization;

namespace Qel;

/// <summary>
/// The name under which the device keeps something of a character. The realm is in it: each counts its characters from the same number, and
/// nobody shall go on with a stranger's story.
/// </summary>
public static class CharacterKey
{
    /// <param name="before">Says what is kept, and stays the same for good.</param>
    public static string Of(string before, long character, string after = "")
    {
        var key = $"{before}{NameOf(character)}{after}";
        // From before the realm was in the name.
        Preferences.Rename($"{before}{character.ToString(CultureInfo.InvariantCulture)}{after}", key);
        return key;
    }

    /// <summary>The character's number alone while no realm is known, as in a test without one.</summary>
    public static string NameOf(long character) => GameServers.RealmId is { } realm
        ? string.Create(CultureInfo.InvariantCulture, $"{realm}.{character}")
        : character.ToString(CultureInfo.InvariantCulture);
}
