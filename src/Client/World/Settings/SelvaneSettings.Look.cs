namespace Selvane;

// What designers have set, for the windows and signs that show it.
public sealed partial class SelvaneSettings
{
    public double maxTimeBetweenDoubleTap => general.maxTimeBetweenDoubleTap;
    public Key openGameSettingsKey => general.openGameSettingsKey;
    public bool useSameKeyForBarMenuFromGameSetting => general.useSameKeyForBarMenuFromGameSetting;
    public Key openToolBarMenuKey => general.openToolBarMenuKey;
    public bool dragJoysticStopAutoAttack => general.dragJoystickStopAutoAttack;
    public int GetQuestPrevLimit => general.questPrevLimit;
    public List<QmAdminRestart> GetAdminRestarts => general._adminRestartSettings;
    public QmMiniMapSettings MinimapSettings => general.minimapSettings;
    public SelvaneQualitySetingsDefault GetDefaultQuality(int index) => general._defaultQualitySettings[index];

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

    public bool NameVisable => general.visibleMobsName;
    public bool VisableOid => general.visibleOid;
    public bool ShowLevelWithName => general.showLevelWithName;
    public bool VisibleShopMessageOnSelf => general.visibleShopMessageOnSelf;
    public string? MobNameFont => general.mobNameFont;
    public Vector3 MobNamePosition => general.mobNamePosition;
    public int MobNameFontSize => general.mobNameFontSize;
    public int MobNameAlignment => general.mobNameAlignment;
    public Vector4 MobNameMargin => general.mobNameMargin;
    public float MobNameOutlineWidth => general.mobNameOutlineWidth;
    public Colour MobNameDefaultColor => general.mobNameDefaultColor;
    public Colour MobNameNeutralColor => general.mobNameNeutralColor;
    public Colour MobNameEnemyColor => general.mobNameEnemyColor;
    public Colour MobNameFriendlyColor => general.mobNameFriendlyColor;
    public Colour MobNamePvpAttackedColor => general.mobNamePvpAttackedColor;
    public Colour MobNamePvpFullColor => general.mobNamePvpFullColor;

    // The same colours for texts, made once.
    public string MobNameDefaultColorHash => field ??= Hash(MobNameDefaultColor);
    public string MobNameNeutralColorHash => field ??= Hash(MobNameNeutralColor);
    public string MobNameEnemyColorHash => field ??= Hash(MobNameEnemyColor);
    public string MobNameFriendlyColorHash => field ??= Hash(MobNameFriendlyColor);
    public string MobNamePvpAttackedColorHash => field ??= Hash(MobNamePvpAttackedColor);
    public string MobNamePvpFullColorHash => field ??= Hash(MobNamePvpFullColor);

    public string QuestNewText => general.questNewText;
    public string QuestConcludableText => general.questConcludableText;
    public string QuestProgressText => general.questProgressText;
    public string ShopText => general.shopText;
    public string BankText => general.bankText;
    public string GetSpriteAsset => general.npcInfoSpriteAsset;
    public int GetNpcInfoTextSize => general.npcInfoTextSize;
    public Colour GetNpcInfoTextColor => general.npcInfoTextColor;
    public Vector3 GetNpcInfoTextPosition => general.npcInfoTextPosition;

    /// <summary>Shown around a character that has reached a level, for so many seconds.</summary>
    public Template? LevelUpPrefab { get; set; }
    public float LevelUpPrefabDuration { get; set; } = 2;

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
