using Selvane;

namespace Qel;

/// <summary>The server's word that a creature uses an ability. How that looks is for the table of <see cref="QelMobOndaraFx"/> to say.</summary>
public sealed class QelMobSkillFxCoord : CoordinatedEffect
{
    const float UsualSeconds = 3;

    public override void Execute(Dictionary<string, EncodedValue> props)
    {
        try
        {
            if (props.TryGetValue("abilityID", out var ability)) Show((int)ability, props);
        }
        catch (Exception failure)
        {
            Log.Warning($"{QelMobOndaraFx.Tag} coord", failure);
        }
        if (destroyWhenFinished) Object.DestroyAfter(duration > 0 ? duration : UsualSeconds);
    }

    /// <summary>Nothing: effects that have been started play on.</summary>
    public override void CancelCoordEffect()
    {
    }

    static void Show(int ability, Dictionary<string, EncodedValue> props)
    {
        var length = props.TryGetValue("length", out var told) ? (float)told : 0;
        QelMobOndaraFx.WarmAbility(ability);
        QelMobOndaraFx.OnAbility(ability, Body("sourceOID"), Body("targetOID"), length);

        SceneObject? Body(string key) => props.GetValueOrDefault(key).Is(out OID? oid) ? CombatWords.Node(oid.data)?.SceneObject : null;
    }
}
