using Selvane;

namespace Qel;

/// <summary>Which wings a character has while it is swift: finer ones at higher levels.</summary>
public static partial class QelWingSelect
{
    /// <summary>The status that shows wings.</summary>
    public const int MoveSpeedPlus = 4440;
    public const int RidezFrom = 100, CrownFrom = 119;
    public const string FxBelowRidez = "PFX_MSP", FxRidez = "PFX_MSP2", FxCrown = "PFX_MSP5";
    internal const string Tag = "[QEL-WINGS]";

    /// <summary>Anybody's wings may be others now.</summary>
    public static event Action? OnChanged;
    /// <summary>Those of the character with this id may be.</summary>
    public static event Action<long>? OnChangedFor;

    public static bool LevelRule { get; set; } = true;

    public static void Changed() => Guarded.Raise(OnChanged);

    public static void ChangedFor(long oid) => Guarded.Raise(OnChangedFor, oid);

    public static string FxForLevel(int level) => level >= CrownFrom ? FxCrown : level >= RidezFrom ? FxRidez : FxBelowRidez;

    public static int LevelOf(SceneObject? character) => character?.Get<SelvaneNode>()?.FindProperty("level").ToInt() ?? 0;

    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(fallback))]
    public static string? AffectionFxFor(SceneObject? character, string? fallback) =>
        LevelRule && LevelOf(character) is > 0 and var level ? FxForLevel(level) : fallback;

    /// <summary>Whether the wings that are shown are no longer the character's.</summary>
    public static bool NeedsRepick(SceneObject? character, SceneObject? current)
    {
        if (character is null) return false;
        if (current is null || IsSkinInstance(current) != ShowsSkin(character)) return true;
        if (IsSkinInstance(current)) return false;
        return current.Get<OndaraFxEffect>()?.definition is { } shown && AffectionFxFor(character, null) is { } wanted
            && !wanted.Equals(shown.name, StringComparison.OrdinalIgnoreCase);
    }
}
