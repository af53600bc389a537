using Selvane;

namespace Qel;

// Which equipment slots keep what hangs in them.
public sealed partial class QelSanctumStageRig
{
    /// <summary>A slot with one of these words in its name is always cleared: "Main Hand" is, although hands are kept.</summary>
    public List<string> denySlotKeywords =
    [
        "mainhand", "main_hand", "offhand", "off_hand", "weapon", "shield", "wing", "bow", "arrow", "quiver", "cloak", "cape", "back", "rest",
    ];

    /// <summary>A slot with none of these is cleared too.</summary>
    public List<string> keepSlotKeywords =
    [
        "helmet", "head", "chest", "torso", "body", "shirt", "pants", "legs", "gloves", "hand", "greaves", "feet", "boot", "belt", "waist",
        "wig", "hair", "face", "avatar", "mask", "hat", "glass", "armor", "costume",
    ];

    void StripEquippedSlots(SceneObject clone, SceneObject srcRoot, SelvaneMobAppearance? appearance)
    {
        if (appearance is null)
        {
            Log.Warning($"{Tag} no SelvaneMobAppearance — weapons/wings stay visible.");
            return;
        }
        // A model that lacks a socket names its root, which is no place to clear or to light.
        SceneObject? Twin(SceneObject? socket) => socket == appearance.Object ? null : TwinOf(socket, srcRoot, clone);

        List<string> cleared = [];
        foreach (var (i, slot) in appearance.slots.Index().Where(entry => !string.IsNullOrEmpty(entry.Item)))
        {
            var socket = Twin(appearance.sockets.ElementAtOrDefault(i));
            if (MatchesAny(slot, denySlotKeywords) || !MatchesAny(slot, keepSlotKeywords))
            {
                var count = ClearSocket(clone, socket) + ClearSocket(clone, Twin(appearance.restsockets.ElementAtOrDefault(i)));
                if (count > 0) cleared.Add($"{slot} x{count}");
            }
            else if (socket is not null) cloneSockets[slot.ToLowerInvariant()] = socket;
        }
        if (cleared.Count > 0) Log.Info($"{Tag} cleared slot(s) {string.Join(", ", cleared)}");
        RecordPieces(clone, srcRoot, appearance);
    }

    /// <summary>Tells how many models it has removed.</summary>
    static int ClearSocket(SceneObject clone, SceneObject? socket)
    {
        if (socket.Live()?.Children is not { Count: > 0 } children) return 0;
        var skins = clone.GetAllInChildren<SkinRenderer>(inactive: true);
        var models = children.Where(child => child.GetInChildren<Renderer>(inactive: true) is not null && !HoldsForeignBones(child, skins)).ToList();
        foreach (var model in models) model.DestroyNow();
        return models.Count;
    }

    static bool MatchesAny(string slot, List<string> keys) => keys.Select(Squash).Any(key => key.Length > 0 && Squash(slot).Contains(key));

    static string Squash(string s) => s.Replace(" ", "").Replace("-", "").Replace("_", "").ToLowerInvariant();

    /// <summary>The copy of something below the character's root.</summary>
    static SceneObject? TwinOf(SceneObject? original, SceneObject srcRoot, SceneObject clone) =>
        RelativePath(original.Live(), srcRoot) is { } path ? clone.Find(path) : null;

    static string? RelativePath(SceneObject? t, SceneObject root) => t != root && root.Holds(t) ? t!.Path[(root.Path.Length + 1)..] : null;
}
