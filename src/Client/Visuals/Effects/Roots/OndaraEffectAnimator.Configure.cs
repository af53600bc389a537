/*
 * Fills the fields that OnFrame plays back: tint, scroll speed and motion from the mesh's name,
 * the gradient and the scale curve from lists of keys. Nothing is drawn here; the next frame sees
 * through FieldsChanged that settings differ and classifies the part anew. The gradient and the
 * curve share cycleDuration, so the later call sets the pace of both.
 */
namespace Qel;

// For whoever makes an effect: the fields from the name of a mesh, and from lists of keys.
public sealed partial class OndaraEffectAnimator
{
    /// <param name="Names">The letters with which the names of such meshes begin.</param>
    sealed record MeshKind(string Names, Colour Tint, Vector2 Scroll, float? Spin = null, (float Amplitude, float Speed)? Pulse = null);

    /// <summary>
    /// CycleShare divides by the cycle, so zero or a negative length must not get through.
    /// </summary>
    const float ShortestCycle = 0.2f;
    const int MostColourKeys = 8, MostScaleKeys = 16;

    static readonly MeshKind otherKind = new("", new(0.95f, 0.95f, 0.95f), new(0.35f, 0.2f), 30);

    static readonly MeshKind[] kinds =
    [
        new("mhsp mst", new(1, 0.95f, 0.8f), new(0.2f, 0.2f), 20, (0.1f, 2)),
        new("msp", new(1, 0.85f, 0.3f), new(0.8f, 2.5f), Pulse: (0.2f, 5)),
        new("mlt mltc mltp", new(1, 0.95f, 0.65f), new(0.8f, 2.5f), Pulse: (0.3f, 3)),
        new("mflam mfl mflw", new(1, 0.6f, 0.2f), new(0, 2), 45, (0.25f, 4)),
        new("mgr", new(1, 0.85f, 0.45f), new(0.3f, 0), 30),
        new("mpor mporal mprr", new(0.55f, 0.8f, 1), new(0.5f, 0), 90),
        new("mrn mri mdr", new(0.6f, 0.85f, 1), new(0.4f, 0), 60),
        new("mdc", new(0.6f, 0.85f, 1), new(0.4f, 0), 20),
        new("mice", new(0.65f, 0.85f, 1), new(0.15f, 0.4f), 30),
        new("mplane mpn", new(0.7f, 0.9f, 1), new(1.6f, 0.2f), 30),
        new("mbtrail marmtrail", new(0.85f, 0.95f, 1), new(0, 3), 30),
        new("mcylup mup mupn", new(0.85f, 0.95f, 1), new(0, 2), 30),
    ];

    public void ConfigureFromMeshName(string? meshName, bool transformDrivenByExternalClip)
    {
        // Only the leading letters count, in lower case: "Mfl02_a" gives "mfl". The whole run must
        // equal a listed word, so "mflx" falls to otherKind, as does a null name.
        var key = string.Concat((meshName ?? "").ToLowerInvariant().TakeWhile(char.IsLetter));
        var kind = Array.Find(kinds, known => known.Names.Split(' ').Contains(key)) ?? otherKind;
        tint = kind.Tint;
        uvScrollPerSec = kind.Scroll;
        mode = AnimMode.None;
        // With the mode left at None, Move adds no spin or pulse to a transform that the clip
        // drives; tint and scroll speed still hold.
        if (transformDrivenByExternalClip) return;
        mode = kind.Pulse is null ? AnimMode.Rotate : kind.Spin is null ? AnimMode.Pulse : AnimMode.RotateAndPulse;
        rotateSpeedY = kind.Spin ?? rotateSpeedY;
        (pulseAmplitude, pulseSpeed) = kind.Pulse ?? (pulseAmplitude, pulseSpeed);
    }

    /// <summary>Faint keys are made stronger, twice at most, and none is left nearly clear.</summary>
    public void ConfigureGradient(IReadOnlyList<(float Time, Colour Colour)>? keyframes, float cycle)
    {
        gradientEnabled = keyframes is { Count: > 0 };
        if (!gradientEnabled) return;
        cycleDuration = MathF.Max(cycle, ShortestCycle);
        var peak = keyframes!.Max(static key => key.Colour.A);
        // A peak of 0.25 asks for 4 and gets 2, so that key ends at 0.5, while one of 0.1 comes to
        // 0.2 and is lifted to 0.4 below.
        var gain = peak > 0.01f ? MathF.Min(1 / peak, 2) : 1;
        (float At, Colour Colour)[] keys = [.. keyframes!.Take(MostColourKeys).Select(static key => (Maths.Clamp01(key.Time), key.Colour))];
        colorOverTime = new(keys, [.. keys.Select(key => (key.At, Math.Clamp(key.Colour.A * gain, 0.4f, 1)))]);
    }

    /// <summary>The largest value becomes the part's own size.</summary>
    public void ConfigureScaleCurve(IReadOnlyList<(float Time, float Value)>? keyframes, float cycle)
    {
        // Fewer than two keys give 0, which turns the curve off just as values without a positive
        // one do, and keeps zero out of the division below.
        var largest = keyframes is { Count: >= 2 } ? keyframes.Max(static key => key.Value) : 0;
        scaleAnimEnabled = largest > 1e-4f;
        if (!scaleAnimEnabled) return;
        cycleDuration = MathF.Max(cycle, ShortestCycle);
        List<(float Time, float Value)> keys = [];
        foreach (var (time, value) in keyframes!.Take(MostScaleKeys))
        {
            var at = Maths.Clamp01(time);
            // Key times must not run backwards: a second key at 0.5 moves to 0.501, but none goes
            // past 1.
            if (keys is [.., var last] && at <= last.Time) at = MathF.Min(last.Time + 0.001f, 1);
            keys.Add((at, value / largest));
        }
        scaleOverLife = Curve.Smooth([.. keys]);
    }
}
