using Diya.Art;
using Selvane;

namespace Qel;

// Of the copied character only body and clothes stay. Everything goes at once, so that each rule sees what the last has left.
public sealed partial class QelSanctumStageRig
{
    public bool hideWeapons = true;

    /// <summary>Words in the name of a model, or of what it hangs on, that give it away as a weapon.</summary>
    public List<string> weaponNameKeywords =
    [
        "weapon", "mainhand", "main_hand", "offhand", "off_hand", "sword", "blade", "axe", "mace", "staff", "spear", "bow", "arrow", "quiver",
        "shield", "dagger", "katar", "glaive", "halberd", "scythe", "hammer", "wand", "trident", "knuckle", "claw_weapon", "sheath", "scabbard",
    ];

    void Strip(SceneObject clone, SceneObject srcRoot, SelvaneMobAppearance? appearance)
    {
        // Effects are known by their components, so they go while they still have them.
        StripEffects(clone);
        StripClone(clone);
        StripAttachments(clone, FindBodyRenderer(clone));
        StripEquippedSlots(clone, srcRoot, appearance);
        StripWeaponProps(clone);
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
    void StripAttachments(SceneObject root, SkinRenderer? body)
    {
        foreach (var player in root.GetAllInChildren<SkeletonPlayer>(inactive: true))
            if (player.Object != root) player.Object.DestroyNow();
        if (body.Live() is null || (body!.RootBone.Live() ?? cloneSkeleton.Live()?[BodyBone.Hips]) is not { } rootBone) return;
        foreach (var rigid in root.GetAllInChildren<MeshRenderer>(inactive: true).Select(renderer => renderer.Object))
            if (!rootBone.Holds(rigid) && !body.Object.Holds(rigid) && !rigid.Holds(rootBone)) rigid.DestroyNow();
    }

    /// <summary>For weapons that hang in no slot. Armour follows more bones than any of them, whatever it is called.</summary>
    void StripWeaponProps(SceneObject root)
    {
        const int MostBones = 4;
        if (!hideWeapons) return;
        var body = FindBodyRenderer(root);
        var props = root.GetAllInChildren<Renderer>(inactive: true)
            .Where(renderer => renderer != body && renderer is not SkinRenderer { Bones.Length: > MostBones })
            .Select(renderer => renderer.Object).Where(prop => NameSaysWeapon(prop, root)).Distinct().ToList();
        if (props.Count == 0) return;
        Log.Info($"{Tag} hid {props.Count} weapon prop(s) - {string.Join(", ", props.Select(prop => prop.Name))}");
        foreach (var prop in props) prop.DestroyNow();
    }

    bool NameSaysWeapon(SceneObject? t, SceneObject stopAt)
    {
        for (; t is not null && t != stopAt; t = t.Parent)
        {
            var name = t.Name.ToLowerInvariant();
            if (weaponNameKeywords.Exists(word => word.Length > 0 && name.Contains(word))) return true;
        }
        return false;
    }

    /// <summary>Whether a mesh outside a tree would lose a bone with it.</summary>
    static bool HoldsForeignBones(SceneObject subtree, List<SkinRenderer> skins) =>
        skins.Exists(skin => !skin.Destroyed && !subtree.Holds(skin.Object) && (subtree.Holds(skin.RootBone) || skin.Bones.Any(subtree.Holds)));
}
