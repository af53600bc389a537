namespace Qel;

/// <summary>The models of staged effects, in metres: a few textured pieces, on bones that turn about the model's origin.</summary>
public static class FxModels
{
    /// <summary>The way of a blade in front of the body, which sweeps from left to right in so many seconds.</summary>
    public static OndaraFxModelData Arc(float seconds)
    {
        const int Pieces = 14;
        var draft = new Draft(seconds, share => Quaternion.About(Vector3.Up, Maths.Lerp(-70, 35, 1 - MathF.Pow(1 - share, 3))));
        // Dished, so that it is not a mere line when seen from the side.
        draft.Band(Pieces, -85, 85, (Radius: 0.55f, Height: -0.3f), (Radius: 1.7f, Height: 0.05f), repeats: 1);
        return draft.Finish();
    }

    /// <summary>An open cylinder, 1 across at its foot, which goes round once in so many seconds.</summary>
    public static OndaraFxModelData Column(float height, float flare, float seconds, int repeats = 2)
    {
        var draft = new Draft(seconds, Round);
        draft.Band(repeats * (int)MathF.Ceiling(16f / repeats), 0, 360, (0.5f, 0), (0.5f * flare, height), repeats);
        // What is low and wide is a ring, and a part of it that is missing would be a gap.
        return draft.Finish(isShaft: height > 1);
    }

    /// <summary>Crystals in a circle 1 across, leaning outwards by so many degrees. Without seconds they stand still.</summary>
    public static OndaraFxModelData Shards(int count, float length, float lean, float seconds = 0)
    {
        var draft = new Draft(seconds, Round);
        for (var i = 0; i < count; i++)
        {
            var facing = Quaternion.About(Vector3.Up, 360f * i / count);
            var foot = facing * Vector3.Forward * 0.5f;
            var own = length * (i % 2 == 0 ? 1 : 0.7f);
            var turn = facing * Quaternion.About(Vector3.Right, lean);
            draft.Leaf(foot, turn * Vector3.Up * own, turn * Vector3.Right * (own * 0.3f), bone: 0);
            draft.Leaf(foot, turn * Vector3.Up * own, turn * Vector3.Forward * (own * 0.3f), bone: 0);
        }
        return draft.Finish();
    }

    /// <summary>Two wings of feathers, which beat once in so many seconds.</summary>
    public static OndaraFxModelData Wings(int feathers, float seconds)
    {
        Func<float, Quaternion> Beat(int side) => share =>
            Quaternion.FromAngles(0, side * (26 + 14 * MathF.Sin(share * MathF.Tau)), side * 5 * MathF.Cos(share * MathF.Tau));

        var draft = new Draft(seconds, Beat(-1), Beat(1));
        foreach (var (bone, side) in (ReadOnlySpan<(int, int)>)[(0, -1), (1, 1)])
        {
            for (var i = 0; i < feathers; i++)
            {
                // From the short ones that hang by the back to the long ones that stand out from the wrist.
                var share = i / (feathers - 1f);
                var quill = new Vector3(side * (0.04f + 0.4f * share), 0.42f * MathF.Pow(share, 0.8f), 0);
                var turn = Quaternion.About(Vector3.Forward, side * -Maths.Lerp(168, 48, share));
                var length = Maths.Lerp(0.62f, 1.02f, share);
                draft.Leaf(quill, turn * Vector3.Up * length, turn * Vector3.Right * 0.085f, bone);
                draft.Leaf(quill * 0.8f, turn * Vector3.Up * (length * 0.5f), turn * Vector3.Right * 0.07f, bone);
            }
        }
        return draft.Finish();
    }

    static Quaternion Round(float share) => Quaternion.About(Vector3.Up, 360 * share);

    /// <param name="bones">How each is turned at a share of the seconds.</param>
    sealed class Draft(float seconds, params Func<float, Quaternion>[] bones)
    {
        const int Frames = 17;

        readonly List<(Vector3 Place, Vector2 Uv, int Bone)> corners = [];

        /// <summary>A whole picture that stands on a point.</summary>
        public void Leaf(Vector3 foot, Vector3 up, Vector3 halfWide, int bone) =>
            Quad(foot - halfWide, foot + halfWide, foot + halfWide + up, foot - halfWide + up, 0, 1, bone);

        /// <summary>A strip around the upright axis, between two angles, along which the picture is repeated.</summary>
        public void Band(int pieces, float from, float to, (float Radius, float Height) foot, (float Radius, float Height) top, int repeats)
        {
            Vector3 At(int piece, (float Radius, float Height) rim) =>
                Quaternion.About(Vector3.Up, Maths.Lerp(from, to, (float)piece / pieces)) * new Vector3(0, rim.Height, rim.Radius);

            var each = pieces / repeats;
            for (var i = 0; i < pieces; i++)
                Quad(At(i, foot), At(i + 1, foot), At(i + 1, top), At(i, top), (float)(i % each) / each, (i % each + 1f) / each, bone: 0);
        }

        void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float left, float right, int bone) =>
            corners.AddRange((a, new(left, 0), bone), (b, new(right, 0), bone), (c, new(right, 1), bone), (d, new(left, 1), bone));

        public OndaraFxModelData Finish(bool isShaft = false)
        {
            var shares = Enumerable.Range(0, seconds > 0 ? Frames : 1).Select(frame => frame / (Frames - 1f)).ToArray();
            var noBones = new int[corners.Count];
            var noWeights = new float[corners.Count];
            return new()
            {
                valid = true, IsShaft = isShaft,
                verts = [.. corners.Select(corner => corner.Place)],
                uvs = [.. corners.Select(corner => corner.Uv)],
                tris = [.. Enumerable.Range(0, corners.Count / 4).SelectMany(quad => new[] { 0, 1, 2, 0, 2, 3 }.Select(i => quad * 4 + i))],
                bi0 = [.. corners.Select(corner => corner.Bone)], bi1 = noBones, bi2 = noBones, bi3 = noBones,
                w0 = [.. corners.Select(_ => 1f)], w1 = noWeights, w2 = noWeights, w3 = noWeights,
                boneNames = [.. bones.Select((_, bone) => $"Bone{bone}")],
                boneParent = [.. bones.Select(_ => -1)],
                boneBind = [.. bones.Select(_ => Matrix.Identity)],
                tabTimes = [.. shares.Select(share => share * seconds)],
                chanBone = [.. Enumerable.Range(0, bones.Length)],
                chanPos = new Vector3[bones.Length * shares.Length],
                chanRot = [.. bones.SelectMany(shares.Select)],
            };
        }
    }
}
