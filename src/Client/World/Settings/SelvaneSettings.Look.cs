namespace Selvane;

// What windows and signs ask besides the designers' plain values.
public sealed partial class SelvaneSettings
{
    /// <summary>
    /// Shown around a character that has reached a level, for so many seconds. Empty, since <see cref="Qel.QelLevelUpFx"/> does that.
    /// </summary>
    public Template? levelUpPrefab;
    public float levelUpPrefabDuration = 2;

    public List<QmAdminRestart> GetAdminRestarts() => _adminRestartSettings;

    /// <summary>The places of the active scene to which game masters can go; null when there are none.</summary>
    public QmAdminPanelSettings? GetAdminLocations() => _adminLocationSettings.Find(scene => scene.InstanceName == Scenes.Active.Name);

    /// <summary>Qualities count from 1. One beyond either end has the colour of that end.</summary>
    public Colour ItemQualityColor(int quality) => itemQualityColor[Math.Clamp(quality, 1, itemQualityColor.Count) - 1];

    public string MobNameNeutralColorHash => field ??= Hash(mobNameNeutralColor);
    public string MobNameEnemyColorHash => field ??= Hash(mobNameEnemyColor);
    public string MobNamePvpAttackedColorHash => field ??= Hash(mobNamePvpAttackedColor);
    public string MobNamePvpFullColorHash => field ??= Hash(mobNamePvpFullColor);

    /// <summary>
    /// The portraits from which a character of this kind can choose; null when there are none. What the designers set comes first.
    /// </summary>
    public Picture?[]? Avatars(string race, string gender, string className) =>
        races.Where(entry => entry.name == race)
            .SelectMany(entry => entry.genders).Where(entry => entry.name == gender)
            .SelectMany(entry => entry.classes).FirstOrDefault(entry => entry.name == className)?.avatars
        ?? Qel.PlayerPortraits.Of(race, gender, className);

    /// <summary>The first portrait of that name.</summary>
    public Picture? Avatar(string name) =>
        races.SelectMany(race => race.genders).SelectMany(gender => gender.classes).SelectMany(entry => entry.avatars)
            .FirstOrDefault(avatar => avatar?.Name == name);

    static string Hash(Colour colour)
    {
        static byte Part(float share) => (byte)(Maths.Clamp01(share) * 255);
        return $"#{Part(colour.R):X2}{Part(colour.G):X2}{Part(colour.B):X2}";
    }
}
