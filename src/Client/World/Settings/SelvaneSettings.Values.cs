namespace Selvane;

// The designers' values under the names by which windows, name plates and stages ask for them.
public sealed partial class SelvaneSettings
{
    public bool NameVisable => visibleMobsName;
    public bool VisableOid => visibleOid;
    public bool ShowLevelWithName => showLevelWithName;
    public bool VisibleShopMessageOnSelf => visibleShopMessageOnSelf;

    public string? MobNameFont => mobNameFont;
    public Vector3 MobNamePosition => mobNamePosition;
    public int MobNameFontSize => mobNameFontSize;
    public int MobNameAlignment => mobNameAlignment;
    public Vector4 MobNameMargin => mobNameMargin;
    public float MobNameOutlineWidth => mobNameOutlineWidth;
    public Colour MobNameDefaultColor => mobNameDefaultColor;
    public Colour MobNameNeutralColor => mobNameNeutralColor;
    public Colour MobNameEnemyColor => mobNameEnemyColor;
    public Colour MobNameFriendlyColor => mobNameFriendlyColor;
    public Colour MobNamePvpAttackedColor => mobNamePvpAttackedColor;
    public Colour MobNamePvpFullColor => mobNamePvpFullColor;

    public string QuestNewText => questNewText;
    public string QuestConcludableText => questConcludableText;
    public string QuestProgressText => questProgressText;
    public string ShopText => shopText;
    public string BankText => bankText;
    public string GetSpriteAsset => npcInfoSpriteAsset;
    public int GetNpcInfoTextSize => npcInfoTextSize;
    public Colour GetNpcInfoTextColor => npcInfoTextColor;
    public Vector3 GetNpcInfoTextPosition => npcInfoTextPosition;

    public int GetQuestPrevLimit => questPrevLimit;
    public QmMiniMapSettings MinimapSettings => minimapSettings;
    public Template? LevelUpPrefab => levelUpPrefab;
    public float LevelUpPrefabDuration => levelUpPrefabDuration;

    public Camera? GetCharacterPanelCamera => characterPanelCamera;
    public Camera? GetOtherCharacterPanelCamera => otherCharacterPanelCamera;
    public Camera? GetPetPanelCamera => petPanelCamera;
    public SceneObject? GetCharacterPanelSpawn => characterPanelSpawn;
    public SceneObject? GetOtherCharacterPanelSpawn => otherCharacterPanelSpawn;
    public SceneObject? GetPetPanelSpawn => petPanelSpawn;

    public SceneObject? CharacterAvatar { get => characterAvatar; set => characterAvatar = value; }
    public SceneObject? OtherCharacterAvatar { get => otherCharacterAvatar; set => otherCharacterAvatar = value; }
    public SceneObject? PetAvatar { get => petAvatar; set => petAvatar = value; }
}
