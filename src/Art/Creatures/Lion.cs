/*
 * Models a four-legged beast, plain or saddled, and animates both forms on the same bones. Make
 * returns a Creature that holds Build and Clips for later. Build casts the body and then the mane
 * from clay, and sets locks, face, tail and saddle on them; the eyes and the saddle feel for the
 * body's surface, so they follow changes to its clay. The Shape keeps the last Follow and Paint,
 * so each step sets its own before it adds corners. Clips poses the beast through a BeastPuppet,
 * from keys or from functions of time, and Gait adds a cycle for each paw.
 */
using static System.MathF;

namespace Diya.Art;

/// <summary>A temple lion. Saddled, in cloth and gold, it carries a rider.</summary>
static class Lion
{
    /// <summary>
    /// Names, parents and joints are matched by index, so all three must keep the order of
    /// BeastBone. Limbs come in pairs, right before left, which is why a limb's parent lies two
    /// places before it: 10 hangs on 8, and 11 on 9.
    /// </summary>
    public static readonly BonePlan Plan = new(
        [.. Enum.GetNames<BeastBone>()],
        [-1, 0, 1, 2, 3, 0, 5, 6, 2, 2, 8, 9, 10, 11, 0, 0, 14, 15, 16, 17],
        [
            new(0, 0.86f, -0.46f), new(0, 0.90f, -0.10f), new(0, 0.90f, 0.26f), new(0, 1.02f, 0.46f), new(0, 1.19f, 0.70f),
            new(0, 0.92f, -0.66f), new(0, 0.78f, -0.90f), new(0, 0.60f, -1.06f),
            .. Both(0.145f, 0.82f, 0.34f), .. Both(0.155f, 0.50f, 0.25f), .. Both(0.155f, 0.13f, 0.31f),
            .. Both(0.135f, 0.82f, -0.48f), .. Both(0.150f, 0.53f, -0.35f), .. Both(0.150f, 0.27f, -0.62f),
        ]);

    /// <summary>
    /// Right is +x and comes first, as the pairs in Plan require.
    /// </summary>
    static Vector3[] Both(float x, float y, float z) => [new(x, y, z), new(-x, y, z)];

    /// <summary>
    /// The saddle's place is given at the body's own size and is multiplied by Size later: 1.13 *
    /// 1.25 puts the rider about 1.41 m up. Kin made from this keep the clip names given here,
    /// because Body stays as it is.
    /// </summary>
    public static Creature Make(bool saddled) => new(saddled ? "SaddledLion" : "Lion", Plan, saddled ? 1.25f : 1.1f,
        new(0.60f, 1.10f), shape => Build(shape, saddled), () => Clips(saddled ? "SaddledLion" : "Lion"), new()
    {
        ["_Color_Primary"] = "#B5824C", ["_Color_Secondary"] = "#5E3420", ["_Color_Tertiary"] = "#8E2430", ["_Color_Eyes"] = "#C98A2C",
    })
    { Saddle = saddled ? new(0, 1.13f, -0.08f) : null, Call = "growl" };

