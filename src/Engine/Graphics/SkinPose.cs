/*
 * Gets bone matrices from a skin renderer, packs them into reused arrays and sets them as a
 * program's values.
 */
namespace Diya;

/// <summary>Hands a skeleton's pose to the shader.</summary>
sealed class SkinPose
{
    /// <summary>As many as every graphics processor takes.</summary>
    public const int MostBones = 96;

    readonly Matrix[] pose = new Matrix[MostBones];
    readonly Vector4[] rows = new Vector4[MostBones * 3];
    readonly Vector4[] limbs = new Vector4[Drape.MostLimbs * 2 + 1];

    public void Apply(ShaderProgram program, SkinRenderer skin)
    {
        var bones = skin.Pose(pose);
        for (var i = 0; i < bones; i++)
        {
            // Transposing brings the translation into the rows; the constant fourth row is
            // dropped. Bone 2 fills rows 6 to 8.
            var turned = pose[i].Transposed;
            rows[i * 3] = turned.X;
            rows[i * 3 + 1] = turned.Y;
            rows[i * 3 + 2] = turned.Z;
        }
        ShaderProgram.Set(program.Bones, rows.AsSpan(0, bones * 3));
        // Needs the pose filled above; entries past the bone count may be an earlier skin's.
        Drape.Write(skin.Mesh!.Drape, pose, limbs);
        ShaderProgram.Set(program.Limbs, limbs);
    }
}
