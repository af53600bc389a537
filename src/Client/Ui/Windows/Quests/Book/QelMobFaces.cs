using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>The portraits of the creatures that quests are about. Each is drawn once, from the creature itself.</summary>
public static class QelMobFaces
{
    public const string Dir = "MobPortraits/";
    const int Pixels = 192;
    const float FieldOfView = 20;

    static readonly Dictionary<string, Picture?> cache = new(192);

    /// <summary>The faces that are not called like their creature.</summary>
    static readonly Dictionary<string, string> sitters = new()
    {
        ["Temple lion"] = "Lion", ["Mire Mother"] = "MireMother", ["The Drowned King"] = "DrownedKing",
        ["Barley jackal"] = "Jackal", ["Drowned pilgrim"] = "Mourner",
    };

    public static Picture? For(string? slug)
    {
        if (string.IsNullOrEmpty(slug)) return null;
        return cache.TryGetValue(slug, out var known) ? known : cache[slug] = Resources.Load<Picture>(Dir + slug);
    }

    public static bool Has(string? slug) => For(slug) is not null;

    static Picture? Draw(string slug)
    {
        if (Resources.Load<Template>($"Creatures/{sitters.GetValueOrDefault(slug, slug)}") is not { } model) return null;
        return Busts.Take($"Face of {slug}", Pixels, Pixels, stage =>
        {
            var body = Looks.MakePreview(model, stage.Object).Object;
            return () => Aim(stage, Standing(body));
        });
    }

    /// <summary>The renderer's own bounds take in every move that the creature can make.</summary>
    static Bounds Standing(SceneObject body)
    {
        var standing = body.GetInChildren<VATPlayer>()!.BoundsAt(row: 0) ?? default;
        return standing.Transformed(body.ToWorld);
    }

    /// <summary>Points the camera at the upper front of the body, where every creature has its face.</summary>
    static void Aim(Stage stage, Bounds body)
    {
        var size = body.Size;
        // What is neither tall nor long is nearly all face.
        var hasHead = size.Y > 1.5f * size.Z || size.Z > 1.5f * size.X;
        var face = body.Centre - stage.Object.Position + new Vector3(0, size.Y * (hasHead ? 0.24f : 0.04f), size.Z * (hasHead ? 0.36f : 0.1f));
        var distance = size.Y * (hasHead ? 0.29f : 0.52f) / MathF.Tan(float.DegreesToRadians(FieldOfView / 2));
        stage.LightPerson(MathF.Max(0.6f, size.Y / 1.8f));
        stage.Look(face + Quaternion.About(Vector3.Up, -20) * new Vector3(0, 0.1f, 1) * distance, face, FieldOfView);
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        cache.Clear();
        Resources.AddMaker<Picture>(Dir, static path => Draw(path[Dir.Length..]));
    }
}
