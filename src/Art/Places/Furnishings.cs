namespace Diya.Art;

/// <summary>Single pieces of the lake people's places, for scenes that are put together elsewhere.</summary>
static class Furnishings
{
    [Template("Places/StandingLamp")]
    static void StandingLamp(SceneObject lamp) => Lamps.Standing(lamp);

    [Template("Places/FloatingLamp")]
    static void FloatingLamp(SceneObject lamp) => Lamps.Floating(lamp);

    [Template("Places/Shrine")]
    static void Shrine(SceneObject shrine)
    {
        Shape stone = new(), lights = new();
        stone.Paint(new Colour(0.46f, 0.39f, 0.40f));
        lights.Paint(new Colour(1, 0.82f, 0.55f));
        Temples.Shrine(stone, lights, Vector3.Zero, 1.6f, 7);
        foreach (var (name, shape, material) in new[] { ("Stone", stone, Stone.Walls), ("Lights", lights, Stone.Lights) })
            shrine.Child(name).Add<MeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (shape.ToMesh(name).Textured(5), material));
    }
}
