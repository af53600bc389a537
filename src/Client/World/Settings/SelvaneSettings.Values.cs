/*
 * Reads straight through to fields of this object, so a caller sees what a field holds at that
 * moment and nothing is cached here. LoadSettings fills the public fields of GeneralSettings from
 * the loaded asset, or from a new GeneralSettings when there is none, so a value read before
 * OnStarted has run may not be the designers' choice.
 */
namespace Selvane;

// The designers' values under the names by which windows, name plates and stages ask for them.
public sealed partial class SelvaneSettings
{
    public bool VisableOid => visibleOid;
    public bool ShowLevelWithName => showLevelWithName;
    public bool VisibleShopMessageOnSelf => visibleShopMessageOnSelf;

    public string? MobNameFont => mobNameFont;
    public Vector3 MobNamePosition => mobNamePosition;
    public int MobNameFontSize => mobNameFontSize;
    public Vector4 MobNameMargin => mobNameMargin;
    public float MobNameOutlineWidth => mobNameOutlineWidth;
    public Colour MobNameDefaultColor => mobNameDefaultColor;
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

    /// <summary>
    /// These three can be replaced from outside; the setter only stores the reference, and neither
    /// hides nor destroys the object that was there.
    /// </summary>
    public SceneObject? CharacterAvatar { get => characterAvatar; set => characterAvatar = value; }
    public SceneObject? OtherCharacterAvatar { get => otherCharacterAvatar; set => otherCharacterAvatar = value; }
    public SceneObject? PetAvatar { get => petAvatar; set => petAvatar = value; }
}
