/*
 * Carries the settings to and from the preferences when they are not kept in a file: Load then
 * calls ReadPreferences, while Save and SaveInPassing call WritePreferences. Both run Exchange,
 * one list of keys and fields whose direction a PreferenceExchange decides, so the two directions
 * share their keys. The login and the followed quests need a conversion or a check of their own
 * and are handled beside it.
 */
using System.Globalization;

namespace Selvane;

// The settings that have a place among the preferences. Each key stands here once, for reading and for writing; an absent one leaves what there is.
public sealed partial class SelvaneSettings
{
    const string CredentialKey = "cp", LoginNameKey = "cl", QuestsKey = "qs", RebindsKey = "rebinds";

    /// <summary>
    /// Each code makes two stored keys, such as "ksl" for the key and "aksl" for the alternative
    /// one. A changed code, even "quild", would no longer find what a player has stored.
    /// </summary>
    static readonly (string Code, string Binding)[] keyCodes =
    [
        ("sl", "strafeLeft"), ("sr", "strafeRight"), ("mf", "moveForward"), ("mb", "moveBackward"), ("tl", "turnLeft"), ("tr", "turnRight"),
        ("ar", "autoRun"), ("wr", "walkRun"), ("ju", "jump"), ("sw", "showHideWeapon"), ("do", "dodge"), ("sp", "sprint"), ("lo", "loot"),
        ("inv", "inventory"), ("char", "character"), ("mail", "mail"), ("quild", "guild"), ("quest", "quest"), ("skill", "skills"),
        ("map", "map"), ("arena", "arena"), ("soc", "social"),
    ];

    void ReadPreferences()
    {
        // The field is filled, not the property, which would seal the stored text once more. Load
        // calls SealOld afterwards for a text that is not sealed yet.
        settings.credential._p = Preferences.GetText(CredentialKey, settings.credential._p);
        if (Preferences.Has(LoginNameKey)) settings.credential.l = Preferences.GetText(LoginNameKey);
        Exchange(new(writes: false));
        // An empty text parses to an empty dictionary, so without the check an absent key could
        // wipe the present selection.
        if (Preferences.Has(QuestsKey)) settings.questListSelected = ParseQuests(Preferences.GetText(QuestsKey));
    }

    /// <summary>
    /// Only sets the values; Save follows it with Preferences.Save, SaveInPassing does not.
    /// </summary>
    void WritePreferences()
    {
        Exchange(new(writes: true));
        if (settings.keySettingsOverride.Length > 0) Preferences.Set(RebindsKey, settings.keySettingsOverride);
        Preferences.Set(QuestsKey, FormatQuests(settings.questListSelected));
        Preferences.Set(LoginNameKey, settings.credential.l);
        Preferences.Set(CredentialKey, settings.credential._p);
    }

    /// <summary>
    /// Each field goes by reference and is either stored or overwritten, so a further setting takes
    /// one line here. Stored values are found by these keys, so their spelling has to stay,
    /// "ambientLavel" included.
    /// </summary>
    void Exchange(PreferenceExchange with)
    {
        var audio = settings.audioSettings;
        with.Number("masterLevel", ref audio.masterLevel);
        with.Number("sfxLevel", ref audio.sfxLevel);
        with.Number("musicLevel", ref audio.musicLevel);
        with.Number("uiLevel", ref audio.uiLevel);
        with.Number("ambientLavel", ref audio.ambientLevel);
        with.Number("footstepsLevel", ref audio.footstepsLevel);

        var video = settings.videoSettings;
        with.Flag("Video fps", ref video.fps);
        with.Number("Video texture limit", ref video.masterTextureLimit);
        with.Number("Video quality", ref video.quality);
        with.Flag("Video ambient occlusion", ref video.ambientOcclusion);
        with.Flag("Video deep blur", ref video.depthBlur);
        with.Flag("Video bloom", ref video.bloom);
        with.Number("Video Vertical sync", ref video.verticalSync);
        with.Number("Video shadows", ref video.shadows);
        with.Number("Video lod bias", ref video.lodBias);
        with.Number("Video antialiasing", ref video.antialiasing);

        var own = settings.generalSettings;
        with.Text("Language", ref own.language);
        with.Flag("freeCamera", ref own.freeCamera);
        with.Number("mSens", ref own.sensitivityMouse);
        with.Number("mWSens", ref own.sensitivityWheelMouse);
        with.Flag("showHelm", ref own.showHelmet);
        with.Flag("savec", ref own.saveCredential);
        with.Number("alq", ref own.autoLootGroundMinQuality);

        foreach (var (code, binding) in keyCodes)
        {
            var keys = settings.keySettings.Binding(binding);
            with.Key("k" + code, ref keys.key);
            with.Key("ak" + code, ref keys.altKey);
        }
        with.Flag("ddt", ref settings.keySettings.dodgeDoubleTap);
    }

    /// <summary>"12=3;4!7=": character 12 follows the quests 3 and 4, character 7 none.</summary>
    internal static string FormatQuests(Dictionary<long, List<long>> quests) =>
        string.Join('!', quests.Select(character =>
            string.Create(CultureInfo.InvariantCulture, $"{character.Key}={string.Join(';', character.Value)}")));

    /// <summary>
    /// Undoes FormatQuests: "12=3;4!7=" splits into "12=3;4" and "7=", and the empty text after the
    /// last sign is no number, which leaves 7 with an empty list. An entry without "=" or with an
    /// unreadable character number is skipped, a bad quest number is dropped alone, and of two
    /// entries for one character the later wins.
    /// </summary>
    internal static Dictionary<long, List<long>> ParseQuests(string text)
    {
        var quests = new Dictionary<long, List<long>>();
        foreach (var entry in text.Split('!', StringSplitOptions.RemoveEmptyEntries))
        {
            if (entry.Split('=') is not [var character, var list, ..] || !long.TryParse(character, CultureInfo.InvariantCulture, out var id))
                continue;
            quests[id] = [.. list.Split(';')
                .Select(quest => long.TryParse(quest, CultureInfo.InvariantCulture, out var number) ? number : (long?)null).OfType<long>()];
        }
        return quests;
    }

    /// <summary>Takes a value from the preferences, or puts it there.</summary>
    readonly struct PreferenceExchange(bool writes)
    {
        /// <summary>
        /// The present value goes in as the default, which is what an absent key gives back.
        /// </summary>
        public void Number(string key, ref float value)
        {
            if (writes) Preferences.Set(key, value);
            else value = Preferences.GetFloat(key, value);
        }

        public void Number(string key, ref int value)
        {
            if (writes) Preferences.Set(key, value);
            else value = Preferences.GetInt(key, value);
        }

        public void Flag(string key, ref bool value)
        {
            // Only a stored 1 reads as true; 2 would give false. When writing, the value turns
            // into a number and back unchanged.
            var number = value ? 1 : 0;
            Number(key, ref number);
            value = number == 1;
        }

        public void Key(string key, ref Key value)
        {
            var number = (int)value;
            Number(key, ref number);
            value = (Key)number;
        }

        public void Text(string key, ref string? value)
        {
            // Null is not stored, so the key keeps what it had.
            if (!writes) value = Preferences.Has(key) ? Preferences.GetText(key) : value;
            else if (value is not null) Preferences.Set(key, value);
        }
    }
}