    static void Build(Shape shape, bool saddled)
    {
        // Each blob belongs to the bone named before it, and body.Weights later shares the skin
        // out among those bones. Only right limbs are listed; those between Both() and Both(false)
        // are made for the left as well.
        var body = new Clay()
            .For((int)BeastBone.Chest).Ball(0, 0.86f, 0.27f, 0.205f, 0.265f, 0.29f)
            .For((int)BeastBone.Back).Ball(0, 0.88f, -0.08f, 0.180f, 0.215f, 0.36f, 0.10f)
            .For((int)BeastBone.Hips).Ball(0, 0.88f, -0.46f, 0.175f, 0.215f, 0.235f, 0.10f)
            .For((int)BeastBone.Neck).Limb(new(0, 0.98f, 0.42f), new(0, 1.16f, 0.66f), 0.175f, 0.125f, 0.08f)
            .For((int)BeastBone.Head).Ball(0, 1.215f, 0.785f, 0.132f, 0.128f, 0.140f, 0.04f).Ball(0, 1.142f, 0.915f, 0.086f, 0.066f, 0.085f, 0.035f)
            .Limb(new(0, 1.245f, 0.880f), new(0, 1.190f, 0.985f), 0.050f, 0.034f, 0.03f).Ball(0, 1.085f, 0.930f, 0.050f, 0.036f, 0.055f, 0.03f)
            .Both()
            .For((int)BeastBone.RightArm).Ball(0.13f, 0.82f, 0.32f, 0.085f, 0.20f, 0.14f, 0.06f)
            .Limb(new(0.145f, 0.78f, 0.33f), new(0.155f, 0.51f, 0.25f), 0.105f, 0.082f, 0.05f)
            .For((int)BeastBone.RightElbow).Limb(new(0.155f, 0.48f, 0.26f), new(0.155f, 0.15f, 0.31f), 0.080f, 0.060f, 0.03f)
            .For((int)BeastBone.RightPaw).Ball(0.155f, 0.056f, 0.370f, 0.080f, 0.062f, 0.108f, 0.04f)
            .For((int)BeastBone.RightThigh).Ball(0.12f, 0.76f, -0.44f, 0.095f, 0.20f, 0.170f, 0.06f)
            .Limb(new(0.135f, 0.72f, -0.44f), new(0.150f, 0.54f, -0.36f), 0.120f, 0.085f, 0.05f)
            .For((int)BeastBone.RightKnee).Limb(new(0.150f, 0.52f, -0.37f), new(0.150f, 0.29f, -0.61f), 0.088f, 0.054f, 0.03f)
            .For((int)BeastBone.RightHock).Limb(new(0.150f, 0.26f, -0.62f), new(0.150f, 0.08f, -0.57f), 0.054f, 0.054f, 0.03f)
            .Ball(0.150f, 0.052f, -0.515f, 0.076f, 0.058f, 0.104f, 0.04f)
            .Both(false).StandingAt(0);
        // One box bounds both castings, body and mane, so it has to grow with either.
        var room = Bounds.FromCorners(new(-0.36f, -0.03f, -0.80f), new(0.36f, 1.42f, 1.08f));
        shape.Follow = point => body.Weights(point, 0.05f);
        shape.Paint("_Color_Primary");
        shape.Cast(body, room, 0.078f);
        // Pale below and around the mouth, dark along the spine and on the paws.
        shape.Tint(0, static place =>
        {
            // Belly and muzzle cannot add up: the first term ends at a height of 0.74, while the
            // second reaches only 0.17 around a point at 1.10.
            var pale = Figure.Step(0.74f, 0.60f, place.Y) * Figure.Step(0.14f, 0.04f, MathF.Abs(place.X))
                + Figure.Step(0.17f, 0.07f, Vector3.Distance(place, new(0, 1.10f, 0.97f)));
            var dark = 0.22f * Figure.Step(0.98f, 1.08f, place.Y) * Figure.Step(0.5f, 0.3f, place.Z) + 0.20f * Figure.Step(0.16f, 0.04f, place.Y);
            var light = 1 + 0.38f * MathF.Min(1, pale) - dark;
            // Green and blue rise more than red, so pale fur also turns less yellow. Under the
            // belly, with pale 1 and dark 0, the factors are 1.38, 1.46 and 1.68.
            return new(light, light * (1 + 0.06f * pale), light * (1 + 0.22f * pale));
        });
        // Taken after the body and before the mane, this is the index of the mane's first corner.
        // The second Tint starts there and leaves the body's shading alone.
        var tufts = shape.Corners.Count;

        var mane = new Clay()
            .For((int)BeastBone.Neck).Ball(0, 1.07f, 0.56f, 0.235f, 0.285f, 0.200f)
            .For((int)BeastBone.Head).Ball(0, 1.245f, 0.670f, 0.215f, 0.205f, 0.105f, 0.05f)
            .For((int)BeastBone.Chest).Ball(0, 0.83f, 0.49f, 0.140f, 0.190f, 0.130f, 0.08f)
            .Rough(0.075f, 13);
        shape.Follow = point => mane.Weights(point, 0.07f);
        shape.Paint("_Color_Secondary");
        shape.Cast(mane, room, 0.112f);
        // Tufts: tawny around the face, nearly black on the breast.
        shape.Tint(tufts, static place =>
        {
            // Two waves of unrelated direction break up the colour without any random numbers, so
            // each bake gives the same tufts. Together they shift the light by at most 0.36.
            var tuft = 0.20f * Sin(place.X * 61 + place.Y * 23) + 0.16f * Sin(place.Y * 53 - place.Z * 37);
            var tawny = Figure.Step(0.26f, 0.14f, Vector3.Distance(place, new(0, 1.22f, 0.74f)));
            var light = 0.92f + tuft + 0.55f * tawny;
            return new(light, light * (1 + 0.12f * tawny), light);
        });

        Locks(shape);
        Face(shape, body);
        Tail(shape);
        if (saddled) Saddle(shape, body);
    }

