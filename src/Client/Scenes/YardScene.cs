namespace Qel;

/// <summary>The causeway before the temple town: where a developer stands first, and where bodies, creatures and effects are tried.</summary>
static class YardScene
{
    [Scene("Yard")]
    static void Build(Scene scene)
    {
        scene.Add("Town", town => Resources.Load<Template>("Places/TempleTown")!.Make(town));
        scene.Add("MainCamera", camera =>
        {
            camera.LocalPosition = new(0.5f, 3.1f, -11);
            camera.LocalAngles = new(4, 0, 0);
            camera.Add<Camera>();
        });
    }
}
