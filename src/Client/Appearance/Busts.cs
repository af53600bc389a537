using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>
/// Portraits of models, each drawn once on a stage when it is first asked for: head and chest of a person, the whole of a creature.
/// </summary>
public static class Busts
{
    /// <summary>In pixels: it fills the arch of a window.</summary>
    public const int Width = 520, Height = 800;

    const float FieldOfView = 20;
    /// <summary>How much of a person is seen, in metres; that leaves room for a crown.</summary>
    const float BustHeight = 0.95f;

    static readonly Dictionary<Template, RenderTarget> drawn = [];

    /// <summary>The last frame in which a model was put on a stage.</summary>
    static int lastSetUp;

    /// <summary>The picture is empty at first and fills by itself a few frames later.</summary>
    public static Picture? Of(Template? model)
    {
        if (model is null) return null;
        if (drawn.TryGetValue(model, out var known)) return known;
        return drawn[model] = Take($"Bust of {model.Name}", Width, Height, stage =>
        {
            var body = Looks.MakePreview(model, stage.Object).Object;
            return () => Aim(stage, body);
        });
    }

    /// <summary>A picture of anything, which fills by itself like a bust.</summary>
    /// <param name="setUp">Puts it on a stage, and gives what aims lamps and camera once it has taken its pose.</param>
    public static RenderTarget Take(string name, int width, int height, Func<Stage, Action> setUp)
    {
        var picture = new RenderTarget(width, height, name) { IsFlat = true };
        var stage = Scenes.Kept.Add("Bust", static place => place.Add<Stage>()).Get<Stage>()!;
        stage.StartRoutine(Draw(stage, setUp, picture));
        return picture;
    }

    static IEnumerable<Wait?> Draw(Stage stage, Func<Stage, Action> setUp, RenderTarget picture)
    {
        // Making a model takes long: never in the frame that opens a window, and of a whole list only one a frame.
        do yield return Wait.NextFrame;
        while (lastSetUp == Clock.Frame);
        lastSetUp = Clock.Frame;
        var aim = setUp(stage);
        yield return Wait.Frames(2);
        aim();
        stage.Draw(picture.Width, picture.Height);
        picture.Fill(stage.Picture!);
        stage.Object.Destroy();
    }

    static void Aim(Stage stage, SceneObject body)
    {
        var floor = stage.Object.Position;
        if (body.GetInChildren<Skeleton>() is not null && body.FindNearest("Head") is { } head)
        {
            Frame(stage.LightPerson(), head.Position - floor + Vector3.Down * 0.08f, BustHeight, turn: -14);
        }
        else if (body.GetInChildren<MeshRenderer>() is { Bounds: var bounds })
        {
            var height = MathF.Max(bounds.Size.Y * 1.1f, bounds.Size.X * 0.9f * Height / Width);
            Frame(stage.LightPerson(MathF.Max(0.6f, bounds.Size.Y / 1.8f)), bounds.Centre - floor, height, turn: -24);
        }
    }

    static void Frame(Stage stage, Vector3 middle, float height, float turn)
    {
        var distance = height / 2 / MathF.Tan(float.DegreesToRadians(FieldOfView / 2));
        stage.Look(middle + Quaternion.About(Vector3.Up, turn) * new Vector3(0, 0.06f, 1) * distance, middle, FieldOfView);
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        drawn.Clear();
        lastSetUp = 0;
    }
}
