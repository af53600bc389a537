using Selvane;

namespace Qel;

/// <summary>Shows who has reached another level, and when one of the player's chakras has risen.</summary>
public static class QelLevelUpFx
{
    public const string Fx = "PFX_CHA01";

    /// <summary>In metres from the camera.</summary>
    public const float OthersRange = 40;

    /// <summary>Seconds after the player's effect in which a chakra gets none: it often rises with the level.</summary>
    public const float ChakraGap = 2.2f;

    const float Poll = 0.25f, LongestLife = 8;

    /// <summary>Metres for each unit of an effect, on a caster of scale 1.</summary>
    const float CasterUnit = 0.1f;

    public static bool Enabled = true, Others = true, Chakra = true;
    public static readonly int[] ChakraSkills = [20, 21, 22, 23];

    static readonly UniversalEffects effects = new("[QEL LevelUpFx]");
    static readonly PlayerWatch<int> levels = new();
    static readonly Dictionary<int, int> chakras = new(4);
    static double lastSelfPlay = -10;

    /// <summary>Whether it was started.</summary>
    public static bool Play(SceneObject? owner)
    {
        if (owner.Live() is not { } body || effects.Find(Fx) is not { } template) return false;
        var scale = body.GetInChildren<OndaraSkillCaster>()?.effectScale * CasterUnit ?? StagedPlay.PersonScale;
        if (new StagedPlay(scale).Start(template, "FX_levelup_" + Fx, body) is not { Object: var effect }) return false;
        effect.SetParent(body);
        effect.DestroyAfter(LongestLife);
        return true;
    }

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot()
    {
        OndaraFxEffect.SkillGlowFx.Add(Fx);
        EffectHost.Start(nameof(QelLevelUpFx), Poll, Tick, static failure => QelMobOndaraFx.Warn("level up", failure));
    }

    static void Tick()
    {
        if (!Enabled) return;
        if (!Sight.InWorld || QelSafeClient.Player is not { } player)
        {
            // What is seen next is where counting starts.
            levels.Forget();
            chakras.Clear();
            return;
        }
        if (HasRisen(player)) PlayOnSelf(player);
        if (Chakra && HasChakraRisen() && Clock.UnscaledTime - lastSelfPlay >= ChakraGap) PlayOnSelf(player);
        if (!Others) return;
        foreach (var other in levels.Look())
            if (HasRisen(other) && other.SceneObject is { } body && Sight.IsNear(body.Position, OthersRange)) Play(body);
    }

    static void PlayOnSelf(SelvanePlayer player)
    {
        if (Play(player.SceneObject)) lastSelfPlay = Clock.UnscaledTime;
    }

    static bool HasRisen(SelvaneObjectNode node) => QelSafeClient.Stat(node, PROPS.LEVEL) is >= 1 and var level && levels.Note(node, level) < level;

    static bool HasChakraRisen()
    {
        var hasRisen = false;
        foreach (var id in ChakraSkills)
        {
            if (Skills.Instance?.PlayerSkills.GetValueOrDefault(id) is not { currentLevel: var level }) continue;
            hasRisen |= chakras.TryGetValue(id, out var before) && before < level;
            chakras[id] = level;
        }
        return hasRisen;
    }
}
