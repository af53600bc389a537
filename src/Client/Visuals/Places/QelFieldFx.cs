namespace Qel;

/// <summary>Gives some maps, as they are loaded, the effects of a downloaded table, and hides what others should not show.</summary>
public static class QelFieldFx
{
    public sealed class Table
    {
        public string map = "";
        public float unitScale = StagedPlay.UsualScale;
        /// <summary>Objects of the scene, by their names.</summary>
        public string[] hide = [];
        public Move[] move = [];
        /// <summary>The kinds of effect. A name with a slash is a whole key.</summary>
        public string[] fx = [];
        /// <summary>For each kind. Staged effects take no notice of it.</summary>
        public float[] fxScale = [];
        public Glow[] glow = [];
        /// <summary>Five numbers each: the kind, X, Y, Z, and the turn in degrees.</summary>
        public float[] spots = [];
    }

    public sealed class Move
    {
        public string name = "";
        public float x, y, z;
    }

    public sealed class Glow
    {
        public string fx = "";
        public float gain;
    }

    /// <summary>Of the spots within so many metres of the camera, so many of the nearest are shown.</summary>
    public const float CullDistance = 50;
    public const int MaxLive = 16;

    public const float TickSeconds = 0.5f;

    internal const string Tag = "[QelFieldFx]";

    public static bool Enabled = true;

    // By the name of the scene.
    public static readonly Dictionary<string, string> Tables = new(StringComparer.OrdinalIgnoreCase)
    {
        ["QEL_ZivuDungeon"] = "QelMapFx/field_ZivuDungeon",
    };

    public static readonly Dictionary<string, string[]> HideInScene = new(StringComparer.OrdinalIgnoreCase)
    {
        ["QEL_ZurorudDungeonFloor1"] = ["FogWispy"],
    };

    public static void HideNow(Scene scene, string[] names)
    {
        foreach (var thing in Named(scene, names)) thing.Active = false;
    }

    /// <summary>Inactive ones count.</summary>
    internal static SceneObject[] Named(Scene scene, params string[] names) =>
        names.Length == 0 ? [] : [.. scene.Objects.SelectMany(static root => root.Tree()).Where(thing => names.Contains(thing.Name))];

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Register() => Scenes.SceneLoaded += OnLoaded;

    static void OnLoaded(Scene scene, SceneMode mode)
    {
        if (!Enabled) return;
        if (HideInScene.TryGetValue(scene.Name, out var names)) HideNow(scene, names);
        if (Tables.TryGetValue(scene.Name, out var address)) scene.Add("QEL Field FX", root => root.Add<QelFieldFxDriver>().Begin(address));
    }
}
