/*
 * Fixes the spelling of the string keys under which an object's name, looks, vitals, pet data and
 * the like are kept. A lookup compares the text and not the constant's name, so changing a text
 * here loses values stored under the old one. Keys for chosen looks are built by a method instead:
 * the name "hair" gives "custom:hair".
 */
namespace Selvane;

/// <summary>Keys in the property maps of world objects.</summary>
public static class PROPS
{
    public const string CHARACTER_NAME = "characterName";
    /// <summary>
    /// The text is "aspect", so looking for "class" in a map misses it.
    /// </summary>
    public const string CHARACTER_CLASS = "aspect";
    public const string CHARACTER_CLASS_ID = "aspectId";
    public const string CHARACTER_RACE = "race";
    public const string CHARACTER_RACE_ID = "raceId";
    public const string CHARACTER_GENDER = "gender";
    public const string CHARACTER_GENDER_ID = "genderId";
    public const string PORTRAIT = "portrait";
    public const string TITLE = "displayName";
    public const string SUB_TITLE = "subTitle";
    public const string SPECIES = "species";
    public const string LEVEL = "level";
    public const string HEALTH = "health";
    /// <summary>
    /// The maxima here end in "-max" with a hyphen, unlike camel-case keys such as "petLevel".
    /// </summary>
    public const string HEALTH_MAX = "health-max";
    public const string MANA = "mana";
    public const string MANA_MAX = "mana-max";
    public const string WEIGHT = "weight";
    public const string WEIGHT_MAX = "weight-max";
    public const string STAMINA = "stamina";
    public const string STAMINA_MAX = "stamina-max";
    public const string PET = "pet";
    public const string PET_LEVEL = "petLevel";
    public const string PET_OWNER = "petOwner";
    public const string EFFECTS = "effects";
    public const string REACTION = "reaction";
    public const string AGGRESSIVE = "aggressive";
    public const string PVP_MARK_TIME = "pvpMarkTime";

    /// <summary>The key of a choice that the player made for the character's looks.</summary>
    public static string CHARACTER_CUSTOM(string name) => $"custom:{name}";
}
