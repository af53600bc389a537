/*
 * Keeps looping effects on the nearest living creatures that have an aura in the table. GiveAura
 * and ForgetAura keep the register, MarkDead holds an aura back while its creature lies dead, and
 * AuraPass decides who shows one. Effects are started only in AuraPass, and each way of ending one
 * leads through StopAura.
 */
namespace Qel;

// What lasts around a living creature, for the few that are nearest.
public static partial class QelMobOndaraFx
{
    sealed class AuraMob(SceneObject mob, string fx)
    {
        public SceneObject Mob => mob;
        public string Fx => fx;
        /// <summary>
        /// The running effect; null while the creature is registered but shows none.
        /// </summary>
        public OndaraFxEffect? Live;
        public bool IsDead;
        public float SquaredDistance;
    }

    public const int MaxAuras = 10;

    /// <summary>In metres from the camera.</summary>
    public const float AuraRange = 40;

    /// <summary>In seconds.</summary>
    const float AuraRefresh = 0.25f, AuraFade = 2;

    public static bool Auras = true;

    static readonly Dictionary<SceneObject, AuraMob> auraMobs = [];
    static readonly List<AuraMob> nearestFirst = [];

    static void GiveAura(SceneObject mob, string fx)
    {
        // Fades out an earlier effect, which would lose its last reference when the entry is
        // replaced.
        ForgetAura(mob);
        auraMobs[mob] = new(mob, fx);
    }

    static void ForgetAura(SceneObject mob)
    {
        if (auraMobs.Remove(mob, out var aura)) StopAura(aura);
    }

    static void MarkDead(SceneObject? mob, bool isDead)
    {
        if (mob is null || !auraMobs.TryGetValue(mob, out var aura)) return;
        // Rising again only clears the mark; the next pass starts the aura if the creature is near
        // enough.
        aura.IsDead = isDead;
        if (isDead) StopAura(aura);
    }

    static void AuraPass()
    {
        if (!Auras) return;
        nearestFirst.Clear();
        // A copy, because ForgetAura removes from the dictionary during the loop below.
        foreach (var aura in auraMobs.Values) nearestFirst.Add(aura);
        foreach (var aura in nearestFirst)
        {
            aura.SquaredDistance = Sight.SquaredDistance(aura.Mob.Position);
            if (aura.Mob.Destroyed) ForgetAura(aura.Mob);
        }
        nearestFirst.Sort(static (one, other) => one.SquaredDistance.CompareTo(other.SquaredDistance));

        var shown = 0;
        foreach (var aura in nearestFirst)
        {
            // Of twelve fitting creatures the nearest ten show theirs. The dead, hidden and
            // distant take no place in the count.
            if (shown < MaxAuras && aura is { IsDead: false, Mob.ActiveInTree: true, SquaredDistance: <= AuraRange * AuraRange })
            {
                shown++;
                // A running effect is kept; one that has ended or been destroyed is replaced.
                aura.Live = aura.Live.Live() ?? Spawn(aura.Fx, aura.Mob, new(EffectScale, Loops: true));
            }
            else StopAura(aura);
        }
    }

    static void StopAura(AuraMob aura)
    {
        if (aura.Live.Live() is { } effect) StagedPlay.FadeOut(effect, AuraFade);
        aura.Live = null;
    }
}
