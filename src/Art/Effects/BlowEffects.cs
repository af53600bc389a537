using static Diya.Art.Lights;

namespace Diya.Art;

/// <summary>The trails of weapons in the air, and the sparks where they land. All look along +Z, the way of the blow.</summary>
static class BlowEffects
{
    const int Steps = 18;

    static Material? blade;

    static Material Blade => blade.Live() ?? (blade = new("Qel/SlashTrail"));

    /// <summary>
    /// A crescent from the right to the left, that goes a little further while it fades. Slim, to leave the weapon's ribbon in sight.
    /// </summary>
    [Template("Effects/Slash")]
    static void Slash(SceneObject root)
    {
        var crescent = root.Child("Crescent");
        var mesh = Shared("Slash", () => Band((age, across) =>
        {
            var width = 0.3f * MathF.Sin((0.1f + 0.9f * age) * MathF.PI);
            return Quaternion.About(Vector3.Up, -50 + 170 * age) * Vector3.Forward * (1.5f - (1 - across) * width);
        }));
        Fade(crescent, mesh, 0.26f, share => crescent.LocalRotation = Quaternion.About(Vector3.Up, -40 * share * (2 - share)));
    }

    /// <summary>Two crossed streaks, so that one of them is seen from wherever the camera is.</summary>
    [Template("Effects/Thrust")]
    static void Thrust(SceneObject root)
    {
        var mesh = Shared("Thrust", () => Band((age, across) => new((1 - across) * 0.3f * MathF.Sqrt(age), 0, 1.7f - 1.5f * age)));
        for (var turn = 0; turn < 360; turn += 90)
        {
            var streak = root.Child($"Streak {turn}");
            streak.LocalRotation = Quaternion.About(Vector3.Forward, turn);
            Fade(streak, mesh, 0.2f, share => streak.LocalPosition = Vector3.Forward * (0.4f * share));
        }
    }

    /// <summary>Made in the middle of whoever is struck, and so moved out to where the blow came from.</summary>
    [Template("Effects/Hit")]
    static void Hit(SceneObject root)
    {
        root.Child("Skin").LocalPosition = Vector3.Forward * -0.6f;
        Spark(root.Child("Skin"), Gold, size: 1);
    }

    [Template("Effects/ArrowHit")]
    static void ArrowHit(SceneObject root) => Spark(root, Gold, size: 0.8f);

    [Template("Effects/BoltHit")]
    static void BoltHit(SceneObject root)
    {
        Spark(root, Ember, size: 1.25f);
        Burst(root.Child("Flames"), 10, Ember.WithAlpha(0.5f), new(0.4f, 0.8f), new(0.6f, 1.6f), new(0.3f, 0.55f)).Weight = -0.3f;
    }

    /// <summary>A wall of air that rolls outwards over the ground.</summary>
    [Template("Effects/Gust")]
    static void Gust(SceneObject root)
    {
        root.Child("Dust").SetLocalPlace(Vector3.Up * 0.25f, Quaternion.FromAngles(90, 0, 0));
        var dust = Burst(root.Child("Dust"), 34, Dust.WithAlpha(0.35f), new(0.5f, 0.9f), new(3, 4.5f), new(0.35f, 0.6f));
        dust.Shape = EmitterShape.Circle;
        dust.Radius = 0.4f;
        var ring = root.Child("Ring").Add<GroundMark>();
        Playing.Add(root, 0.5f, share =>
        {
            ring.Radius = 0.4f + 2.2f * share * (2 - share);
            ring.Colour = Gold.WithAlpha(1 - share);
        });
    }

    /// <summary>The dust behind somebody who dashes or is thrown.</summary>
    [Template("Effects/Dust")]
    static void DustTrail(SceneObject root)
    {
        root.Child("Dust").LocalPosition = Vector3.Up * 0.2f;
        var dust = Stream(root.Child("Dust"), 70, Dust.WithAlpha(0.3f), 0.3f, new(0.35f, 0.7f), new(0.35f, 0.6f));
        dust.Loops = false;
        dust.Duration = 0.4f;
        dust.Weight = -0.08f;
        dust.SizeOverLife = Curve.Linear((0, 0.6f), (1, 1.5f));
    }

