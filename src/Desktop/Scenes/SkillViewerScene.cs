/*
 * Builds a small stage around the "Market" place of the Yard map; camera and viewer stand at
 * offsets from it, so moving that place moves both together.
 */
namespace Qel;

/// <summary>The market of the temple town, empty but for one who casts and the dummy.</summary>
public static class SkillViewerScene
{
    public const string Name = "SkillViewer";

    [Scene(Name)]
    static void Build(Scene scene)
    {
        var middle = MapDescription.Of("Yard")!.Places["Market"];
        scene.Add("Town", town => Resources.Load<Template>("Places/TempleTown")!.Make(town));
        scene.Add("MainCamera", camera =>
        {
            camera.Tag = "MainCamera";
            camera.Add<Camera>();
            camera.Position = middle + new Vector3(0.9f, 2.6f, -8);
            // Comes after the position, from which the turn follows: 1.7 metres down over 8 is
            // about 12 degrees.
            camera.LookAt(middle + new Vector3(0.9f, 0.9f, 0));
        });
        scene.Add("Viewer", viewer =>
        {
            viewer.SetPlace(middle + new Vector3(-2.8f, 0, 1), Quaternion.FromAngles(0, 110, 0));
            viewer.Add<SkillViewer>();
        });
    }
}