    /// <summary>Flames of hair around the face, as on the lions of temple gates: short ones before long ones.</summary>
    static void Locks(Shape shape)
    {
        // Locks go mostly with the head but give a little towards the neck, so that they do not
        // tear away from the mane when the head turns.
        shape.Follow = static _ => new((int)BeastBone.Head, 0.7f, (int)BeastBone.Neck, 0.3f);
        foreach (var (many, from, to, ahead, thick, shade) in new[] { (10, 0.125f, 0.245f, 0.775f, 0.040f, 1.55f),
            (11, 0.190f, 0.370f, 0.650f, 0.055f, 0.95f) })
            for (var i = 0; i < many; i++)
            {
                // The angle runs from straight up, and the half step keeps a lock from standing
                // exactly there: the first of ten is at 18 degrees. Ten and eleven locks also keep
                // the two rings from lining up.
                var (x, y) = SinCos((i + 0.5f) * Tau / many);
                // A lock's tip lies 0.10 further back and 0.05 lower than a straight ray would,
                // which bends the flame away from the face.
                Vector3 At(float far, float back, float droop) => new(x * far * 0.95f, 1.215f + y * far - droop, ahead - back);
                shape.Paint("_Color_Secondary", shade * (0.88f + 0.24f * (i % 2)));
                shape.Tube(3, 0.8f, (At(from, 0, 0), thick * 0.7f), (At((from + to) / 2, 0.03f, 0), thick), (At(to, 0.10f, 0.05f), 0));
            }
    }

    static void Face(Shape shape, Clay body)
    {
        shape.Follow = static _ => new((int)BeastBone.Head, 1);
        // Finds the skin by coming from in front of the face, at z = 1.3. Groove and mouth are
        // worked out before the nose is added; afterwards the top of the groove, at 1.172, would
        // land on the nose, which reaches down to about 1.168.
        Vector3 Muzzle(float x, float y) => shape.Touch(new(x, y, 1.3f), Vector3.Back);
        // A groove from the nose down, and a mouth that curls up to its corners.
        (Vector3, float) Lip(float x, float y, float thick) => (Muzzle(x, y) + new Vector3(0, 0, 0.003f), thick);
        (Vector3, float)[] groove = [.. Enumerable.Range(0, 5).Select(i => Lip(0, 1.172f - 0.0115f * i, 0.005f))],
            mouth = [.. Enumerable.Range(-6, 13).Select(i => i / 6f).Select(at =>
                Lip(0.050f * at, 1.126f - 0.030f * Sin(Abs(at) * 2.3f) , 0.0062f - 0.0035f * Abs(at)))];
        shape.Paint(new Colour(0.13f, 0.09f, 0.08f), Matter.Bright);
        shape.Ball(Muzzle(0, 1.192f), new(0.038f, 0.024f, 0.017f), 6, 3);
        shape.Paint("_Color_Secondary", 0.6f);
        shape.Tube(3, 0.6f, groove);
        shape.Tube(4, 0.6f, mouth);
        shape.Mirror(() =>
        {
            // Slanted eyes under a dark lid.
            var eye = body.Feel(new(0.066f, 1.226f, 0.75f), Vector3.Forward, 0.3f);
            shape.Paint("_Color_Eyes", 1, Matter.Bright);
            shape.Ball(eye - new Vector3(0, 0, 0.004f), new(0.027f, 0.018f, 0.011f), 6, 3);
            shape.Paint(new Colour(0.08f, 0.05f, 0.04f), Matter.Bright);
            shape.Ball(eye + new Vector3(-0.002f, 0, 0.003f), new(0.008f, 0.013f, 0.007f), 5, 2);
            shape.Paint("_Color_Secondary", 0.7f);
            shape.Tube(4, 0.6f, (eye + new Vector3(-0.026f, 0.004f, 0.008f), 0.004f), (eye + new Vector3(0, 0.014f, 0.008f), 0.007f),
                (eye + new Vector3(0.026f, 0.018f, -0.006f), 0.002f));
            shape.Paint("_Color_Primary", 0.9f);
            shape.Tube(6, 0.45f, (new(0.108f, 1.300f, 0.770f), 0.050f), (new(0.136f, 1.352f, 0.775f), 0.050f),
                (new(0.148f, 1.398f, 0.772f), 0.028f), (new(0.150f, 1.408f, 0.770f), 0));
        }, static bone => bone);
    }

