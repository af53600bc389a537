namespace Selvane;

// The view before a giant: it steps back and looks up a little, or the foe's head would be above the picture.
public sealed partial class SelvaneUniversalInput
{
    /// <summary>The most that the view does for a foe's height, in metres and in degrees.</summary>
    const float StepsBack = 3, LooksUp = 6;
    /// <summary>In degrees above the middle of the picture: there the foe's own plate begins, and whoever reaches so much higher gets all of it.</summary>
    const float BelowPlate = 21.5f, Giant = 14;
    /// <summary>For all of it, there or back.</summary>
    const float StepSeconds = 2;

    /// <summary>How much of it the view does now, from 0 to 1.</summary>
    float giant;

    void EaseGiantTo(Bounds? foe, Vector3 lookAt)
    {
        var wanted = foe is { } room && MaySwing ? Maths.Clamp01((HeightInPicture(room, lookAt) - BelowPlate) / Giant) : 0;
        giant = snapCameraNextFrame ? wanted : Maths.MoveTowards(giant, wanted, Clock.Step / StepSeconds);
    }

    /// <summary>In degrees above its middle, for a view from the usual height: whoever looks elsewhere must not be moved about by it.</summary>
    float HeightInPicture(in Bounds foe, Vector3 lookAt)
    {
        var (down, back) = MathF.SinCos(View.idealPitch * Maths.Radians);
        var (above, away) = (foe.Max.Y - lookAt.Y - down * cameraDist, (foe.Centre - lookAt).Flat.Length + back * cameraDist);
        return MathF.Atan2(above, away) * Maths.Degrees + View.idealPitch;
    }
}
