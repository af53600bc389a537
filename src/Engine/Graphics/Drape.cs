namespace Diya;

/// <summary>A part of a body under cloth: a rounded stick at rest, thicker at one end, which moves with a bone.</summary>
public readonly record struct CoveredLimb(int Bone, Vector3 From, Vector3 To, float Thick, float Thin);

/// <summary>
/// Keeps the cloth of a mesh over the limbs that it covers, in whatever pose. Cloth hangs on bones of its own, which only roughly know where the
/// limbs are; wherever it would come to lie inside of one, it is pushed out of it.
/// </summary>
/// <param name="FirstCloth">The bones from this number on carry cloth; a corner is pushed as far as it follows them.</param>
/// <param name="Limbs">Four at most.</param>
public sealed record Drape(int FirstCloth, CoveredLimb[] Limbs)
{
    public const int MostLimbs = 4;

    /// <summary>Stands for "no cloth" where shaders read the first bone of it: no bone has so high a number.</summary>
    const float None = 1000;

    /// <summary>For the shader: both ends of each limb as it stands now, with its thickness there, and then the first bone of the cloth.</summary>
    internal static void Write(Drape? drape, ReadOnlySpan<Matrix> pose, Span<Vector4> into)
    {
        into.Clear();
        into[2 * MostLimbs].X = drape?.FirstCloth ?? None;
        if (drape is null) return;
        for (var i = 0; i < drape.Limbs.Length; i++)
        {
            var limb = drape.Limbs[i];
            Vector3 from = pose[limb.Bone].Point(limb.From), to = pose[limb.Bone].Point(limb.To);
            // People come in many sizes.
            var size = Vector3.Distance(from, to) / Vector3.Distance(limb.From, limb.To);
            into[2 * i] = from;
            into[2 * i].W = limb.Thick * size;
            into[2 * i + 1] = to;
            into[2 * i + 1].W = limb.Thin * size;
        }
    }

    /// <summary>The place of a corner once it is pushed out of the limbs, as the shader works it out.</summary>
    internal static Vector3 Lay(Vector3 place, Vector3 normal, in BoneWeights follows, ReadOnlySpan<Vector4> limbs)
    {
        var first = limbs[2 * MostLimbs].X;
        var share = (follows.Bone0 >= first ? follows.Weight0 : 0) + (follows.Bone1 >= first ? follows.Weight1 : 0)
            + (follows.Bone2 >= first ? follows.Weight2 : 0) + (follows.Bone3 >= first ? follows.Weight3 : 0);
        if (share <= 0) return place;
        for (var i = 0; i < 2 * MostLimbs; i += 2)
        {
            Vector3 from = limbs[i], along = (Vector3)limbs[i + 1] - from;
            var at = Maths.Clamp01(Vector3.Dot(place - from, along) / MathF.Max(along.SquaredLength, 1e-6f));
            var away = place - from - along * at;
            var inside = Maths.Lerp(limbs[i].W, limbs[i + 1].W, at) - away.Length;
            if (inside > 0) place += (away + normal * 0.02f).Normalised * (inside * MathF.Min(1, share * 2));
        }
        return place;
    }
}
