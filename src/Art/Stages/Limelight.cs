namespace Diya.Art;

/// <summary>How people and things are lit on stages: warm from the front as by lamps, cold along their outline as by the moon.</summary>
public static class Limelight
{
    public static Stage LightPerson(this Stage stage, float size = 1)
    {
        stage.Object.LightPerson(size);
        return stage;
    }

    /// <summary>For somebody who stands at a place and looks along +Z. The lamps keep their proportions for larger and smaller ones.</summary>
    public static void LightPerson(this SceneObject place, float size = 1)
    {
        Stage.Shine(place, "Key", new Vector3(-1.7f, 2.5f, 2.4f) * size, new(1, 0.85f, 0.64f), 2.3f, 9 * size);
        Stage.Shine(place, "Rim", new Vector3(1.9f, 2.3f, -1.7f) * size, new(0.55f, 0.72f, 1), 2.2f, 8 * size);
        Stage.Shine(place, "Glow", new Vector3(1.5f, 0.4f, 2.0f) * size, new(1, 0.52f, 0.26f), 0.7f, 6 * size);
    }
}
