namespace Selvane;

/// <summary>
/// How items lie on the ground. "Content/GroundItemDisplay/Ondara/Drop_Potion" shows the find of that name, "…Drop_Sword" that piece of gear,
/// and any other name a pouch.
/// </summary>
static class DropTemplates
{
    const string Prefix = "Content/GroundItemDisplay/Ondara/Drop_";

    /// <summary>How far below a drop's origin the ground is, in metres.</summary>
    const float Ground = -0.2f;
    const float LongestGear = 0.85f;

    /// <summary>A throw: up and down again within the second that the flight takes.</summary>
    static readonly Curve arc = new(new(0, 0, 4, 4), new(0.5f, 1), new(1, 0, -4, -4));
    static readonly Curve oneTurn = Curve.Linear((0, 0), (1, 1));

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker<Template>(Prefix, static path => new("Drop", root => Build(root, path[Prefix.Length..])));

    static void Build(SceneObject root, string shape)
    {
        root.Layer = Layers.Loot;
        // A trigger, so that nobody stumbles over it.
        root.Add<SphereCollider>(sphere => (sphere.Radius, sphere.IsTrigger) = (0.3f, true));
        // Above the thing stand the names of all that lies there.
        root.Add<ContextInfo>(static prompt =>
        {
            prompt.actionName = "Loot";
            prompt.targetPosition = Vector3.Down * 0.3f;
        });
        var flyer = root.Child("Item");
        var marker = root.Child("Marker");
        var glow = root.Child("Glow");
        Shape(flyer.Child("Model"), shape);
        marker.LocalPosition = new(0, Ground, 0);
        marker.Add<GroundMark>(static ring => (ring.Radius, ring.Spin) = (0.25f, 20));
        glow.Add<Glow>(static light =>
        {
            light.Intensity = 0.5f;
            light.Radius = 0.6f;
            light.Flicker = 0.06f;
        });
        marker.Add<QualityTint>();
        glow.Add<QualityTint>();
        root.Add<GroundItemDisplay>(display =>
        {
            display.moveObject = flyer;
            display.marker = marker;
            display.dropEffectObject = glow;
            display.moveCurve = arc;
            display.moveOffset = new(0, 1.5f, 0);
            display.rotationXCurve = oneTurn;
            display.rotationYCurve = oneTurn;
            display.height = 0.45f;
        });
    }

    static void Shape(SceneObject model, string shape)
    {
        if (Resources.Load<Template>($"Gear/{shape}") is { } gear) Lean(model, gear);
        else
        {
            (Resources.Load<Template>($"Finds/{shape}") ?? Resources.Load<Template>("Finds/Pouch"))!.Fill(model);
            model.LocalPosition = new(0, Ground, 0);
        }
    }

    /// <summary>
    /// Gear is made around its grip and in its true size. Here it stands aslant on its lower end, no larger than its place allows.
    /// </summary>
    static void Lean(SceneObject model, Template gear)
    {
        gear.Fill(model);
        var box = model.Get<MeshRenderer>()!.Mesh!.Bounds;
        var scale = MathF.Min(1, LongestGear / box.Size.Y);
        var turn = Quaternion.FromAngles(25, 20, -55);
        model.LocalScale = Vector3.One * scale;
        model.LocalRotation = turn;
        model.LocalPosition = Vector3.Up * (Ground + 0.06f + box.Size.Y * scale / 4) - turn * box.Centre * scale;
    }

    /// <summary>Gives the ring or the glow of a drop the colour of the item's quality, when it shows.</summary>
    sealed class QualityTint : Component
    {
        protected override void OnStarted()
        {
            // Taken in the moment in which it lands, it already flies to the player without its display.
            if (GetInParents<GroundItemDisplay>()?.QualityColour is not { } colour) return;
            Get<GroundMark>()?.Colour = colour;
            Get<Glow>()?.Colour = colour;
        }
    }
}
