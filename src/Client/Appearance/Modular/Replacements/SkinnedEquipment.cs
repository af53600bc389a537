namespace Brightfen.Selvane;

/// <summary>Sits on a garment that was copied from another model, and makes it follow its wearer's bones.</summary>
public sealed class SkinnedEquipment : Component
{
    /// <summary>The wearer.</summary>
    public SceneObject? target;

    public void ProcessBones()
    {
        if (target.Live() is not { } wearer) return;
        var boneMap = BuildBoneMap(wearer);
        foreach (var renderer in Object.SwitchedOn<SkinRenderer>()) MapRendererBones(renderer, boneMap);
    }

    /// <summary>The bones that a body's meshes follow, by name. The first of a name counts.</summary>
    public Dictionary<string, SceneObject> BuildBoneMap(SceneObject target)
    {
        var boneMap = new Dictionary<string, SceneObject>();
        foreach (var bone in target.SwitchedOn<SkinRenderer>().SelectMany(renderer => renderer.Bones))
            if (bone.Live() is { } present) boneMap.TryAdd(present.Name, present);
        return boneMap;
    }

    public void MapRendererBones(SkinRenderer renderer, Dictionary<string, SceneObject> boneMap)
    {
        renderer.Bones = [.. renderer.Bones.Select(Map)];
        if (renderer.RootBone is { } root && boneMap.TryGetValue(root.Name, out var ownRoot)) renderer.RootBone = ownRoot;
        else Log.Warning($"Unable to map root bone \"{renderer.RootBone?.Name}\" to target skeleton.", this);
        renderer.UpdatesOffScreen = true;

        SceneObject? Map(SceneObject? bone)
        {
            if (bone is null) return null;
            if (!boneMap.TryGetValue(bone.Name, out var own)) Log.Warning($"Unable to map bone \"{bone.Name}\" to target skeleton.", this);
            return own;
        }
    }
}
