namespace Qel;

// Where the camera looks from.
public sealed partial class QelWardrobeStage
{
    readonly record struct CharacterFraming(Vector3 Centre, float Distance, float Aspect, float Height);

    /// <summary>Kept, so that the picture does not jump with every breath.</summary>
    CharacterFraming? charFraming;
    /// <summary>The thing on the pedestal and the shape of the picture for which it was framed last: once is enough for each.</summary>
    (SceneObject? Model, float Aspect) pedestalFraming;

    float Aspect => cam!.Aspect > 0.01f ? cam.Aspect : 0.66f;

    /// <summary>Half the height that is seen, for each metre of distance.</summary>
    float Upright => MathF.Tan(cam!.FieldOfView / 2 * Maths.Radians);

    void InvalidateCharFrame()
    {
        charFraming = null;
        charSettleUntil = Now + (avatar.Exists() && avatar == seen ? Recovery : SettleTime);
    }

    void Frame()
    {
        if (!cam.Exists() || !avatar.Exists()) return;
        if (OnPedestal is { } model) FramePedestal(model);
        else if (avatar!.ActiveInTree) FrameCharacter(avatar);
    }

    void FrameCharacter(SceneObject body)
    {
        if (!BodyBounds(body, body.Position, out var bounds, out var skinned))
        {
            Diag("framing skipped: no trustworthy bounds");
            return;
        }
        // What is held out to the sides may leave the picture, but a raised blade keeps its tip.
        if (Bounds(body, body.Position, out var withGear)) bounds = bounds.Including(bounds.Centre with { Y = withGear.Max.Y });

        bool StillFits(CharacterFraming kept) => MathF.Abs(Aspect - kept.Aspect) < 0.001f && MathF.Abs(bounds.Size.Y - kept.Height) < 0.1f;
        if (charFraming is { } kept && (!skinned || (Now >= charSettleUntil && StillFits(kept))))
        {
            Look(kept.Centre, savedRot, kept.Distance, savedNear, kept.Distance + 4);
            return;
        }

        var extents = bounds.Extents;
        var radius = MathF.Max(bounds.Extents.X, bounds.Extents.Z);
        var toFit = MathF.Max(extents.Y * frameMargin / Upright, 0.9f * radius / (Aspect * Upright));
        var distance = Math.Clamp((0.5f * extents.Z + toFit) / MathF.Max(zoom, 0.5f), 0.6f, 8);
        // The axis on which the body turns stays in the middle, whatever it holds out to one side.
        var right = savedRot * Vector3.Right;
        var aim = bounds.Centre + right * Vector3.Dot(right, body.Position - bounds.Centre);
        if (skinned) charFraming = new(aim, distance, Aspect, bounds.Size.Y);

        var near = savedNear > distance - radius - 0.05f ? MathF.Max((distance - radius) / 2, 0.03f) : savedNear;
        Look(aim, savedRot, distance, near, distance + radius + 2);
    }

    void FramePedestal(SceneObject model)
    {
        // A thing is seen a little from above, with room for a lid that opens.
        const float PropPitch = 18, PropHeadroom = 1.35f;
        if (pedestalFraming == (model, Aspect)) return;
        if (Measure(model) is not { } bounds)
        {
            Diag("pet framing skipped");
            return;
        }
        var isProp = subject == InvStageSubject.Prop;
        if (isProp) bounds = new(bounds.Centre, bounds.Size with { Y = bounds.Size.Y * PropHeadroom });

        var distance = PetDistance(bounds, cam!.FieldOfView, Aspect, out var sweep);
        LookAround(bounds.Centre, isProp ? savedRot * Quaternion.About(Vector3.Right, PropPitch) : savedRot, distance, sweep);
        pedestalFraming = (model, Aspect);
        BeginPropFit(model, bounds, distance);
    }

    void LookAround(Vector3 aim, Quaternion rotation, float distance, float radius) =>
        Look(aim, rotation, distance, MathF.Max((distance - radius) / 2, 0.01f), distance + radius + 2);

    void Look(Vector3 aim, Quaternion rotation, float distance, float near, float far)
    {
        cam!.Object.SetPlace(aim - rotation * Vector3.Forward * distance, rotation);
        (cam.Near, cam.Far) = (near, MathF.Max(savedFar, far));
    }
}
