using Selvane;

namespace Qel;

/// <summary>
/// The ground on which a foe's great blow is about to fall. It is red until then, and a wave reaches its rim at that very moment: whoever
/// has left it is not hurt.
/// </summary>
public sealed class FoeArea : CharacterEffect
{
    const float LargestRadius = 40;

    protected override void Begin()
    {
        var (radius, angle) = (Order.Float("radius"), Order.Float("cone"));
        var isPlaced = Order["dpoint"].Is(out Vector3 middle) && middle.IsFinite && radius is > 0 and <= LargestRadius;
        if (Caster is not { } foe || !isPlaced || !ReadLength())
        {
            Object.Destroy();
            return;
        }
        // The server knows no hills.
        middle.Y = foe.Body.Position.Y;
        Object.Position = middle with { Y = EffectGround.HeightAt(middle, foe.Body) + QelAoECircle.GroundLift };
        if (angle > 0 && Order["way"].Is(out Vector3 way) && way.IsFinite && way.Flat != Vector3.Zero)
            Object.Rotation = Quaternion.Look(way.Flat.Normalised) * Quaternion.About(Vector3.Up, angle / 2);
        new Template("Foe area", root =>
        {
            AreaMarker.Danger(root, radius, angle > 0 ? angle : 360, duration);
            QelAoECircle.PrepareIndicator(root);
        }).Make(Object);
        EndAfter(duration + AreaMarker.FlashSeconds);
    }
}
