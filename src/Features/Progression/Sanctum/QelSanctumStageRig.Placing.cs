namespace Qel;

// What the body fit and the pixel fit have in common: the step from where the figure is seen to where it belongs.
public sealed partial class QelSanctumStageRig
{
    /// <summary>A figure of fewer rows is no figure.</summary>
    const float FewestMeasuredRows = 8;

    /// <summary>The clone's new scale and position, with the factor and the metres across and up that lead there.</summary>
    readonly record struct Placement(Vector3 Scale, Vector3 Position, float K, Vector2 Slide)
    {
        public string Move => $"move {Slide.Y * 100:F0} cm up / {Slide.X * 100:F0} cm across";
    }

    /// <summary>The pixel snap or the ease, whichever runs.</summary>
    Routine? fitCo;

    /// <summary>A fit has placed the figure, from its bones or from what was drawn.</summary>
    public bool PixelFitted { get; private set; }

    /// <summary>Scales the figure about its root, and brings what is now on one row and column to the middle of the floor line.</summary>
    Placement? Plan(float k, float lowestRow, float midCol)
    {
        if (cloneRoot.Live() is not { } clone || RootProjection() is not var (rootRow, rootCol)) return null;
        k = Math.Clamp(k, 0.2f, 5);
        var scaled = new Vector2(Maths.LerpUnclamped(rootCol, midCol, k), Maths.LerpUnclamped(rootRow, lowestRow, k));
        var slide = (new Vector2(CentreCol, FloorRow) - scaled) / MathF.Max(PixelsPerMetre, 1);
        var sideways = stageCam!.Object.Right.Flat is { SquaredLength: >= 1e-6f } right ? right.Normalised : Vector3.Right;
        return new(clone.LocalScale * k, clone.Position + Vector3.Up * slide.Y + sideways * slide.X, k, slide);
    }

    void Apply(Placement placement, bool ease = false)
    {
        FigureScale *= placement.K;
        if (ease && IsActive)
        {
            fitCo?.Stop();
            fitCo = StartRoutine(EaseTo(placement.Scale, placement.Position));
        }
        else (cloneRoot!.LocalScale, cloneRoot.Position) = (placement.Scale, placement.Position);
    }

    IEnumerable<Wait?> EaseTo(Vector3 scale, Vector3 pos)
    {
        const float Seconds = 0.3f;
        var clone = cloneRoot!;
        var (fromScale, fromPos) = (clone.LocalScale, clone.Position);
        for (var passed = 0f; !clone.Destroyed; passed += Clock.UnscaledStep)
        {
            var share = Maths.SmoothStep(0, 1, passed / Seconds);
            clone.LocalScale = Vector3.Lerp(fromScale, scale, share);
            clone.Position = Vector3.Lerp(fromPos, pos, share);
            if (passed >= Seconds) yield break;
            yield return null;
        }
    }

    /// <summary>The rows between the floor line and a top row.</summary>
    float RowsUpTo(float topRow) => MathF.Max(topRow - FloorRow, FewestFigureRows);

    void ForgetFit()
    {
        fitCo?.Stop();
        fitRT?.Destroy();
        fitCo = null;
        fitRT = null;
        PixelFitted = BodyFitted = framingPreSolved = false;
        FigureScale = 1;
        RenderedHeightPixels = 0;
        FootprintPixels = 0;
    }
}
