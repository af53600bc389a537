namespace Qel;

// The figure's size and place: from its boxes at first, roughly as it was modelled and then as it sits. The fits go on from there.
public sealed partial class QelSanctumStageRig
{
    const int SeatedSamples = 5;
    const float LargestGuardMetres = 40;

    /// <summary>Whether the figure is sized from its boxes at all.</summary>
    public bool normaliseHeight = true;
    public float figureScaleMultiplier = 1.5f;

    /// <summary>By how many times the seated pose may change the size, and by how many metres the settling may move it.</summary>
    public float maxScaleCorrection = 6, maxBaselineCorrection = 0.6f;
    public float floorContactClearance;
    public float settleSeconds = 0.28f;

    bool framingPreSolved;

    float FloorY => STAGE_POS.Y + floorContactClearance;

    /// <summary>A body whose size cannot be trusted keeps its own, and is left to the later passes.</summary>
    void NormaliseFigure(SceneObject clone, Vector3 sourceScale)
    {
        const string Kept = "the authored scale is kept and the posed solve carries this race on its own.";
        const float Shortest = 0.1f, Tallest = 24, GuardRoom = 1.6f;
        clone.LocalScale = sourceScale;
        clone.Position = STAGE_POS;
        if (!normaliseHeight) return;
        var srcScale = MathF.Abs(sourceScale.Y) > 1e-6f ? MathF.Abs(sourceScale.Y) : 1;
        if (box!.MeasureBind(srcScale) is not { } bind)
        {
            Log.Warning($"{Who} has no trustworthy mesh bounds; {Kept}");
            return;
        }
        var metres = bind.Size.Y * srcScale;
        if (metres is <= Shortest or >= Tallest)
        {
            box.GuardMetres = Math.Clamp(GuardRoom * metres, FigureBox.StrayMetres, LargestGuardMetres);
            Log.Warning($"{Who} bind silhouette reads {metres:F2}m — outside the trustworthy range; {Kept}");
            return;
        }
        var scale = PreRollPixels / (bind.Size.Y * PixelsPerMetre);
        if (ScreenWidth(bind) is > Tiny and var width) scale = MathF.Min(scale, FigureWidthCapPixels / (PixelsPerMetre * width));
        FigureScale = scale = MathF.Max(scale, Tiny);
        box.GuardMetres = Math.Clamp(GuardRoom * bind.Size.Y * scale, FigureBox.StrayMetres, LargestGuardMetres);
        clone.LocalScale = Vector3.One * scale;
        clone.Position = STAGE_POS - Vector3.Up * (bind.Min.Y * scale);
        Log.Info($"{Who} bind silhouette {metres:F2}m pre-rolled to {PixelsPerMetre * bind.Size.Y * scale:F0}px of {VIEW_H:F0};"
            + " the seated solve takes over later in this same Open().");
    }

    /// <summary>Sizes and grounds the figure for the seated pose before anything is drawn.</summary>
    void PreSolveSeatedFraming(SceneObject clone)
    {
        if (!normaliseHeight || (pose?.SitClip ?? pose?.SitDownClip) is not { } clip || box?.MeasurePosed() is not { } standing) return;
        if (box!.SampleUnion(clip, PrayerFloat.HoldFrom(clip), clip.Length, SeatedSamples) is not { } seated) return;
        if (MathF.Abs(seated.Size.Y - standing.Size.Y) < Tiny && MathF.Abs(seated.Size.X - standing.Size.X) < Tiny)
        {
            Log.Warning($"{Who} did not move under clip sampling — the seated framing cannot be pre-solved on this rig; the settle "
                + "routine carries it.");
            return;
        }
        var (height, width) = PixelsOf(seated);
        if (height < 1) return;
        var k = SolveScale(height, "seated pre-solve");
        var origin = clone.Position;
        Ground(clone, clone.LocalScale * k, (seated.Min.Y - origin.Y) * k);
        FigureScale *= k;
        box!.Pin(new(clone.Position + (seated.Centre - origin) * k, seated.Size * k));
        box.GuardMetres = Math.Clamp(3 * seated.Size.Y * k, 6, LargestGuardMetres);
        box.Sample(clip, 0);
        framingPreSolved = true;
        Publish(height * k, width * k);
        Log.Info($"{Who} seated silhouette pre-solved to {RenderedHeightPixels:F0}x{FootprintPixels:F0} design px"
            + $" ({RenderedHeightPixels / VIEW_H:F2} of the texture's {VIEW_H:F0} rows) BEFORE the first frame; fill={figureFillFraction:F3}"
            + $" x multiplier={figureScaleMultiplier:F2}, solve k=x{k:F3}; feet on the floor line, no settle ramp.");
    }

    /// <summary>The last resort, for a figure that nothing else could place: it grows to its size in full view.</summary>
    IEnumerable<Wait?> SettleOnStage()
    {
        if (!normaliseHeight) yield break;
        yield return pose!.CrossFadeOver;
        if (cloneRoot.Live() is not { } clone || box?.MeasurePosed() is not { } posed) yield break;
        var (height, width) = PixelsOf(posed);
        if (height < 1) yield break;
        var k = SolveScale(height, "posed solve");
        var scale = clone.LocalScale;
        var sole = posed.Min.Y - clone.Position.Y;
        for (var passed = 0f; passed < settleSeconds; passed += Clock.UnscaledStep)
        {
            var grown = Maths.SmoothStep(1, k, passed / settleSeconds);
            Ground(clone, scale * grown, sole * grown);
            yield return null;
        }
        Ground(clone, scale * k, sole * k);
        FigureScale *= k;
        height *= k;
        width *= k;
        if (box?.MeasurePosed() is { } settled)
        {
            CorrectBaseline(clone, FloorY - settled.Min.Y);
            (height, width) = PixelsOf(settled);
        }
        Publish(height, width);
        Log.Info($"{Who} posed silhouette solved to {height:F0}x{width:F0}px ({height / VIEW_H:F2} of the texture's height),"
            + " feet on the floor line.");
    }

    void CorrectBaseline(SceneObject clone, float wanted)
    {
        var allowed = Math.Clamp(wanted, -maxBaselineCorrection, maxBaselineCorrection);
        clone.Position += Vector3.Up * allowed;
        if (!Maths.AboutEqual(allowed, wanted)) Log.Warning($"{Who} seated baseline wanted {wanted:F2}m; clamped to {allowed:F2}m.");
    }

    /// <summary>The factor that takes a figure of so many rows to its share of the view.</summary>
    float SolveScale(float rows, string pass)
    {
        var want = FigureBoxPixels / rows;
        var most = MathF.Max(maxScaleCorrection, 1.01f);
        var k = Math.Clamp(want, 1 / most, most);
        if (!Maths.AboutEqual(k, want)) Log.Warning($"{Who} {pass} wanted x{want:F2}; latched to x{k:F2}.");
        return k * MathF.Max(figureScaleMultiplier, 0.01f);
    }

    /// <summary>Rests the figure on the floor, when at that scale its lowest point is <paramref name="sole"/> above its root.</summary>
    void Ground(SceneObject clone, Vector3 scale, float sole)
    {
        clone.LocalScale = scale;
        clone.Position = clone.Position with { Y = FloorY - sole };
    }

    (float Height, float Width) PixelsOf(Bounds box) => (box.Size.Y * PixelsPerMetre, ScreenWidth(box) * PixelsPerMetre);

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