    static void Tail(Shape shape)
    {
        // The borders lie halfway between the joints in Plan: -0.78 between -0.66 and -0.90, and
        // -0.98 between -0.90 and -1.06. Move them along with the joints.
        shape.Follow = static point => point.Z > -0.78f ? new((int)BeastBone.Tail, 1)
            : point.Z > -0.98f ? new((int)BeastBone.TailMiddle, 1)
            : new((int)BeastBone.TailEnd, 1);
        shape.Paint("_Color_Primary");
        shape.Tube(6, 1, (new(0, 0.94f, -0.60f), 0.046f), (new(0, 0.88f, -0.76f), 0.032f), (new(0, 0.76f, -0.92f), 0.026f),
            (new(0, 0.62f, -1.05f), 0.022f));
        shape.Paint("_Color_Secondary");
        // The tuft starts at z = -1.03, before the tail ends at -1.05, so that no gap opens
        // between them.
        shape.Tube(7, 1, (new(0, 0.64f, -1.03f), 0.018f), (new(0, 0.57f, -1.09f), 0.054f), (new(0, 0.49f, -1.16f), 0.046f),
            (new(0, 0.41f, -1.24f), 0));
    }

    static void Saddle(Shape shape, Clay body)
    {
        shape.Follow = point => body.Weights(point, 0.05f);
        // Maps u across the back and v along it to a point on the body, lifted by off. The angle
        // spans 1.65 radians to each side of straight up, so the cloth ends just below the level
        // of its axis at 0.86.
        Vector3 Cloth(float u, float v, float off)
        {
            var (x, y) = SinCos((u - 0.5f) * 3.3f);
            var z = Maths.LerpUnclamped(-0.40f, 0.16f, v);
            return body.Feel(new(0, 0.86f, z), new(x, y, 0), 0.4f) + new Vector3(x, y, 0) * off;
        }
        shape.Paint("_Color_Tertiary");
        // 1 - u runs the sheet from +x to -x, as 0.5 - u does for the seat. Turning one of them
        // round would reverse the winding of its triangles.
        shape.Sheet(8, 4, (u, v) => Cloth(1 - u, v, 0.026f));
        shape.Paint("_Color_Metal_Primary", 1, Matter.Metal);
        // The gold lies at 0.032, above the cloth's 0.026, so that the cloth does not cover it.
        foreach (var (from, to) in new[] { (0f, 0.10f), (0.90f, 1f) })
            shape.Sheet(8, 1, (u, v) => Cloth(1 - u, Maths.LerpUnclamped(from, to, v), 0.032f));
        foreach (var (from, to) in new[] { (0f, 0.05f), (0.95f, 1f) })
            shape.Sheet(1, 4, (u, v) => Cloth(1 - Maths.LerpUnclamped(from, to, u), v, 0.032f));
        // A seat between a low pommel and a low back: a high one would stand up behind the rider as a spike.
        shape.Paint("_Color_Leather_Primary");
        shape.Sheet(6, 6, (u, v) =>
        {
            var z = Maths.LerpUnclamped(-0.30f, 0.10f, v);
            // Lowest at v = 0.55, which is z = -0.30 + 0.40 * 0.55 = -0.08, the z of the Saddle in
            // Make; move both together. The rise is 0.055 there, about 0.102 at the back and 0.081
            // at the pommel.
            var rise = 0.055f + 0.035f * Pow(Abs(v - 0.55f) * 2, 3);
            var (x, y) = SinCos((0.5f - u) * 1.7f);
            // The rise shrinks to 0.3 of itself at the sides, so the seat slopes down towards the
            // cloth.
            return body.Feel(new(0, 0.86f, z), new(x, y, 0), 0.4f) + new Vector3(x * 0.03f, rise * (1 - 2.8f * Pow(Abs(u - 0.5f), 2)), 0);
        });
    }

