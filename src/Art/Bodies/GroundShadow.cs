namespace Diya.Art;

/// <summary>The soft dark below whatever stands on the ground. Without it a body seems to hover, however well its feet are placed.</summary>
public sealed class GroundShadow : Component
{
    /// <summary>The name of the object below the body that draws the shadow.</summary>
    public const string ObjectName = "Shadow";

    /// <summary>The layers that feet and shadows find ground on.</summary>
    internal const int Ground = 1 << Layers.Default | 1 << 20 | 1 << 26 | 1 << Layers.Ground;
    const float SeenWithin = 45, Height = 3;

    static readonly Colour dark = new(0.02f, 0.015f, 0.04f);
    static readonly ShaderProperty colour = "_Color";

    static Mesh? disc;
    static Material? material;

    SceneObject shadow = null!;

    /// <summary>Half its width and half its length, in metres.</summary>
    public Vector2 Size = new(0.80f, 0.74f);

    protected override void OnCreated()
    {
        // A copied body brings its shadow along.
        shadow = Object.Child(ObjectName);
        shadow.Layer = Object.Layer;
        var renderer = shadow.GetOrAdd<MeshRenderer>();
        Darken(renderer);
        renderer.Enabled = false;
    }

    /// <summary>Makes it a soft dark disc, one metre from the middle to the rim.</summary>
    internal static void Darken(MeshRenderer renderer)
    {
        renderer.Mesh = disc ??= Disc();
        renderer.Material = material ??= Soft();
        renderer.CastsShadow = false;
    }

    protected override void OnLateFrame()
    {
        if (shadow.Live()?.Get<MeshRenderer>() is not { } renderer) return;
        // Switched off as a whole: whoever measures a body must not count its shadow.
        renderer.Enabled = Get<Renderer>() is not { CastsShadow: false } && Camera.Main is { } camera
            && (Stage.IsOn(Object, camera) ? LieOnStage(renderer) : LieOnGround(renderer, camera));
    }

    /// <summary>A stage has a floor that nobody can feel.</summary>
    bool LieOnStage(MeshRenderer renderer)
    {
        if (GetInParents<Stage>() is null) return false;
        Lay(renderer, Object.Position, Vector3.Up, 0);
        return true;
    }

    bool LieOnGround(MeshRenderer renderer, Camera camera)
    {
        var foot = Object.Position;
        if ((camera.Object.Position - foot).SquaredLength > SeenWithin * SeenWithin) return false;
        if (!Physics.Ray(foot + Vector3.Up * 0.5f, Vector3.Down, out var hit, Height, Ground, triggers: false)) return false;
        // Who leaps leaves a shadow behind that is smaller and fainter.
        Lay(renderer, hit.Point, hit.Normal, Maths.Clamp01((foot.Y - hit.Point.Y) / (Height - 0.5f)));
        return true;
    }

    void Lay(MeshRenderer renderer, Vector3 on, Vector3 normal, float high)
    {
        // Those that are all alike are drawn at once, and no foot stands quite on its ground.
        if (high > 0.03f) renderer.Overrides.Set(colour, dark.WithAlpha(1 - high));
        else renderer.Overrides.Remove(colour);
        shadow.SetPlace(on + normal * 0.012f, Quaternion.FromTo(Vector3.Up, normal) * Object.Rotation.Flat());
        shadow.LocalScale = new Vector3(Size.X, 1, Size.Y) * (1 - high * 0.4f);
    }

    /// <summary>Dark in the middle, nothing at the rim.</summary>
    static Mesh Disc()
    {
        var shape = new Shape();
        float[] fading = [0.62f, 0.50f, 0.24f, 0];
        const int Around = 14;
        for (var ring = 0; ring + 1 < fading.Length; ring++)
            for (var i = 0; i < Around; i++)
            {
                int Corner(int ring, int at)
                {
                    var (x, z) = MathF.SinCos(at * MathF.Tau / Around);
                    var wide = ring / (fading.Length - 1f);
                    shape.Shade = Colour.White.WithAlpha(fading[ring]);
                    return shape.Add(new Vector3(x * wide, 0, z * wide), Vector3.Up);
                }
                shape.Square(Corner(ring, i), Corner(ring, i + 1), Corner(ring + 1, i + 1), Corner(ring + 1, i));
            }
        return shape.ToMesh("Shadow");
    }

    static Material Soft()
    {
        var soft = new Material("OFX/FX") { Name = "Shadow", Queue = 2510 };
        soft.Set(colour, dark);
        return soft;
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        disc = null;
        material = null;
    }
}
