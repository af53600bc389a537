namespace Qel;

/// <summary>Where the account's characters stand, and new ones are made.</summary>
static class CharacterSelectionScene
{
    [Scene("CharacterSelection")]
    static void Build(Scene scene)
    {
        scene.Add("Town", town => Resources.Load<Template>("Places/TempleTown")?.Make(town));
        scene.Add("MainCamera", camera =>
        {
            camera.Tag = "MainCamera";
            camera.SetPlace(new(0, 1.5f, -3.6f), Quaternion.Identity);
            camera.Add<Camera>();
        });
    }
}