    public static Clip[] Clips(string name)
    {
        var puppet = new BeastPuppet(Plan);
        // Time and delay are shares of the clip. In a looping clip times has to be whole, or the
        // last frame would not meet the first.
        static float Wave(float at, float late = 0, int times = 1) => Sin((at - late) * Tau * times);
        var still = new BeastStance { Y = -0.02f, TailSide = 4 };

        // Each paw stands for a share of the stride and swings through the air for the rest.
        Clip Gait(string ending, float speed, float stride, float stands, float lift, float[] phases, Func<float, BeastStance> trunk)
        {
            // Gives a paw's place relative to the body, at a share of the stride counted from its
            // touching down. stands must lie between 0 and 1, both excluded, because both it and
            // the rest are divided by.
            PawStance Paw(float at, float reach)
            {
                at = Maths.Repeat(at, 1);
                // The way the body covers while the paw stands: 1.25 * 0.64 = 0.8 m in the walk.
                var way = stride * stands;
                // Moving back evenly by that way cancels the body's own speed, so the paw does not
                // slide on the ground. It tips up to 34 degrees over the last 35% of its stand;
                // without the clamp, Pow would give NaN for the negative values before that.
                if (at < stands) return new(0, 0, reach - way * at / stands, 34 * Pow(Maths.Clamp01((at / stands - 0.65f) / 0.35f), 1.5f));
                var air = (at - stands) / (1 - stands);
                // The speed of the standing paw, measured per share of the swing: -0.8 / 0.64 *
                // 0.36 = -0.45 in the walk. Using it at both ends of the curve below keeps the paw
                // from jerking as it lifts and lands.
                var slope = -way / stands * (1 - stands);
                float t2 = air * air, t3 = t2 * air;
                // A cubic Hermite curve from reach - way, where the stand ended, back to reach,
                // where the next one begins.
                var z = (2 * t3 - 3 * t2 + 1) * (reach - way) + (t3 - 2 * t2 + air) * slope + (3 * t2 - 2 * t3) * reach + (t3 - t2) * slope;
                // The power moves the highest point forward to 0.42 of the swing. The angle starts
                // at the 34 degrees that the stand ended with and comes down to 0.
                return new(0, lift * Sin(PI * Pow(air, 0.8f)), z, (1 - air) * 34 + 30 * Sin(PI * air));
            }
            // A stride takes stride / speed, about 0.83 s in the walk and 0.48 s in the run.
            // Phases are in the order right hind, right fore, left hind, left fore; whatever paws
            // trunk sets are replaced. The walk keeps two or three paws down, while in the run all
            // are in the air from 0.36 to 0.46 and from 0.82 to 1.
            return puppet.Clip(name + ending, stride / speed, true, at => trunk(at) with
            {
                RightHind = Paw(at - phases[0], stride * stands * 0.52f), RightFore = Paw(at - phases[1], stride * stands * 0.52f),
                LeftHind = Paw(at - phases[2], stride * stands * 0.52f), LeftFore = Paw(at - phases[3], stride * stands * 0.52f),
            }, speed);
        }

        // Clips made from keys start at still, and all but the death return to it, so they join
        // the standing pose without a jump.
        return
        [
            puppet.Clip(name + "_STD", 3.2f, true, at => still with { Y = -0.02f + 0.005f * Wave(at),
                Neck = 2 * Wave(at, 0.1f), Nod = 2 * Wave(at, 0.2f), TailSide = 14 * Wave(at, 0.2f), TailUp = 4 * Wave(at, 0.4f) }),
            puppet.Keys(name + "_IDL", 4.2f, null, (0, still), (0.18f, still with { Look = 34, Neck = -6, TailSide = -18 }),
                (0.42f, still with { Look = -30, Neck = -4, TailSide = 22 }),
                // A roar: the head goes up and the chest follows.
                (0.58f, still with { Neck = 14, Nod = 20 }), (0.70f, still with { Neck = -24, Nod = -32, Arch = -5, TailUp = -24 }),
                (0.82f, still with { Neck = -22, Nod = -28, Arch = -5, TailUp = -26, Look = 6 }), (1, still)),
            Gait("_WLK", 1.5f, 1.25f, 0.64f, 0.10f, [0, 0.25f, 0.5f, 0.75f], at => new()
            {
                X = 0.018f * Wave(at, 0.05f), Y = -0.045f + 0.010f * Wave(at, 0.1f, 2), Roll = 2.5f * Wave(at),
                Yaw = 2.5f * Wave(at, 0.3f), Bend = -5 * Wave(at, 0.3f), Neck = 4 + 3 * Wave(at, 0.2f, 2),
                Nod = 4 + 2 * Wave(at, 0.3f, 2), TailSide = 15 * Wave(at, 0.3f),
            }),
            // A gallop: hind legs together, then the fore legs, the back closing and opening like a bow.
            Gait("_RUN", 6.5f, 3.1f, 0.27f, 0.24f, [0, 0.46f, 0.09f, 0.55f], at => new()
            {
                Y = -0.075f + 0.050f * Wave(at, 0.52f), Z = 0.03f * Wave(at, 0.1f), Pitch = -7 * Wave(at, 0.42f),
                Arch = 15 * Wave(at, 0.62f), Neck = 10 - 8 * Wave(at, 0.45f), Nod = 5 - 4 * Wave(at, 0.5f),
                TailUp = -38 + 10 * Wave(at, 0.3f), TailSide = 5 * Wave(at),
            }),
            // Up on the hind legs, and both paws down.
            puppet.Keys(name + "_ATK1", 1.15f, [new(0.56f, "OnOndaraAnimEvent", "attack")], (0, still),
                (0.20f, still with { Y = -0.14f, Z = -0.10f, Pitch = 4, Neck = 12, Nod = 10, TailUp = -20 }),
                (0.38f, still with { Y = 0.00f, Z = 0.02f, Pitch = -34, Arch = -10, Neck = -18, Nod = -8,
                    TailUp = 10, RightFore = new(0.02f, 0.62f, 0.26f, 50), LeftFore = new(-0.02f, 0.48f, 0.16f, 50) }),
                (0.52f, still with { Y = -0.06f, Z = 0.12f, Pitch = 6, Arch = 6, Neck = 20, Nod = 24,
                    RightFore = new(-0.02f, 0.02f, 0.32f, 4), LeftFore = new(0.02f, 0.02f, 0.24f, 4) }),
                (0.68f, still with { Y = -0.09f, Z = 0.11f, Pitch = 7, Arch = 6, Neck = 22, Nod = 20,
                    RightFore = new(-0.02f, 0, 0.32f, 0), LeftFore = new(0.02f, 0, 0.24f, 0) }), (1, still)),
            puppet.Keys(name + "_HIT", 0.5f, null, (0, still),
                (0.2f, still with { Z = -0.07f, Y = -0.07f, Bend = 12, Look = 26, Neck = 10, Nod = -6, TailUp = 14 }),
                (0.5f, still with { Y = -0.06f, Bend = -4, Neck = 6, Nod = 12 }), (1, still)),
            // The fore legs fold, then it lies down on its side.
            puppet.Keys(name + "_DIE", 2, null, (0, still), (0.18f, still with { Neck = -12, Nod = -20, Bend = 8, TailUp = -10 }),
                (0.42f, still with { Y = -0.22f, Pitch = 16, Neck = 30, Nod = 34, Roll = -8, RightFore = new(0.02f, 0.02f, -0.12f, 60),
                    LeftFore = new(-0.02f, 0.02f, -0.08f, 60) }),
                (0.66f, lying with { Roll = -58, Y = -0.46f }), (0.74f, lying with { Y = -0.630f }), (0.80f, lying with { Y = -0.612f }), (1, lying)),
        ];
    }

    /// <summary>
    /// The pose in which the death ends. Its last keys change only Roll and Y: the body drops to
    /// -0.630, rebounds to -0.612 and settles at -0.62, so a new Y here needs those keys moved too.
    /// </summary>
    static readonly BeastStance lying = new()
    {
        X = 0.05f, Y = -0.62f, Roll = -84, Pitch = 0, Neck = 8, Nod = 14, Look = -12, TailSide = -8,
        RightFore = new(0.42f, 0.30f, 0.10f, 30), LeftFore = new(0.72f, 0.03f, 0.16f, 20), RightHind = new(0.40f, 0.28f, 0.02f, 30),
        LeftHind = new(0.70f, 0.03f, 0.10f, 20),
    };
}
