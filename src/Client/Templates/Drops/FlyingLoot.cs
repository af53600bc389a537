namespace Qel;

/// <summary>The finds that fly out of a corpse: "Loot/Potion" is the one of that name, or that piece of gear, in a light of its own.</summary>
static class FlyingLoot
{
    const string Folder = "Loot/";

    /// <summary>In metres: it hangs above the corpse and the grass, and is larger than life, since it is seen for a second only.</summary>
    const float Lift = 0.55f, Size = 0.55f, SizeOfGear = 1.1f;

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker<Template>(Folder, static path => new("Loot", root => Build(root, path[Folder.Length..])));

    static void Build(SceneObject root, string shape)
    {
        var (model, light) = (root.Child("Model"), root.Child("Light"));
        var gear = Resources.Load<Template>($"Gear/{shape}");
        (gear ?? Resources.Load<Template>($"Finds/{shape}") ?? Resources.Load<Template>("Finds/Pouch"))!.Fill(model);
        var box = model.Get<MeshRenderer>()!.Mesh!.Bounds;
        var scale = gear is null ? MathF.Min(Size / box.Size.Y, 2) : SizeOfGear / box.Size.Y;
        var turn = gear is null ? Quaternion.FromAngles(15, 0, 0) : Quaternion.FromAngles(0, 0, -35);
        model.LocalScale = Vector3.One * scale;
        model.SetLocalPlace(Vector3.Up * Lift - turn * box.Centre * scale, turn);
        light.LocalPosition = Vector3.Up * Lift;
        light.Add<Glow>(static glow =>
        {
            glow.Colour = QelLootFx.TrailColor;
            glow.Radius = 0.7f;
            glow.Intensity = 0.35f;
            glow.Flicker = 0;
        });
    }
}
