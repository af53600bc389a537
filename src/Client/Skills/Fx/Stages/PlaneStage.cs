/*
 * Draws a stage as a single quad. Begin chooses the quad, its size factor and how it fades, then
 * calls Tick once so that it is placed at once. Each Tick resolves the anchor, finds the ground
 * for a decal, adds to the spin, and sets place, turn, scale and tint. The spin and the last
 * ground height carry over from one Tick to the next.
 */
using static Qel.OndaraFxEffect;

namespace Qel;

/// <summary>One textured quad of light: facing the camera, lying on the ground, or turned as its record says.</summary>
sealed class PlaneStage : OndaraFxEffect.Stage
{
    const float ProbeSeconds = 0.25f;

    static readonly ShaderProperty tint = "_Color";

    MeshRenderer renderer = null!;
    Vector3 spun;
    /// <summary>
    /// Not a number until the first probe, which forces Ground to take one whatever the time is.
    /// </summary>
    float sizeFactor, groundAt, groundY = float.NaN;
    bool fadesByAlpha;

    bool IsDecal => Def.planeMode == OndaraFxStage.Decal;
    /// <summary>
    /// A normal with all three parts below -0.5, such as (-1, -1, -1), is no direction but a mark
    /// for facing the camera.
    /// </summary>
    bool FacesCamera => Def.planeMode == OndaraFxStage.Billboard || Def.normal is { X: < -0.5f, Y: < -0.5f, Z: < -0.5f };

    private protected override void Begin()
    {
        // Tick doubles this factor: at size 10 and a plane size of 1, 0.1 gives 2 and 0.05 gives
        // 1, before texels and unit scale.
        sizeFactor = (IsDecal && Fx.InPlaneFixScope(DecalFullWidth) ? 0.05f : 0.1f) * Fx.PlaneSize(Def.texture);
        fadesByAlpha = Fx.InPlaneFixScope(PlanePremultipliedAlpha) && !Fx.NameIn(PlaneAlphaKeepFx);
        renderer = Show(Root, Fx.Upright ? QuadUpright() : Quad(), additive: true, MatKind.Plane);
        // Whatever stands on the ground is drawn over it.
        if (IsDecal) renderer.Order = -1;
        Tick(Fx.ElapsedTime, 0);
    }

    public override void Tick(float t, float dt)
    {
        renderer.Enabled = !Ended && !Muted;
        if (Ended) return;

        var anchor = Fx.ResolveAnchor(Def).pos;
        var place = anchor + Fx.OffsetUnits(Def, tenthSpace: false) * Fx.unitScale;
        // The probe starts from the anchor's height and its result replaces Y, so the vertical
        // part of the offset has no effect on a decal.
        if (IsDecal) place.Y = Ground(place, anchor.Y, t) + DecalLift;
        spun += Def.rot * dt;
        Root.SetPlace(place, Turn());

        var (size, colour) = LookAt(StageTime(t), Def.Period);
        var extent = Texels * (size * sizeFactor * 2 * Fx.unitScale);
        Root.LocalScale = new(extent.X, extent.Y, 1);
        // The tint is given no alpha of its own, so fading has to darken the colour: alpha 0.5
        // with a gain of 1.5 leaves 0.75 of it.
        var gain = fadesByAlpha ? Maths.Clamp01(colour.A * MathF.Max(PlaneAlphaGain, 0)) : 1;
        renderer.Overrides.Set(tint, new Colour(colour.R * gain, colour.G * gain, colour.B * gain));
    }

    Quaternion Turn()
    {
        var angles = spun * Maths.Degrees;
        if (IsDecal) return Quaternion.About(Vector3.Up, angles.X + angles.Y + angles.Z) * Quaternion.FromAngles(90, 0, 0);
        var camera = Cam;
        if (FacesCamera || camera is null)
            return (camera?.Object.Rotation ?? Quaternion.Identity) * Quaternion.About(Vector3.Forward, angles.Z);
        var facing = Def.normal.SquaredLength > 0.01f ? Def.normal.Normalised : Vector3.Forward;
        // Applied from right to left: first towards the normal, then the record's fixed turn, then
        // the spin, for which the same Def.rot is the rate.
        return Quaternion.FromAngles(angles) * Quaternion.FromAngles(Def.rot * Maths.Degrees) * Quaternion.FromTo(Vector3.Forward, facing);
    }

    float Ground(Vector3 place, float anchorY, float t)
    {
        if (!float.IsNaN(groundY) && t - groundAt < ProbeSeconds) return groundY;
        groundAt = t;
        return groundY = EffectGround.HeightAt(place with { Y = anchorY }, Fx.Owner.Live(), Fx.Rig.Live());
    }
}
