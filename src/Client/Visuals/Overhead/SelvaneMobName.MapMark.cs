/*
 * Keeps two map marks in step with the character's properties, both refreshed with each timed
 * repaint in OnFrame. MarkOnMap has MapMarkOf choose an icon, size and colour and copies them to
 * the minimap item. MarkAsMate separately switches the map marker between party member and NPC.
 */
using Qel;

namespace Selvane;

// The character's mark on the minimap of the framework's documents.
public sealed partial class SelvaneMobName
{
    static readonly Colour MapFoe = new(1, 0, 0), MapNeutral = new(1, 0.92156863f, 0.015686275f), MapFriend = new(0, 1, 0);

    void MarkOnMap(SelvaneSettings settings)
    {
        if (settings.UiMiniMap is null || node is null or { Oid: 0 } || node.IsPlayer()) return;
        var mark = Object.GetOrAdd<UISelvaneMiniMapItem>();
        var (icon, size, colour) = MapMarkOf(settings.MinimapSettings);
        // Compared as one triple, so an unchanged mark is not written to at every repaint.
        if ((mark.Icon, mark.Size, mark.IconColor) != (icon, size, colour))
        {
            mark.Icon = icon;
            mark.Size = size;
            mark.IconColor = colour;
        }
    }

    /// <summary>Whoever is in the player's party is one on the maps, too, and afterwards what everybody else is.</summary>
    void MarkAsMate()
    {
        if (node is null) return;
        var isMate = SelvaneGroup.Instance?.Has(node.Oid) is true;
        var marker = Get<OndaraMapMarker>();
        // A stranger without a marker gives false on both sides and returns here, so a marker is
        // only ever added for a mate. Once that mate leaves the party, the marker stays and turns
        // into an Npc one.
        if (isMate == marker is { kind: OndaraMarkerKind.PartyMember }) return;
        marker ??= Object.Add<OndaraMapMarker>(fresh => fresh.label = OndaraMapSelvaneBridge.CleanName(Object.Name));
        marker.autoTagged = !isMate;
        marker.kind = isMate ? OndaraMarkerKind.PartyMember : OndaraMarkerKind.Npc;
    }

    (Picture?, float, Colour) MapMarkOf(QmMiniMapSettings marks)
    {
        // A missing reaction is null, and null < 0 is false, so it does not count as hostile.
        var isHostile = Is("aggressive") || NumberOf("reaction") < 0;
        // The first match wins: a dead quest giver is shown red, without the quest icon.
        if (isHostile || Is("deadstate")) return (marks.minimapIcon, marks.minimapIconSize, MapFoe);
        if (NumberOf("mobType") == Boss) return (marks.minimapBossIcon, marks.minimapBossIconSize, marks.minimapBossIconColor);
        if (Is("questconcludable"))
            return (marks.minimapQuestConcludableIcon, marks.minimapQuestConcludableIconSize, marks.minimapQuestConcludableIconColor);
        if (Is("questinprogress")) return (marks.minimapQuestProgressIcon, marks.minimapQuestProgressIconSize, marks.minimapQuestProgressIconColor);
        if (Is("questavailable")) return (marks.minimapQuestAvailableIcon, marks.minimapQuestAvailableIconSize, marks.minimapQuestAvailableIconColor);
        if (Is("itemstosell")) return (marks.minimapShopIcon, marks.minimapShopIconSize, marks.minimapShopIconColor);
        if (Is("bankteller")) return (marks.minimapBankIcon, marks.minimapBankIconSize, marks.minimapBankIconColor);
        // Negative reactions have returned above, so the last arm is reached only when the
        // reaction is missing.
        return (marks.minimapIcon, marks.minimapIconSize,
            NumberOf("reaction") switch { 0 => MapNeutral, > 0 => MapFriend, _ => marks.minimapIconColor });
    }
}
