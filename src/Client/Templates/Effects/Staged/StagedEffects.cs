namespace Qel;

/// <summary>
/// Makes the template "Fx/NAME" for any name. Statuses, scenery and signs are known by theirs. For every other name the ending picks
/// a recipe, and a word in it the element: "Fx/FIRE_FLW" is a bolt of fire.
/// </summary>
public static class StagedEffects
{
    public const string Folder = "Fx/";

    /// <summary>A name may go on behind its ending, as "PYG12_STA01" does.</summary>
    public static readonly (string Ending, Action<FxSheet, FxElement> Write)[] Recipes =
    [
        ("RDY", FxRecipes.HandGlow), ("CST", FxRecipes.GroundRing), ("ATV", FxRecipes.Release), ("ATK", FxRecipes.Slash),
        ("FLW", FxRecipes.Bolt), ("IPT", FxRecipes.Burst), ("STA", FxRecipes.Aura),
        ("NOVA", FxRecipes.Nova), ("RAIN", FxRecipes.Rain), ("SHARDS", FxRecipes.Shards),
    ];

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker(Folder, path => path.Count('/') == 1 ? TemplateOf(path[Folder.Length..]) : null);

    [Template(Qel.ClickPoint.TemplatePath)]
    static void ClickPoint(SceneObject root) => root.Add<OndaraFxEffect>(Write(FxScenery.ClickPoint).Fill);

    [Template(QelAltarStation.UrnGlowPrefab)]
    static void UrnGlow(SceneObject root) => root.Add<OndaraFxEffect>(Write(FxScenery.Furnace).Fill);

    /// <summary>Nothing is painted before the first copy is made: the skill database names hundreds of them.</summary>
    static Template TemplateOf(string name)
    {
        FxSheet? sheet = null;
        return new(name, root => root.Add<OndaraFxEffect>((sheet ??= Write(name)).Fill));
    }

    static FxSheet Write(string name)
    {
        var sheet = new FxSheet(name) { Seconds = FxStatuses.Cycle };
        if ((FxStatuses.All.GetValueOrDefault(name) ?? FxScenery.All.GetValueOrDefault(name) ?? FxSigns.All.GetValueOrDefault(name)) is { } own)
        {
            own(sheet);
            return sheet;
        }
        var ending = name[(name.LastIndexOf('_') + 1)..];
        var recipe = Recipes.Concat(FxCreatures.Recipes)
            .FirstOrDefault(recipe => ending.StartsWith(recipe.Ending, StringComparison.OrdinalIgnoreCase));
        (recipe.Write ?? FxRecipes.Burst)(sheet, FxElement.Named(name));
        return sheet;
    }
}
