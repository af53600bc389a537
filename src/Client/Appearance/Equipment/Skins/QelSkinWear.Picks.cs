namespace Qel;

// What the player has chosen to wear, and how it is kept between visits.
public static partial class QelSkinWear
{
    /// <summary>With the character behind, as <see cref="CharacterKey"/> names it: the preference that holds its picks, as "Bow=501|Dagger@Off=502".</summary>
    public const string KeyV2 = "qel.skinwear2.";

    /// <summary>The same for the older form, "501,502": the main hand's skin and the off hand's. It is only read.</summary>
    public const string KeyV1 = "qel.skinwear.pick.";

    static readonly Dictionary<string, int> worn = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The character whose picks are loaded.</summary>
    static long? owner;

    /// <summary>Daggers alone have a pick for each hand.</summary>
    public static string KeyFor(string weaponType, Hand hand) => !IsDagger(weaponType) ? weaponType : hand == Hand.Off ? DaggerOff : DaggerMain;

    /// <summary>Loads the picks of whoever is playing now.</summary>
    public static void Ensure()
    {
        if (owner == PlayerOid) return;
        owner = PlayerOid;
        worn.Clear();
        if (Preferences.Has(OwnKey(KeyV2))) ReadPicks();
        else ReadOlderPicks();
    }

    /// <summary>The skin that is picked for a kind of weapon; 0 for none.</summary>
    public static int WornFor(string weaponType, Hand hand)
    {
        Ensure();
        return worn.GetValueOrDefault(KeyFor(weaponType, hand));
    }

    public static bool IsWorn(int templateId) => WornHands(templateId) != Hand.None;

    /// <summary>Any skin but a dagger's counts as worn in the main hand.</summary>
    public static Hand WornHands(int templateId)
    {
        Ensure();
        return KeysOf(skin => skin == templateId).Aggregate(Hand.None, (hands, key) => hands | (key == DaggerOff ? Hand.Off : Hand.Main));
    }

    /// <summary>Takes the place of the pick for its kind of weapon. The hand matters for daggers only.</summary>
    public static void Wear(int templateId, Hand hand)
    {
        Ensure();
        if (QelSkinCatalog.Load()?.Get(templateId) is not { weaponType: { Length: > 0 } type }) return;
        if (hand != Hand.Off) worn[KeyFor(type, Hand.Main)] = templateId;
        if (hand.HasFlag(Hand.Off)) worn[KeyFor(type, Hand.Off)] = templateId;
        SaveAndRestyle();
    }

    /// <param name="scope">0 for both hands, 2 for the off hand, else the main hand.</param>
    public static void Pick(int templateId, int scope) => Wear(templateId, scope switch { 0 => Hand.Both, 2 => Hand.Off, _ => Hand.Main });

    public static void SetWorn(int templateId, bool on)
    {
        if (on) Wear(templateId, Hand.Main);
        else TakeOff(templateId);
    }

    public static void TakeOff(int templateId) => RemovePicks(skin => skin == templateId);
    public static void Drop(int templateId) => TakeOff(templateId);

    public static void TakeOffHand(string weaponType, Hand hand)
    {
        Ensure();
        if (worn.Remove(KeyFor(weaponType, hand))) SaveAndRestyle();
    }

    /// <summary>Takes off every skin that has left the gallery.</summary>
    public static void Forget(IReadOnlyCollection<int>? stillSlotted) => RemovePicks(skin => stillSlotted?.Contains(skin) is not true);

    static void RemovePicks(Func<int, bool> goes)
    {
        Ensure();
        if (KeysOf(goes) is not [_, ..] keys) return;
        foreach (var key in keys) worn.Remove(key);
        SaveAndRestyle();
    }

    static List<string> KeysOf(Func<int, bool> skin) => [.. worn.Where(pick => skin(pick.Value)).Select(pick => pick.Key)];

    static string OwnKey(string prefix) => CharacterKey.Of(prefix, PlayerOid);

    static void ReadPicks()
    {
        foreach (var pick in Preferences.GetText(OwnKey(KeyV2)).Split('|'))
            if (pick.Split('=', 2) is [{ Length: > 0 } key, var value] && value.AsInt() is not 0 and { } skin) worn[key] = skin;
    }

    static void ReadOlderPicks()
    {
        foreach (var (text, hand) in Preferences.GetText(OwnKey(KeyV1)).Split(',').Zip([Hand.Main, Hand.Off]))
        {
            if (text.AsInt() is not 0 and { } skin && QelSkinCatalog.Load()?.Get(skin) is { weaponType: { Length: > 0 } type })
                worn[KeyFor(type, hand)] = skin;
        }
    }

    static void SaveAndRestyle()
    {
        Preferences.Set(OwnKey(KeyV2), string.Join('|', worn.Select(pick => FormattableString.Invariant($"{pick.Key}={pick.Value}"))));
        Preferences.Save();
        wireMayDiffer = true;
        Restyle();
    }
}
