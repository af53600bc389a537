using Selvane;

namespace Qel;

/// <summary>Plays a staged effect at the place that the order names: a caster knows whom it casts at, but not where on the ground.</summary>
public sealed class GroundEffect : CharacterEffect
{
    public Template? shown;
    public float size = 1;

    protected override void Begin()
    {
        if (Order["dpoint"].Is(out Vector3 point) && point.IsFinite) Object.Position = point;
        else shown = null;
        if (OndaraSkillCaster.RemoteFxHidden(Object) || shown?.Make(Object)?.Get<OndaraFxEffect>() is not { } effect)
        {
            Object.Destroy();
            return;
        }
        effect.unitScale *= size;
        effect.playerOwned = true;
        effect.Play(Object);
    }

    protected override void OnFrame()
    {
        // The effect takes itself away when its last particle is out.
        if (Object.Children.Count == 0) Object.Destroy();
    }
}
