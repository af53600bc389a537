/*
 * Chooses the pointer's picture from what the object under it offers and how far away the player
 * stands. _UpdateContextCursor asks ContextOf for a state and passes it to SetCursor, which still
 * puts carried things and claims first. The checks in ContextOf run from top to bottom and the
 * first match decides, so their order is a ranking: a lootable corpse that can also be skinned
 * shows Loot.
 */
using Qel;
using static Selvane.CursorState;

namespace Selvane;

// What the pointer promises over an object.
public sealed partial class SelvaneCursor
{
    // The player must be closer than so many metres.
    const float HandRange = 4, SpeakRange = 6;
    /// <summary>The value of "pvpMode" in which a key lets the player attack other players.</summary>
    const int PvpByKey = 2;

    /// <summary>
    /// Without a Crafting instance this is 0, and since no distance is below 0, the picture is
    /// Skin_Error.
    /// </summary>
    static float SkinningRange => Crafting.Instance?.SkinningDistance ?? 0;

    void _UpdateContextCursor(SelvaneNode? node)
    {
        // On null SetCursor isn't called at all, so a carried icon isn't refreshed either.
        if (ContextOf(node) is { } state) SetCursor(state);
    }

    /// <summary>Null keeps the picture as it is.</summary>
    CursorState? ContextOf(SelvaneNode? node)
    {
        // While the mouse turns the camera, the object doesn't matter; a still pointer keeps its
        // picture.
        if (ClientAPI.mouseLook) return Controls.PointerDelta == Vector3.Zero ? null : Look;
        if (node is null || IsMouseOverUI()) return Default;
        if (QelSafeClient.Player is not { } player) return null;
        var distance = node.DistanceToPlayer;
        var speak = distance < SpeakRange ? Speak : Speak_Error;
        // Wider than the range for corpses below: at 5 metres this gives Loot, but a lootable
        // corpse gives Loot_Error.
        var take = distance < SpeakRange ? Loot : Loot_Error;
        var attack = distance < HandRange ? Attack : Attack_Error;

        if (node.CheckBooleanProperty("lootable")) return distance < HandRange ? Loot : Loot_Error;
        if (node.HasQuests || node.CheckBooleanProperty("itemstosell") || node.CheckBooleanProperty("bankteller")) return speak;
        if (node.PropertyExists("specialUse")) return node.SpecialUse is "arenaMaster" or "Intro" ? speak : null;
        if (node.PropertyExists("arena_portal") || node.PropertyExists("arena_flag")) return take;
        if (node.PropertyExists("DomeWarden")) return speak;
        if (node.PropertyExists("dialogue_available")) return node.GetProperty("dialogue_available").ToInt() >= 1 ? speak : null;
        if (node.PropertyExists("Usable")) return speak;
        if (node.PropertyExists("itemavailable")) return take;
        if (node.PropertyExists("skinnableLevel")) return distance < SkinningRange ? Skin : Skin_Error;
        // Must stay ahead of the two lines below, or a sanctuary would show attack pictures.
        if (SelvaneRegionUtils.IsLocalPlayerInSanctuary()) return Default;
        if (node.CheckBooleanProperty("attackable")) return !node.PropertyExists("targetType") || node.IsUser || node.IsNoFoe ? null : attack;
        return QelSafeClient.Stat(player, "pvpMode") == PvpByKey && Controls.PvpAttackIsPressed && node.IsUser ? attack : Default;
    }
}
