namespace Qel;

/// <summary>Tints, scrolls, spins and swells one mesh of an effect. A part on which nothing changes costs nothing after its first frame.</summary>
public sealed partial class OndaraEffectAnimator : Component
{
    public enum AnimMode { None, Rotate, Pulse, RotateAndPulse }

    /// <summary>The settings that decide whether a part has anything to do.</summary>
    readonly record struct Inputs(bool HasGradient, bool Scales, bool FacesCamera, bool Scrolls, AnimMode Mode, Colour Tint, Gradient? Colours);

    const float SmallestScale = 0.01f;

    static readonly ShaderProperty tintColour = "_TintColor", colour = "_Color", textureTiling = "_MainTex_ST";

    /// <summary>Told by the root, for whoever asks.</summary>
    public bool loop = true;

    /// <summary>Counts where there is no gradient.</summary>
    public Colour tint = Colour.White;
    public Gradient? colorOverTime;
    public bool gradientEnabled;

    /// <summary>Seconds of one pass through the gradient and the curve.</summary>
    public float cycleDuration = 1;

    public bool uvScrollEnabled;
    public Vector2 uvScrollPerSec = new(0.1f, 0.05f), uvTiling = Vector2.One;

    public AnimMode mode;
    /// <summary>In degrees a second, about an axis of its own.</summary>
    public float rotateSpeedY = 30;
    public Vector3 rotateAxis = Vector3.Up;
    /// <summary>A share of its size, and radians a second.</summary>
    public float pulseAmplitude = 0.15f, pulseSpeed = 2;

    /// <summary>Comes before the pulse.</summary>
    public Curve? scaleOverLife;
    public bool scaleAnimEnabled;

    /// <summary>Turns about the upright axis, and comes before the spin.</summary>
    public bool faceCamera;

    Inputs classified;
    Renderer? renderer;
    Vector3 baseScale;

    /// <summary>Null while the gradient gives the colour.</summary>
    Colour? constantColour;

    bool isPushed, moves, scrolls;
    float time;

    /// <summary>Nothing of it changes over time.</summary>
    public bool IsStatic => constantColour is not null && !moves && !scrolls;

    Inputs Current => new(gradientEnabled, scaleAnimEnabled, faceCamera, uvScrollEnabled, mode, tint, colorOverTime);
    bool HasScaleCurve => scaleAnimEnabled && scaleOverLife is { Keys.Count: > 0 };
    float CycleShare => Maths.Repeat(time / cycleDuration, 1);

    /// <param name="value">Its one colour; white when it has several.</param>
    public static bool GradientIsConstant(Gradient? g, out Colour value)
    {
        value = Colour.White;
        if (g is null) return true;
        if (g.Colours.Any(key => key.Colour != g.Colours[0].Colour)) return false;
        if (g.Alphas.Any(key => !Maths.AboutEqual(key.Alpha, g.Alphas[0].Alpha))) return false;
        value = g.At(0);
        return true;
    }

    public bool FieldsChanged() => Current != classified;

    public void Classify()
    {
        classified = Current;
        isPushed = false;
        if (!gradientEnabled || colorOverTime is null) constantColour = tint;
        else constantColour = GradientIsConstant(colorOverTime, out var only) ? only : null;
        scrolls = uvScrollEnabled && uvScrollPerSec != Vector2.Zero;
        moves = HasScaleCurve || mode != AnimMode.None || faceCamera;
    }

    protected override void OnCreated() => baseScale = Object.LocalScale;

    protected override void OnEnabled() => Classify();

    protected override void OnFrame()
    {
        if (FieldsChanged()) Classify();
        if (IsStatic && isPushed || (renderer = renderer.Live() ?? Get<Renderer>()) is null) return;
        if (!IsStatic) time += Clock.Step;
        if (moves) Move();
        if (scrolls) renderer.Overrides.Set(textureTiling, new Vector4(uvTiling.X, uvTiling.Y, time * uvScrollPerSec.X, time * uvScrollPerSec.Y));
        if (isPushed && constantColour is not null) return;
        var now = constantColour ?? colorOverTime!.At(CycleShare);
        renderer.Overrides.Set(tintColour, now);
        renderer.Overrides.Set(colour, now);
        isPushed = true;
    }

    void Move()
    {
        if (faceCamera) FaceCamera();
        else if (mode is AnimMode.Rotate or AnimMode.RotateAndPulse)
            Object.LocalRotation *= Quaternion.About(rotateAxis, rotateSpeedY * Clock.Step);

        if (HasScaleCurve) Object.LocalScale = baseScale * MathF.Max(SmallestScale, scaleOverLife!.At(CycleShare));
        else if (mode is AnimMode.Pulse or AnimMode.RotateAndPulse)
            Object.LocalScale = baseScale * (1 + pulseAmplitude * MathF.Sin(time * pulseSpeed));
    }

    void FaceCamera()
    {
        if ((Camera.Main?.Object.Position - Object.Position)?.Flat is { SquaredLength: > 1e-4f } way) Object.Rotation = Quaternion.Look(way);
    }
}
