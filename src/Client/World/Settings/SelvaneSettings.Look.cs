namespace Selvane;

// What designers have set, for the windows and signs that show it.
public sealed partial class SelvaneSettings
{
    public double maxTimeBetweenDoubleTap => general.maxTimeBetweenDoubleTap;
    public Key openGameSettingsKey => general.openGameSettingsKey;
    public bool useSameKeyForBarMenuFromGameSetting => general.useSameKeyForBarMenuFromGameSetting;
    public Key openToolBarMenuKey => general.openToolBarMenuKey;
    public bool dragJoysticStopAutoAttack => general.dragJoystickStopAutoAttack;
    public int questPrevLimit => general.questPrevLimit;
    public QmMiniMapSettings minimapSettings => general.minimapSettings;

    public SelvaneQualitySetingsDefault GetDefaultQuality(int index) => general._defaultQualitySettings[index];
    public List<QmAdminRestart> GetAdminRestarts() => general._adminRestartSettings;

    /// <summary>The places of the active scene to which game masters can go; null when there are none.</summary>
    public QmAdminPanelSettings? GetAdminLocations() => general._adminLocationSettings.Find(scene => scene.InstanceName == Scenes.Active.Name);

    // Slots and what lies in them

    public Layout? UISlotInventoryItemDocument => general.UISlotInventoryItemDocument;
    public Layout? UISlotActionBarItemDocument => general.UISlotActionBarItemDocument;
    public Layout? UISlotBagItemDocument => general.UISlotBagItemDocument;
    public Layout? UIActivatableDocument => general.UIActivatableDocument;
    public Template? actionBarPrefab => general.actionBarPrefab;
    public Template? inventoryItemPrefab => general.inventoryItemPrefab;
    public Template? abilitySlotPrefab => general.abilitySlotPrefab;
    public Picture? expIcon => general.expIcon;
    public Picture? defaultBagIcon => general.defaultBagIcon;
    public Picture? defaultItemIcon => general.defaultItemIcon;
    public Colour effectQualityColor => general.effectQualityColor;
    public Colour abilityQualityColor => general.abilityQualityColor;
    public Colour itemDropColorTrue => general.itemDropColorTrue;
    public Colour itemDropColorFalse => general.itemDropColorFalse;

    /// <summary>Qualities count from 1. One beyond either end has the colour of that end.</summary>
    public Colour ItemQualityColor(int quality) => general.itemQualityColor[Math.Clamp(quality, 1, general.itemQualityColor.Count) - 1];

    // Over characters

    public bool visibleMobsName => general.visibleMobsName;
    public bool visibleShopMessageOnSelf => general.visibleShopMessageOnSelf;
    public bool visibleOid => general.visibleOid;
    public bool showLevelWithName => general.showLevelWithName;
    public string? mobNameFont => general.mobNameFont;
    public Vector3 mobNamePosition => general.mobNamePosition;
    public int mobNameFontSize => general.mobNameFontSize;
    public int mobNameAlignment => general.mobNameAlignment;
    public Vector4 mobNameMargin => general.mobNameMargin;
    public float mobNameOutlineWidth => general.mobNameOutlineWidth;
    public Colour mobNameDefaultColor => general.mobNameDefaultColor;
    public Colour mobNameNeutralColor => general.mobNameNeutralColor;
    public Colour mobNameEnemyColor => general.mobNameEnemyColor;
    public Colour mobNameFriendlyColor => general.mobNameFriendlyColor;
    public Colour mobNamePvpAttackedColor => general.mobNamePvpAttackedColor;
    public Colour mobNamePvpFullColor => general.mobNamePvpFullColor;

    // The same colours as they stand in rich texts, made once.
    public string MobNameDefaultColorHash => field ??= Hash(mobNameDefaultColor);
    public string MobNameNeutralColorHash => field ??= Hash(mobNameNeutralColor);
    public string MobNameEnemyColorHash => field ??= Hash(mobNameEnemyColor);
    public string MobNameFriendlyColorHash => field ??= Hash(mobNameFriendlyColor);
    public string MobNamePvpAttackedColorHash => field ??= Hash(mobNamePvpAttackedColor);
    public string MobNamePvpFullColorHash => field ??= Hash(mobNamePvpFullColor);

    public string questNewText => general.questNewText;
    public string questConcludableText => general.questConcludableText;
    public string questProgressText => general.questProgressText;
    public string shopText => general.shopText;
    public string bankText => general.bankText;
    public string npcInfoSpriteAsset => general.npcInfoSpriteAsset;
    public int npcInfoTextSize => general.npcInfoTextSize;
    public Colour npcInfoTextColor => general.npcInfoTextColor;
    public Vector3 npcInfoTextPosition => general.npcInfoTextPosition;

    /// <summary>Shown around a character that has reached a level, for so many seconds.</summary>
    public Template? levelUpPrefab;
    public float levelUpPrefabDuration = 2;

    // Portraits

    /// <summary>The portraits from which a character of this kind can choose; null when there are none.</summary>
    public Picture?[]? Avatars(string race, string gender, string className) =>
        general.races.Where(entry => entry.name == race)
            .SelectMany(entry => entry.genders).Where(entry => entry.name == gender)
            .SelectMany(entry => entry.classes).FirstOrDefault(entry => entry.name == className)?.avatars;

    /// <summary>The first portrait of that name.</summary>
    public Picture? Avatar(string name) =>
        general.races.SelectMany(race => race.genders).SelectMany(gender => gender.classes).SelectMany(entry => entry.avatars).FirstOrDefault(avatar => avatar?.Name == name);

    static string Hash(Colour colour)
    {
        static byte Part(float share) => (byte)(Maths.Clamp01(share) * 255);
        return $"#{Part(colour.R):X2}{Part(colour.G):X2}{Part(colour.B):X2}";
    }
}
