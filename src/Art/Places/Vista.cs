namespace Diya.Art;

/// <summary>
/// A place from which the town makes a picture. Give it a camera, and it stands there, whatever the window's shape, with the moon where the
/// picture wants it.
/// </summary>
public sealed class Vista : Component
{
    /// <summary>The one that a camera looks from.</summary>
    static Vista? shown;

    /// <summary>The subject of the picture, seen from the object above.</summary>
    public Vector3 Subject;
    /// <summary>Where in the picture the subject stands, as shares of its width and height from the bottom left.</summary>
    public Vector2 At = new(0.5f, 0.5f);
    public float FieldOfView = 60;
    /// <summary>How high the moon stands behind the subject, in degrees.</summary>
    public float MoonHeight = 13;

    public Camera? Camera
    {
        get;
        set
        {
            field = value;
            if (value is not null) shown = this;
            else if (shown == this) shown = null;
        }
    }

    /// <summary>The direction towards the moon, while a picture is made.</summary>
    internal static Vector3? Moon => shown.Live() is { Camera: { Destroyed: false } } view
        ? Quaternion.FromAngles(-view.MoonHeight, MathF.Atan2(view.Way.X, view.Way.Z) * Maths.Degrees, 0) * Vector3.Forward : null;

    Vector3 Way => (Object.Parent?.WorldPoint(Subject) ?? Subject) - Object.Position;

    protected override void OnLateFrame()
    {
        if (Camera.Live() is not { } camera) return;
        camera.FieldOfView = FieldOfView;
        var half = MathF.Tan(FieldOfView * Maths.Radians / 2);
        // The camera looks past the subject by as much as it shall stand beside the middle.
        float Aside(float share, float reach) => MathF.Atan((share * 2 - 1) * reach) * Maths.Degrees;
        var heading = MathF.Atan2(Way.X, Way.Z) * Maths.Degrees - Aside(At.X, half * camera.Aspect);
        var rise = MathF.Atan2(Way.Y, Way.Flat.Length) * Maths.Degrees - Aside(At.Y, half);
        camera.Object.SetPlace(Object.Position, Quaternion.FromAngles(-rise, heading, 0));
    }

    protected override void OnDisabled() => Camera = null;

    [OnLoad(StartStep.GameParts)]
    static void Reset() => shown = null;
}
