namespace Qel;

// The box around a baked model has room for all its clips, and says little of what is seen now.
// So the outline is read from the picture, and the camera moves up to it.
public sealed partial class QelWardrobeStage
{
    /// <summary>The shares of the picture's height and width that a thing shall fill.</summary>
    const float PropFillH = 0.88f, PropFillW = 0.96f;
    /// <summary>A pet is first seen half from the side, and its tail swings.</summary>
    const float PetAllowance = 1.12f;
    const int MostFitPasses = 6;

    sealed class PropFit
    {
        public required SceneObject Model;
        public Vector3 Aim;
        public float Distance, Radius;
        /// <summary>How much longer than wide it is.</summary>
        public float Turn;
        public double NotBefore;
        public int NotBeforeFrame, Passes;
    }

    PropFit? propFit;

    void BeginPropFit(SceneObject model, Bounds bounds, float distance) => propFit = new()
    {
        Model = model,
        Aim = bounds.Centre,
        Distance = distance,
        Radius = bounds.Extents.Length,
        Turn = MathF.Max(bounds.Extents.X, bounds.Extents.Z) / MathF.Max(MathF.Min(bounds.Extents.X, bounds.Extents.Z), 0.001f),
        NotBefore = Math.Max(Now + 0.1, model == propModel ? propOpenAt + 0.15 : 0),
        NotBeforeFrame = Clock.Frame + 2,
    };

    void FitPropWhenDue()
    {
        if (propFit is not { } fit || fit.Model != OnPedestal || Now < fit.NotBefore || Clock.Frame < fit.NotBeforeFrame) return;
        // The last picture may be older than the last step of the camera.
        cam!.DrawNow();
        var outline = Silhouette.Of(rt!);
        var isDone = outline is { } seen && MoveUpTo(seen, fit);
        fit.NotBeforeFrame = Clock.Frame + (outline is null ? 3 : 2);
        if (isDone || ++fit.Passes == MostFitPasses) propFit = null;
    }

    /// <summary>Moves the camera most of the way, so that it never overshoots. True when there was hardly any left.</summary>
    bool MoveUpTo(Silhouette seen, PropFit fit)
    {
        // A pet's axis stays in the middle, so that head and tail have the same room on either side when it is turned.
        if (fit.Model == petModel) seen = seen.Mirrored;
        var eye = cam!.Object;
        var height = 2 * fit.Distance * Upright;
        fit.Aim += (eye.Right * (height * Aspect * seen.Centre.X) + eye.Up * (height * seen.Centre.Y)) * 0.8f;

        var allowance = fit.Model == petModel ? PetAllowance : TurnAllowance(fit.Turn, propYaw);
        var ratio = MathF.Max(seen.Size.Y / PropFillH, seen.Size.X * allowance / PropFillW);
        fit.Distance = Math.Clamp(fit.Distance * MathF.Pow(ratio, 0.6f), 0.05f, 12);
        LookAround(fit.Aim, eye.Rotation, fit.Distance, fit.Radius);
        Diag($"prop fit pass {fit.Passes}: centre {seen.Centre.X:F3},{seen.Centre.Y:F3} "
            + $"fill {seen.Size.X:F2}x{seen.Size.Y:F2} ratio {ratio:F3} dist {fit.Distance:F3}");
        return MathF.Abs(ratio - 1) < 0.03f && MathF.Abs(seen.Centre.X) < 0.01f && MathF.Abs(seen.Centre.Y) < 0.01f;
    }

    /// <summary>How much wider than now a long thing may become when it is turned.</summary>
    internal static float TurnAllowance(float turn, float yaw)
    {
        var (sin, cos) = MathF.SinCos(yaw * Maths.Radians);
        return Math.Clamp(turn * 1.06f / MathF.Max(1, MathF.Abs(cos) + turn * MathF.Abs(sin)), 1, 1.6f);
    }
}
