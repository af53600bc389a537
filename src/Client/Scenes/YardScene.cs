namespace Qel;

/// <summary>The causeway before the temple town: where a developer stands first, and where bodies, creatures and effects are tried.</summary>
static class YardScene
{
    [Scene("Yard")]
    static void Build(Scene scene)
    {
        scene.Add("Camera", camera => camera.LocalPosition = new(0, 3, -6));
    }
}
