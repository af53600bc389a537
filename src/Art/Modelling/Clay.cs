namespace Diya.Art;

/// <summary>
/// A form made of balls and limbs that melt into each other. It knows how far any point lies outside, and so it can be felt along any line:
/// surfaces that are wrapped around it meet without a seam.
/// </summary>
public sealed class Clay
{
    enum Kind { Ball, Limb }

    readonly record struct Lump(Kind Kind, Vector3 At, Vector3 To, Vector3 Radii, float Melt, bool Carves, bool Both, int Bone);

    readonly List<Lump> lumps = [];
    int bone;
    bool both;
    float rough, bumps, floor = float.NegativeInfinity;

    /// <summary>Lumps from here on belong to a bone and follow it.</summary>
    public Clay For(int bone)
    {
        this.bone = bone;
        return this;
    }

    /// <summary>Lumps from here on stand on both sides, mirrored at the middle, or on one.</summary>
    public Clay Both(bool yes = true)
    {
        both = yes;
        return this;
    }

    public Clay Ball(Vector3 at, Vector3 radii, float melt = 0.02f) => Add(new(Kind.Ball, at, at, radii, melt, false, both, bone));
    public Clay Ball(float x, float y, float z, float width, float height, float depth, float melt = 0.02f) =>
        Ball(new(x, y, z), new(width, height, depth), melt);
    public Clay Carve(float x, float y, float z, float width, float height, float depth, float melt = 0.02f) =>
        Add(new(Kind.Ball, new(x, y, z), default, new(width, height, depth), melt, true, both, bone));
    /// <summary>A rounded stick from one point to another, with a thickness at each end.</summary>
    public Clay Limb(Vector3 from, Vector3 to, float thick, float thin, float melt = 0.02f) =>
        Add(new(Kind.Limb, from, to, new(thick, thin, 0), melt, false, both, bone));

    Clay Add(Lump lump)
    {
        lumps.Add(lump);
        return this;
    }

    /// <summary>Makes the surface uneven, as hewn stone is: how high the bumps are, and how many there are to a metre.</summary>
    public Clay Rough(float height, float many)
    {
        rough = height;
        bumps = many;
        return this;
    }

    /// <summary>Cuts off what lies below a height, so that it stands flat on the ground.</summary>
    public Clay StandingAt(float height)
    {
        floor = height;
        return this;
    }

    /// <summary>How far a point lies outside; below 0 inside.</summary>
    public float Distance(Vector3 point)
    {
        var all = Smooth(point);
        if (rough > 0 && all < rough * 4) all += rough * Bump(point * bumps);
        return MathF.Max(all, floor - point.Y);
    }

    /// <summary>A soft noise, -0.5 to 0.5.</summary>
    static float Bump(Vector3 p)
    {
        static float Hash(float x, float y, float z)
        {
            var s = MathF.Sin(x * 127.1f + y * 311.7f + z * 74.7f) * 43758.5453f;
            return s - MathF.Floor(s);
        }
        Vector3 cell = new(MathF.Floor(p.X), MathF.Floor(p.Y), MathF.Floor(p.Z)), f = p - cell;
        float x = f.X * f.X * (3 - 2 * f.X), y = f.Y * f.Y * (3 - 2 * f.Y), z = f.Z * f.Z * (3 - 2 * f.Z);
        float Edge(float dy, float dz) => Maths.LerpUnclamped(Hash(cell.X, cell.Y + dy, cell.Z + dz), Hash(cell.X + 1, cell.Y + dy, cell.Z + dz), x);
        return Maths.LerpUnclamped(Maths.LerpUnclamped(Edge(0, 0), Edge(1, 0), y), Maths.LerpUnclamped(Edge(0, 1), Edge(1, 1), y), z) - 0.5f;
    }

    float Smooth(Vector3 point)
    {
        var all = float.PositiveInfinity;
        foreach (var lump in lumps)
        {
            var one = Distance(lump, point);
            // Carving is the same as melting, seen from inside.
            if (lump.Carves) all = -Melt(-all, one, lump.Melt);
            else all = Melt(all, one, lump.Melt);
        }
        return all;
    }

    static float Melt(float a, float b, float width)
    {
        if (float.IsInfinity(a)) return b;
        if (width <= 0) return MathF.Min(a, b);
        var near = MathF.Max(width - MathF.Abs(a - b), 0) / width;
        return MathF.Min(a, b) - near * near * width / 4;
    }

    static float Distance(in Lump lump, Vector3 point)
    {
        if (lump.Both) point.X = MathF.Abs(point.X);
        switch (lump.Kind)
        {
            case Kind.Limb:
                Vector3 along = lump.To - lump.At, away = point - lump.At;
                var share = Maths.Clamp01(Vector3.Dot(away, along) / MathF.Max(1e-9f, along.SquaredLength));
                return (away - along * share).Length - Maths.Lerp(lump.Radii.X, lump.Radii.Y, share);
            default:
                var (p, r) = (point - lump.At, lump.Radii);
                Vector3 scaled = new(p.X / r.X, p.Y / r.Y, p.Z / r.Z), twice = new(scaled.X / r.X, scaled.Y / r.Y, scaled.Z / r.Z);
                float far = scaled.Length, slope = twice.Length;
                return slope < 1e-5f ? -MathF.Min(r.X, MathF.Min(r.Y, r.Z)) : far * (far - 1) / slope;
        }
    }

    /// <summary>The direction out of the form, taken over a stretch.</summary>
    public Vector3 Normal(Vector3 point, float over = 0.003f)
    {
        var step = over / 2;
        return (new Vector3(
            Distance(point + new Vector3(step, 0, 0)) - Distance(point - new Vector3(step, 0, 0)),
            Distance(point + new Vector3(0, step, 0)) - Distance(point - new Vector3(0, step, 0)),
            Distance(point + new Vector3(0, 0, step)) - Distance(point - new Vector3(0, 0, step))) * 1000).Normalised;
    }

    /// <summary>The outermost point of the form on a line from a point inside it.</summary>
    public Vector3 Feel(Vector3 inside, Vector3 way, float reach)
    {
        way = way.Normalised;
        var at = reach;
        for (var i = 0; i < 60 && at > 0; i++)
        {
            var left = Distance(inside + way * at);
            if (left < 0.0002f) break;
            at -= left * 0.7f;
        }
        return inside + way * MathF.Max(at, 0);
    }

    /// <summary>Which bones a point follows: those whose lumps are nearest.</summary>
    public BoneWeights Weights(Vector3 point, float soft = 0.08f)
    {
        Span<(int Bone, float Weight)> shares = stackalloc (int, float)[lumps.Count];
        var count = 0;
        foreach (var lump in lumps)
        {
            if (lump.Carves) continue;
            var at = lump.Both && point.X < 0 ? lump.Bone + 1 : lump.Bone;
            var weight = MathF.Exp(-MathF.Max(0, Distance(lump, point)) / soft * 3);
            var known = -1;
            for (var i = 0; i < count; i++)
                if (shares[i].Bone == at) known = i;
            if (known < 0) shares[count++] = (at, weight);
            else shares[known].Weight = MathF.Max(shares[known].Weight, weight);
        }
        return Skin.Weights(shares[..count]);
    }
}
