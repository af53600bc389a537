using Brightfen.Selvane;
using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>
/// The portraits from which players choose one for their character: a few for each race, gender and class, each drawn once from a body of
/// that kind. They go by names such as "Deva-Female-Samabat-1", which the server keeps with the character.
/// </summary>
public static class PlayerPortraits
{
    const string Folder = "Portraits/";
    const int ForEachKind = 3, Pixels = 256;
    const float FieldOfView = 20;

    /// <summary>Null for a kind that nobody can be.</summary>
    public static Picture?[]? Of(string race, string gender, string className)
    {
        if (ModelOf(race, gender, className) is null) return null;
        var name = $"{Folder}{race}-{gender}-{className}";
        return [.. Enumerable.Range(1, ForEachKind).Select(number => Resources.Load<Picture>($"{name}-{number}"))];
    }

    static Picture? Draw(string name)
    {
        if (name.Split('-') is not [var race, var gender, var className, var last]) return null;
        if (!int.TryParse(last, out var number) || number is < 1 or > ForEachKind || ModelOf(race, gender, className) is not { } model) return null;
        return Busts.Take(name, Pixels, Pixels, stage =>
        {
            var body = Looks.MakePreview(model, stage.Object).Object;
            if (body.Get<ModularCustomizationManager>() is { } parts) Vary(parts, number);
            return () => Aim(stage, body, number);
        });
    }

    static Template? ModelOf(string race, string gender, string className) =>
        SelvanePrefabManager.Instance?.GetRaceData().Values.FirstOrDefault(one => one.name == race)?
            .classList.Values.FirstOrDefault(one => one.name == className)?
            .genderList.Values.FirstOrDefault(one => one.name == gender) is { } kind ? Resources.Load<Template>(kind.prefab) : null;

    /// <summary>The first is the body as it comes, and none is like another.</summary>
    static void Vary(ModularCustomizationManager body, int number)
    {
        if (number == 1) return;
        if (body.hairModels.Count > 0) body.SwitchHairForward((body.ActiveHairId + number * 2 - 1) % body.hairModels.Count);
        for (var step = 1; step < number; step++) body.SwitchHead(reverse: false);
        if (body.hairColors.Length > 0) body.SyncHairColorUP(number * 2 % body.hairColors.Length);
    }

    static void Aim(Stage stage, SceneObject body, int number)
    {
        var face = (body.FindNearest("Head") ?? body).Position - stage.Object.Position;
        var distance = 0.2f / MathF.Tan(float.DegreesToRadians(FieldOfView / 2));
        stage.LightPerson();
        stage.Look(face + Quaternion.About(Vector3.Up, number == 2 ? 20 : -16) * new Vector3(0, 0.05f, 1) * distance, face, FieldOfView);
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset() => Resources.AddMaker<Picture>(Folder, static path => Draw(path[Folder.Length..]));
}
