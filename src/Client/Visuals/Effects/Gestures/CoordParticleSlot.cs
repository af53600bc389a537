namespace Selvane;

/// <summary>Something that a gesture shows at one of the caster's sockets. All times are seconds.</summary>
public sealed class CoordParticleSlot
{
    public string slotName = Performer.Root;
    public bool parentToSlot = true;

    public Template? fallbackPrefab;
    /// <summary>Used only without the template.</summary>
    public ContentReference particleDownloadable;
    /// <summary>Only what was downloaded is turned.</summary>
    public bool lookAtCamera;

    public float delay, duration = 3;
    public bool loop;
    public float repeatTime;

    /// <summary>From the socket: in its axes for what hangs on it, otherwise in the world's.</summary>
    public Vector3 particlePosition, particleRotation;
    public Vector3 particleScale = Vector3.One;
    /// <summary>The scale's X counts for all axes.</summary>
    public bool uniformScale = true;

    internal bool Repeats => loop && repeatTime > 0;

    internal void Show(EffectCopies copies, SceneObject socket)
    {
        var turn = Quaternion.FromAngles(particleRotation);
        var place = parentToSlot
            ? new EffectPlace(socket.WorldPoint(particlePosition), socket.Rotation * turn, socket)
            : new EffectPlace(socket.Position + particlePosition, turn);
        place = place with { Scale = uniformScale ? Vector3.One * particleScale.X : particleScale };

        if (fallbackPrefab is not null) copies.Place(fallbackPrefab, place, loop ? null : duration);
        else copies.Load(particleDownloadable, place.FacingCamera(lookAtCamera), loop && !Repeats ? null : duration);
    }
}
