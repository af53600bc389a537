using Diya.Art;

namespace Qel;

/// <summary>Where the account's characters stand, and new ones are made.</summary>
static class CharacterSelectionScene
{
    [Scene("CharacterSelection")]
    static void Build(Scene scene)
    {
        var town = scene.Add("Town", town => Resources.Load<Template>("Places/TempleTown")?.Make(town));
        scene.Add("MainCamera", camera =>
        {
            camera.Tag = "MainCamera";
            var eye = camera.Add<Camera>();
            if (town.FindFirst("View of a soul")?.Get<Vista>() is { } view) view.Camera = eye;
        });
    }
}
