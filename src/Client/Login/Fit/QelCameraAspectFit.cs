namespace Qel;

/// <summary>Keeps the width of a camera's view on a screen that is narrower than the one its scene was composed for.</summary>
public sealed class QelCameraAspectFit : Component
{
    public enum FitMode
    {
        HorizontalOnNarrow = 0,
        AlwaysHorizontal = 1,
        AlwaysVertical = 2,
    }

    /// <summary>In degrees.</summary>
    public float referenceVerticalFov = 30, maxVerticalFov = 80;
    public float referenceAspect = 16f / 9;
    public FitMode mode;

    /// <summary>The last fit. Until anything in it changes, the view is left to whoever else moves it.</summary>
    (int Width, int Height, FitMode Mode, float Fov, float Aspect) applied;

    protected override void OnEnabled()
    {
        applied = default;
        OnFrame();
    }

    protected override void OnFrame()
    {
        var wanted = (Screen.Width, Screen.Height, mode, referenceVerticalFov, referenceAspect);
        if (wanted == applied || Screen.Width <= 0 || Screen.Height <= 0 || Get<Camera>() is not { IsOrthographic: false } camera) return;
        applied = wanted;
        camera.FieldOfView = FieldOfViewFor((float)Screen.Width / Screen.Height);
    }

    public float FieldOfViewFor(float aspect)
    {
        if (aspect <= 0 || mode == FitMode.AlwaysVertical || mode == FitMode.HorizontalOnNarrow && aspect >= referenceAspect)
            return referenceVerticalFov;
        var halfWidth = MathF.Tan(referenceVerticalFov * Maths.Radians / 2) * referenceAspect;
        return Math.Clamp(2 * MathF.Atan(halfWidth / aspect) * Maths.Degrees, 1, maxVerticalFov);
    }
}