    /// <summary>Shards of stone that shoot from the ground, stand for a moment and sink back.</summary>
    [Template("Effects/Spike")]
    static void Spike(SceneObject root)
    {
        var stone = root.Child("Stone");
        stone.LocalRotation = Quaternion.About(Vector3.Up, Chance.Range(0f, 360f));
        stone.Add<MeshRenderer>(renderer =>
        {
            renderer.Mesh = Modelled("Spike", Shards);
            renderer.Materials = Surfaces.For([Matter.Dull]);
        });
        Playing.Add(root, 1, share =>
        {
            var height = Maths.SmoothStep(0, 1, share / 0.1f) * Maths.SmoothStep(1, 0, (share - 0.65f) / 0.35f);
            stone.LocalScale = new(0.5f + 0.5f * height, 0.01f + height, 0.5f + 0.5f * height);
        });
        Burst(root.Child("Grit"), 8, Ember, new(0.06f, 0.14f), new(1.5f, 3.5f), new(0.3f, 0.5f)).Weight = 0.7f;
    }

    static void Shards(Shape shape)
    {
        (float, float, float, float)[] shards = [(0, 0, 1.25f, 1), (0.2f, 0.1f, 0.75f, 0.8f), (-0.16f, 0.14f, 0.55f, 0.9f), (0, -0.2f, 0.65f, 0.7f)];
        foreach (var (x, z, height, shade) in shards)
        {
            shape.Paint(new Colour(0.72f * shade, 0.58f * shade, 0.45f * shade));
            Vector3 foot = new(x, -0.15f, z), tip = new(2.2f * x, height, 2.2f * z);
            shape.Tube(5, 0.8f, (foot, 0.17f * height), (Vector3.Lerp(foot, tip, 0.5f), 0.12f * height), (tip, 0));
        }
    }

    /// <summary>A flash, rays, and sparks that fall.</summary>
    static void Spark(SceneObject root, Colour colour, float size)
    {
        Burst(root.Child("Flash"), 1, colour, 1.3f * size, 0, 0.16f);
        Burst(root.Child("Sparks"), 20, colour, new(0.05f, 0.13f), new NumberRange(2, 5.5f) * size, new(0.2f, 0.5f)).Weight = 0.8f;

        var rays = Burst(root.Child("Rays"), 6, colour, new NumberRange(0.5f, 0.9f) * size, 0, new(0.12f, 0.2f));
        rays.Mesh = Modelled("Ray", shape => shape.Paint(Colour.White).Lathe(Vector3.Zero, 4, (-1, 0), (0, 0.03f), (1, 0)));
        rays.Material = Added;
        rays.SizeOverLife = Curve.Linear((0, 0.6f), (1, 1.2f));
        rays.RotationX = rays.RotationY = rays.RotationZ = new(0, 360);
    }

    static void Fade(SceneObject stroke, Mesh mesh, float seconds, Action<float> move)
    {
        var renderer = stroke.Add<MeshRenderer>(made =>
        {
            made.Mesh = mesh;
            made.Material = Blade;
            made.CastsShadow = false;
        });
        Playing.Add(stroke, seconds, share =>
        {
            move(share);
            renderer.Overrides.Set("_Color", (Colour.Lerp(White, Gold, share) * 1.5f).WithAlpha(1 - share * share));
            renderer.Enabled = share < 1;
        });
    }

    /// <summary>A strip from its young end, 0, to its old one, and across from its faint edge, 0, to its bright one.</summary>
    static Mesh Band(Func<float, float, Vector3> place)
    {
        Vector2[] corners = [.. Enumerable.Range(0, 2 * Steps + 2).Select(corner => new Vector2(corner / 2 / (float)Steps, corner % 2))];
        return new("Stroke")
        {
            Positions = [.. corners.Select(corner => place(corner.X, corner.Y))],
            Uv = corners,
            Colours = [.. corners.Select(corner => Colour.White.WithAlpha(corner.X == 0 ? 0 : 1))],
            Triangles = [.. Enumerable.Range(0, Steps).SelectMany(step => new[] { 0, 1, 2, 2, 1, 3 }.Select(corner => 2 * step + corner))],
        };
    }
}
