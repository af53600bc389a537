using System.Runtime.InteropServices;
using static Qel.OndaraFxEffect;

namespace Qel;

// The mesh of the particles, written anew in every frame in which a camera can see them.
sealed partial class ParticleStage
{
    /// <summary>The last share of its life in which a stage that plays once fades away.</summary>
    const float FadingShare = 0.3f;

    void Build(float stageTime)
    {
        renderer.Enabled = !Muted && particles.Count > 0;
        if (!renderer.Enabled) return;

        var toStage = ToStage();
        var room = Room(toStage);
        var camera = Cam;
        writer.Begin();
        // With its room known but nothing in it, any camera that turns this way notices the stage all the same.
        var isSeen = renderer.IsVisible || camera is null || camera.Sees(room.Transformed(Root.ToWorld));
        var written = isSeen ? WriteQuads(toStage, camera?.Object.Rotation ?? Quaternion.Identity, Fade(stageTime)) : 0;
        writer.End().Bounds = room;
        if (isSeen && written == 0) renderer.Enabled = false;
    }

    /// <summary>The way from a particle's own position to its place below the stage's root.</summary>
    Matrix ToStage() => WorldSpace ? Matrix.Translation(-EffectPlace) : Matrix.From(origin, Spin(), Vector3.One);

    Quaternion Spin()
    {
        if (Def.rot.SquaredLength <= 1e-6f) return Quaternion.Identity;
        var angles = spun * Maths.Degrees;
        if (ParticleSpin == ParticleSpinMode.WorldEuler) return Quaternion.FromAngles(angles);
        return Quaternion.About(axis, angles.Z) * Quaternion.About(spinY, angles.Y) * Quaternion.About(spinX, angles.X);
    }

    float Fade(float stageTime) =>
        Fx.loop || Def.Duration <= 0 ? 1 : Maths.Clamp01((Def.Duration - stageTime) / (FadingShare * Def.Duration));

    /// <summary>Half the width and height of a particle of size 1.</summary>
    Vector2 HalfSize => Vector2.Scale(Texels, new(Def.sizeX, Def.sizeY)) * Tenth;

    Bounds Room(in Matrix toStage)
    {
        Vector3 min = particles[0].Position, max = min;
        foreach (ref var particle in CollectionsMarshal.AsSpan(particles))
            (min, max) = (Vector3.Min(min, particle.Position), Vector3.Max(max, particle.Position));
        var largest = 0f;
        foreach (var size in Def.kf1Values) largest = MathF.Max(largest, MathF.Abs(size));
        var room = Bounds.FromCorners(min, max).Transformed(toStage);
        room.Extents += Vector3.One * (largest * HalfSize.Length);
        return room;
    }

    int WriteQuads(in Matrix toStage, Quaternion facing, float fade)
    {
        var half = HalfSize;
        var (right, up) = (facing * Vector3.Right * half.X, facing * Vector3.Up * half.Y);
        var intensity = Def.additive && !Fx.IsWingFx ? SkillParticleIntensity : 1;
        var picture = Fx.Upright ? new Rect(0, 0, 1, 1) : new Rect(0, 1, 1, -1);
        var written = 0;
        foreach (ref var particle in CollectionsMarshal.AsSpan(particles))
        {
            var age = (float)(Fx.RunTime - particle.Birth);
            if (age < 0) continue;
            var (size, colour) = LookAt(age, Def.particleLife);
            var alpha = Maths.Clamp01(fade * colour.A);
            var gain = alpha * intensity;
            colour = new(Maths.Clamp01(colour.R) * gain, Maths.Clamp01(colour.G) * gain, Maths.Clamp01(colour.B) * gain, alpha);
            Vector3 centre = toStage.Point(particle.Position), wide = right * size, high = up * size;
            writer.Quad(centre - wide - high, centre - wide + high, centre + wide + high, centre + wide - high, picture, colour, colour);
            written++;
        }
        return written;
    }
}
