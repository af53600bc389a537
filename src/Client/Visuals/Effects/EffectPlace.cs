namespace Selvane;

/// <summary>Where in the world an effect puts something, and how.</summary>
/// <param name="Parent">What it moves with; null for nothing.</param>
public readonly record struct EffectPlace(Vector3 Position, Quaternion Rotation, SceneObject? Parent = null)
{
    /// <summary>In place of the template's own.</summary>
    public Vector3? Scale { get; init; }

    /// <summary>The object that it is turned to, in place of its rotation.</summary>
    public SceneObject? Faces { get; init; }

    /// <summary>Turned like the socket; the offset counts in the world's axes.</summary>
    public static EffectPlace At(SceneObject socket, bool attached, Vector3 offset = default) =>
        new(socket.Position + offset, socket.Rotation, attached ? socket : null);

    public EffectPlace FacingCamera(bool faces) => faces ? this with { Faces = Camera.Main?.Object } : this;

    /// <summary>Null without a template, and when what it should move with is gone.</summary>
    public SceneObject? Make(Template? template)
    {
        if (template.Live() is null || Parent is { Destroyed: true }) return null;
        var copy = template!.Make(Position, Rotation, Parent);
        if (Scale is { } scale) copy.LocalScale = scale;
        if (Faces.Live() is { } faced && faced.Position != Position) copy.LookAt(faced.Position);
        return copy;
    }

    /// <summary>For what comes late: gives this place as it is then, wherever the parent has gone meanwhile.</summary>
    public Func<EffectPlace> Following()
    {
        var now = this;
        if (Parent is not { } parent) return () => now;
        var point = parent.LocalPoint(Position);
        var turn = parent.Rotation.Inverse * Rotation;
        return () => now with { Position = parent.WorldPoint(point), Rotation = parent.Rotation * turn };
    }
}
