namespace Diya.Art;

/// <summary>How people and things are lit on stages: warm from the front as by lamps, cold along their outline as by the moon.</summary>
public static class Limelight
{
    /// <summary>For somebody who looks along +Z. Everything keeps its proportions for larger and smaller ones.</summary>
    public static Stage LightPerson(this Stage stage, float size = 1)
    {
        stage.Shine("Key", new Vector3(-1.7f, 2.5f, 2.4f) * size, new(1, 0.85f, 0.64f), 2.3f, 9 * size);
        stage.Shine("Rim", new Vector3(1.9f, 2.3f, -1.7f) * size, new(0.55f, 0.72f, 1), 2.2f, 8 * size);
        stage.Shine("Glow", new Vector3(1.5f, 0.4f, 2.0f) * size, new(1, 0.52f, 0.26f), 0.7f, 6 * size);
        return stage;
    }
}
