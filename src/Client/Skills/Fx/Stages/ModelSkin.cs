/*
 * Moves a mesh by its bones on the processor. The constructor copies the resting vertices into a
 * dynamic mesh and inverts each bind matrix once. Skin then has Pose refill the bones array,
 * through FrameAt and Keyed, before it overwrites the positions from it. ModelStage decides when
 * Skin runs, and destroys the Mesh when it is disposed.
 */
namespace Qel;

/// <summary>The mesh of one effect model, moved by its bones on the processor.</summary>
sealed class ModelSkin
{
    readonly OndaraFxModelData model;
    readonly Matrix[] bones, unbind;
    /// <summary>For each bone; -1 for one that does not move.</summary>
    readonly int[] channels;

    public ModelSkin(OndaraFxModelData model)
    {
        this.model = model;
        // Positions is a copy because Skin overwrites it, while model.verts must remain the
        // resting pose that each pass starts from.
        Mesh = new("fxmodel") { Positions = [.. model.verts], Uv = model.uvs, Triangles = model.tris, IsDynamic = true };
        Mesh.RecomputeNormals();
        bones = new Matrix[model.boneNames.Length];
        unbind = Array.ConvertAll(model.boneBind, bind => bind.Inverse);
        // Where several channels name the same bone, the last one counts.
        channels = [.. Enumerable.Range(0, bones.Length).Select(bone => Array.LastIndexOf(model.chanBone, bone))];
    }

    public Mesh Mesh { get; }
    public bool IsShaft => model.IsShaft;

    /// <summary>The movement repeats. The normals stay as they are at rest.</summary>
    public void Skin(float time)
    {
        Pose(time);
        for (var i = 0; i < model.verts.Length; i++)
        {
            var rest = model.verts[i];
            Mesh.Positions[i] = bones[model.bi0[i]].Point(rest) * model.w0[i]
                + Share(model.bi1[i], model.w1[i], rest) + Share(model.bi2[i], model.w2[i], rest) + Share(model.bi3[i], model.w3[i], rest);
        }
        if (model.IsShaft) FaceOutwards();
        Mesh.MarkChanged();
    }

    /// <summary>Turns all faces outwards: the pieces would each have a brightness of their own otherwise.</summary>
    void FaceOutwards()
    {
        for (var i = 0; i < Mesh.Normals.Length; i++) Mesh.Normals[i] = Mesh.Positions[i].Flat.Normalised;
    }

    /// <summary>
    /// A weight of 0 skips the lookup, so the bone index beside it need not be valid. The first
    /// influence has no such check: bi0 must always name a bone.
    /// </summary>
    Vector3 Share(int bone, float weight, Vector3 rest) => weight > 0 ? bones[bone].Point(rest) * weight : Vector3.Zero;

    void Pose(float time)
    {
        var (frame, share) = FrameAt(time);
        for (var i = 0; i < bones.Length; i++)
        {
            // A parent must come before its children in the list, or bones[parent] would still
            // hold the matrix of the previous pass.
            var parent = model.boneParent[i];
            // Keys lie channel after channel: with 30 frames, frame 5 of channel 2 is key 65. A
            // bone without keys keeps its bind pose relative to its parent.
            var own = channels[i] >= 0 && model.Frames > 0 ? Keyed(frame + model.Frames * channels[i], share)
                : parent < 0 ? model.boneBind[i] : unbind[parent] * model.boneBind[i];
            bones[i] = parent < 0 ? own : bones[parent] * own;
        }
        // This needs a loop of its own: children build on their parent's matrix before its bind
        // pose is taken out.
        for (var i = 0; i < bones.Length; i++) bones[i] *= unbind[i];
    }

    Matrix Keyed(int key, float share)
    {
        var next = model.Frames > 1 ? key + 1 : key;
        var place = Vector3.Lerp(model.chanPos[key], model.chanPos[next], share);
        return Matrix.From(place, Quaternion.Slerp(model.chanRot[key], model.chanRot[next], share), Vector3.One);
    }

    (int Frame, float Share) FrameAt(float time)
    {
        if (model.Frames <= 1) return (0, 0);
        time = model.TabDuration > 0 ? Maths.Repeat(time, model.TabDuration) : 0;
        var frame = 0;
        while (frame < model.Frames - 2 && model.tabTimes[frame + 1] <= time) frame++;
        // The search stops at the last frame but one, so frame + 1 exists. With times 0, 0.5 and
        // 1, a time of 0.75 gives frame 1 and share 0.5.
        var (from, to) = (model.tabTimes[frame], model.tabTimes[frame + 1]);
        return (frame, to > from ? Maths.Clamp01((time - from) / (to - from)) : 0);
    }
}
