using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>
/// Of a copied character only body and clothes stay. Everything goes at once, so that each rule sees what the last has left.
/// </summary>
/// <param name="deny">A slot with one of these words in its name is cleared, whatever else it is called.</param>
/// <param name="keep">A slot with none of these is cleared too.</param>
/// <param name="weapons">Words in the name of a model, or of what it hangs on, that give it away as a weapon.</param>
sealed class FigureStripper(List<string> deny, List<string> keep, List<string> weapons)
{
    /// <param name="srcRoot">Of the character that was copied.</param>
    public WornPieces Strip(SceneObject clone, SceneObject srcRoot, SelvaneMobAppearance? appearance)
    {
        var worn = new WornPieces();
        // Effects are known by their components, so they go while they still have them.
        StripEffects(clone);
        StripClone(clone);
        StripAttachments(clone, FindBodyRenderer(clone));
        StripEquippedSlots(clone, srcRoot, appearance, worn);
        StripWeaponProps(clone);
        return worn;
    }

    /// <summary>Sparks, trails, labels and staged effects, also where they hang on the head or in a hand.</summary>
    static void StripEffects(SceneObject clone)
    {
        var skins = clone.GetAllInChildren<SkinRenderer>(inactive: true);
        foreach (var effect in clone.GetAllInChildren<Component>(inactive: true).Where(IsEffect))
            if (effect.Object is { Destroyed: false } place && place != clone && !HoldsForeignBones(place, skins)) place.DestroyNow();

        static bool IsEffect(Component part) => part is OndaraFxEffect or Renderer and not (SkinRenderer or MeshRenderer);
    }

    /// <summary>Leaves what shows the body, moves its bones and eyes, and gives it the fine meshes of a stage.</summary>
    static void StripClone(SceneObject root) =>
        root.KeepOnly(part => part is Skeleton or Animator or ClipMixer or SkinRenderer or MeshRenderer or BodyDetail or GearDetail or Gaze);

    static SkinRenderer? FindBodyRenderer(SceneObject root) =>
        root.GetAllInChildren<SkinRenderer>(inactive: true).Where(skin => skin.Bones.Length > 0).MaxBy(skin => skin.Bones.Length);

    /// <summary>Whatever has a life of its own, and what is rigid without following a bone: pets, marks on the ground, the shadow.</summary>
    static void StripAttachments(SceneObject root, SkinRenderer? body)
    {
        foreach (var player in root.GetAllInChildren<SkeletonPlayer>(inactive: true))
            if (player.Object != root) player.Object.DestroyNow();
        if (body.Live() is null) return;
        if ((body!.RootBone.Live() ?? root.GetInChildren<Skeleton>(inactive: true)?[BodyBone.Hips]) is not { } rootBone) return;
        foreach (var rigid in root.GetAllInChildren<MeshRenderer>(inactive: true).Select(renderer => renderer.Object))
            if (!rootBone.Holds(rigid) && !body.Object.Holds(rigid) && !rigid.Holds(rootBone)) rigid.DestroyNow();
    }

    /// <summary>For weapons that hang in no slot. Armour follows more bones than any of them, whatever it is called.</summary>
    void StripWeaponProps(SceneObject root)
    {
        const int MostBones = 4;
        var body = FindBodyRenderer(root);
        var props = root.GetAllInChildren<Renderer>(inactive: true)
            .Where(renderer => renderer != body && renderer is not SkinRenderer { Bones.Length: > MostBones })
            .Select(renderer => renderer.Object).Where(prop => NameSaysWeapon(prop, root)).Distinct().ToList();
        if (props.Count == 0) return;
        Log.Info($"{QelSanctumStageRig.Tag} hid {props.Count} weapon prop(s) - {string.Join(", ", props.Select(prop => prop.Name))}");
        foreach (var prop in props) prop.DestroyNow();
    }

    bool NameSaysWeapon(SceneObject? t, SceneObject stopAt)
    {
        for (; t is not null && t != stopAt; t = t.Parent)
        {
            var name = t.Name.ToLowerInvariant();
            if (weapons.Exists(word => word.Length > 0 && name.Contains(word))) return true;
        }
        return false;
    }

    /// <summary>Whether a mesh outside a tree would lose a bone with it.</summary>
    static bool HoldsForeignBones(SceneObject subtree, List<SkinRenderer> skins) => skins.Exists(skin =>
        !skin.Destroyed && !subtree.Holds(skin.Object) && (subtree.Holds(skin.RootBone) || skin.Bones.Any(subtree.Holds)));

    void StripEquippedSlots(SceneObject clone, SceneObject srcRoot, SelvaneMobAppearance? appearance, WornPieces worn)
    {
        if (appearance is null)
        {
            Log.Warning($"{QelSanctumStageRig.Tag} no SelvaneMobAppearance — weapons/wings stay visible.");
            return;
        }
        // A model that lacks a socket names its root, which is no place to clear or to light.
        SceneObject? Twin(SceneObject? socket) => socket == appearance.Object ? null : TwinOf(socket, srcRoot, clone);

        List<string> cleared = [];
        foreach (var (i, slot) in appearance.slots.Index().Where(entry => !string.IsNullOrEmpty(entry.Item)))
        {
            var socket = Twin(appearance.sockets.ElementAtOrDefault(i));
            if (MatchesAny(slot, deny) || !MatchesAny(slot, keep))
            {
                var count = ClearSocket(clone, socket) + ClearSocket(clone, Twin(appearance.restsockets.ElementAtOrDefault(i)));
                if (count > 0) cleared.Add($"{slot} x{count}");
            }
            else if (socket is not null) worn.Keep(slot, socket);
        }
        if (cleared.Count > 0) Log.Info($"{QelSanctumStageRig.Tag} cleared slot(s) {string.Join(", ", cleared)}");
        worn.RecordPieces(appearance, piece => TwinOf(piece, srcRoot, clone));
    }

    /// <summary>Tells how many models it has removed.</summary>
    static int ClearSocket(SceneObject clone, SceneObject? socket)
    {
        if (socket.Live()?.Children is not { Count: > 0 } children) return 0;
        var skins = clone.GetAllInChildren<SkinRenderer>(inactive: true);
        var models = children
            .Where(child => child.GetInChildren<Renderer>(inactive: true) is not null && !HoldsForeignBones(child, skins)).ToList();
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
