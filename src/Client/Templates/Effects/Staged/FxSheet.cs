namespace Qel;

/// <summary>An effect while a recipe writes it: stage after stage, in metres and seconds, for a person of usual size.</summary>
public sealed class FxSheet(string name)
{
    readonly List<FxStroke> strokes = [];
    OndaraFxDefinition? definition;

    /// <summary>The length of one cycle. A stage lasts all of it, unless it is told otherwise.</summary>
    public float Seconds { get; set; } = 1;

    /// <summary>Particles that add their light; they need <see cref="FxStroke.Once"/> or <see cref="FxStroke.PerSecond"/>.</summary>
    public FxStroke Motes(string texture) => Add(new() { type = OndaraFxStage.Particles, additive = true }, texture);

    /// <summary>Particles that cover what is behind them, which keeps an effect readable by day.</summary>
    public FxStroke Smoke(string texture = "CloudStars") => Add(new() { type = OndaraFxStage.Particles }, texture);

    /// <summary>A picture that faces the camera.</summary>
    public FxStroke Glow(string texture) => Add(new() { type = OndaraFxStage.Plane }, texture);

    /// <summary>A picture on the ground under the owner.</summary>
    public FxStroke Mark(string texture) => Add(new() { type = OndaraFxStage.Plane, planeMode = OndaraFxStage.Decal }, texture).AtFeet();

    /// <summary>A model that faces where the owner does.</summary>
    public FxStroke Model(OndaraFxModelData model, string texture) =>
        Add(new() { type = OndaraFxStage.Model, rot = Vector3.Up * MathF.PI }, texture, model).AtFeet();

    /// <summary>Heard once in a cycle.</summary>
    public void Sound(string sound, float at = 0)
    {
        var clip = Resources.Load<SoundClip>("Sounds/" + sound)!;
        strokes.Add(new FxStroke(new() { type = OndaraFxStage.Sound }) { Sound = clip }.During(at, at + clip.Length - 0.05f));
    }

    /// <summary>Keeps a place in the list free that the player's table of muted stages names.</summary>
    public void Gap() => strokes.Add(new(new() { type = OndaraFxStage.Control }));

    /// <summary>All players of the effect share its definition and its assets.</summary>
    public void Fill(OndaraFxEffect player)
    {
        player.definition = definition ??= new()
        {
            name = name, sourceFile = "fxPC", duration = Seconds, stages = [.. strokes.Select(stroke => stroke.Finish())],
        };
        player.stageTextures = [.. strokes.Select(stroke => stroke.Texture)];
        player.stageModels = [.. strokes.Select(stroke => stroke.Model)];
        player.stageSounds = [.. strokes.Select(stroke => stroke.Sound)];
    }

    FxStroke Add(OndaraFxStage stage, string texture, OndaraFxModelData? model = null)
    {
        stage.texture = texture + ".tga";
        stage.lifeEnd = Seconds;
        stage.descIndex = strokes.Count + 1;
        strokes.Add(new(stage) { Texture = Resources.Load<Texture>("Fx/Textures/" + texture), Model = model });
        return strokes[^1];
    }
}
