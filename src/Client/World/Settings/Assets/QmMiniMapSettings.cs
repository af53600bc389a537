/*
 * Holds the look of the minimap's marks as plain data, which GeneralSettings carries in
 * minimapSettings. Each kind of mark is a group of three fields sharing a stem: the picture, its
 * size and its colour. Sizes start at 30 and colours at white, while pictures stay null until a
 * designer sets them, so a reader has to allow for a missing one.
 */
namespace Selvane;

/// <summary>The marks on the minimap: a picture, its size and its colour for each kind of thing.</summary>
public sealed class QmMiniMapSettings
{
    public Template? minimapItemPrefab;
    public Layout? minimapUiItemPrefab;

    public Picture? minimapIcon; public float minimapIconSize = 30; public Colour minimapIconColor = Colour.White;
    public Picture? minimapQuestConcludableIcon; public float minimapQuestConcludableIconSize = 30; public Colour minimapQuestConcludableIconColor = Colour.White;
    public Picture? minimapQuestProgressIcon; public float minimapQuestProgressIconSize = 30; public Colour minimapQuestProgressIconColor = Colour.White;
    public Picture? minimapQuestAvailableIcon; public float minimapQuestAvailableIconSize = 30; public Colour minimapQuestAvailableIconColor = Colour.White;
    /// <summary>
    /// The stems of this group and the next do not end in Icon, so a search for that word passes
    /// over them.
    /// </summary>
    public Picture? minimapQuestMobArea; public float minimapQuestMobAreaSize = 30; public Colour minimapQuestMobAreaColor = Colour.White;
    public Picture? minimapQuestTarget; public float minimapQuestTargetSize = 30; public Colour minimapQuestTargetColor = Colour.White;
    public Picture? minimapShopIcon; public float minimapShopIconSize = 30; public Colour minimapShopIconColor = Colour.White;
    public Picture? minimapBankIcon; public float minimapBankIconSize = 30; public Colour minimapBankIconColor = Colour.White;
    public Picture? minimapBossIcon; public float minimapBossIconSize = 30; public Colour minimapBossIconColor = Colour.White;
}
