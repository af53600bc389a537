namespace Qel;

/// <summary>Lets the lanterns of some maps glow. Their materials are known by a number, "_OndaraSlice".</summary>
public static class QelLanternGlow
{
    /// <param name="Slices">The numbers of the materials that glow; −1 for none.</param>
    public readonly record struct MapGlow(string Scene, float ArrayWidth, Vector4 Slices);

    public const float Strength = 2.2f, DayShare = 0.35f, Flicker = 0.12f;

    /// <summary>How bright a part of a lantern's picture must be to glow.</summary>
    public const float Threshold = 0.42f;

    public static bool Enabled = true;
    public static readonly Colour Tint = new(1, 0.45f, 0.1f);
    public static readonly MapGlow[] Maps = [new("QEL_Rozoz", 128, new(120, 121, 122, -1))];

    /// <summary>By the first of the loaded scenes that is listed. A width of 0 switches the glow off.</summary>
    public static void Apply()
    {
        var listed =
            from scene in Scenes.Loaded
            from map in Maps
            where Enabled && map.Scene.Equals(scene.Name, StringComparison.OrdinalIgnoreCase)
            select map;
        Set(listed.FirstOrDefault());
    }

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Register()
    {
        Scenes.SceneLoaded += static (_, _) => Apply();
        Scenes.SceneUnloaded += static _ => Apply();
        Apply();
    }

    static void Set(MapGlow glow)
    {
        Shader.Globals.Set("_OndaraGlowSlices", glow.Slices);
        Shader.Globals.Set("_OndaraGlowParams", new Vector4(Strength, DayShare, Flicker, Threshold));
        Shader.Globals.Set("_OndaraGlowTint", Tint);
        Shader.Globals.Set("_OndaraGlowArrayW", glow.ArrayWidth);
    }
}
