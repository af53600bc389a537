using static Diya.BodyBone;

namespace Qel;

// A person is framed by the bones, so that neither hat nor hem changes the size.
public sealed partial class QelSanctumStageRig
{
    static readonly BodyBone[] SoleBones = [LeftToes, RightToes, LeftFoot, RightFoot];

    static readonly BodyBone[] SpreadBones =
        [LeftHand, RightHand, LeftLowerArm, RightLowerArm, LeftUpperArm, RightUpperArm, LeftLowerLeg, RightLowerLeg, LeftFoot, RightFoot];

    /// <summary>A settled figure whose size is off by more than this share is fitted again, though the player will see it jump.</summary>
    public static float GrossDrift { get; set; } = 0.15f;

    /// <summary>The skeleton's place in the logical view.</summary>
    public readonly record struct BodyMeasure(float SoleRow, float CrownRow, float MidCol, float WidthCols)
    {
        public float Rows => CrownRow - SoleRow;
    }

    /// <summary>Whether the bones are tried before the pixels.</summary>
    public bool boneFit = true;
    /// <summary>The rows above the head, which have to hold the plume of a turban.</summary>
    public float bodyHeadroom = 212;

    /// <summary>The top of the head, in lengths of the neck above the head's bone. Our people's necks are 8 cm long, their heads 22.</summary>
    public float crownFactor = 3;
    /// <summary>How far the soles lie below the lowest bone, as a share of the figure's height. Hems spread out lower still.</summary>
    public float soleDrop = 0.05f;

    float lastFitK = 1;

    public bool BodyFitted { get; private set; }

    /// <summary>Null unless a person sits on the stage.</summary>
    public BodyMeasure? MeasureBody()
    {
        if (BoneOf(Head) is not { } head || BoneOf(Hips) is not { } hips) return null;
        if (SoleBones.Select(BoneOf).OfType<SceneObject>().MinBy(bone => bone.Position.Y)?.Position is not { } sole) return null;
        var neck = BoneOf(Neck) ?? BoneOf(UpperChest) ?? BoneOf(Chest);
        var upwards = head.Position - neck?.Position is { SquaredLength: >= 1e-6f } way ? way : Vector3.Up * 0.2f;
        var crown = head.Position + upwards * MathF.Max(crownFactor, 0.1f);
        sole.Y -= MathF.Max(crown.Y - sole.Y, 0.05f) * Math.Clamp(soleDrop, 0, 0.1f);
        if (Project(sole) is not var (soleRow, _) || Project(crown) is not var (crownRow, _)) return null;
        if (Project(hips.Position) is not var (_, midCol) || crownRow - soleRow < FewestMeasuredRows) return null;

        const float Flesh = 0.2f;
        var (left, right) = (midCol, midCol);
        foreach (var bone in SpreadBones)
            if (BoneOf(bone) is { } limb && Project(limb.Position) is var (_, col)) (left, right) = (MathF.Min(left, col), MathF.Max(right, col));
        return new(soleRow, crownRow, midCol, right - left + Flesh * (crownRow - soleRow));
    }

    /// <summary>One step towards a skeleton that reaches from the floor line to <see cref="BodyTopRow"/>, with its hips in the middle.</summary>
    public bool BodyFit(string tag, bool ease, bool quiet)
    {
        const float NarrowestCols = 120;
        if (MeasureBody() is not { } body || Plan(RowsUpTo(BodyTopRow) / body.Rows, body.SoleRow, body.MidCol) is not { } step) return false;
        Apply(step, ease);
        lastFitK = step.K;
        BodyFitted = PixelFitted = true;
        Publish(step.K * body.Rows, MathF.Max(step.K * body.WidthCols, NarrowestCols));
        if (!quiet)
        {
            Log.Info($"{Who} BODY FIT ({tag}): skeleton {body.Rows:F0} rows (sole {body.SoleRow:F0} -> crown {body.CrownRow:F0}), x{step.K:F3}"
                + $" -> {RenderedHeightPixels:F0}x{FootprintPixels:F0} logical px on rows {FloorRow:F0}-{BodyTopRow:F0}; {step.Move}."
                + " Weapons are not measured.");
        }
        return true;
    }

    /// <summary>Perspective bends each step a little, so up to two more follow.</summary>
    bool BodyFitExact(string tag)
    {
        const int MostReads = 3;
        if (!BodyFit(tag, ease: false, quiet: false)) return false;
        var reads = 1;
        while (reads < MostReads && MathF.Abs(lastFitK - 1) > 0.01f && BodyFit(tag, ease: false, quiet: true)) reads++;
        if (reads > 1) Log.Info($"{Who} BODY FIT ({tag}) finished in {reads} reads: {RenderedHeightPixels:F0} rows, last step x{lastFitK:F3}.");
        return true;
    }

    /// <summary>Looks once more when the pose has settled. Only a cut crown or a grossly wrong size is worth a jump.</summary>
    IEnumerable<Wait?> BodySettle()
    {
        const float HarmlessDrift = 0.08f, HarmlessRows = 40, CutRow = VIEW_H - 2;
        if (!boneFit) yield break;
        yield return Wait.RealSeconds(CheckAfterSeconds);
        if (MeasureBody() is not { } body) yield break;
        var off = MathF.Abs(body.SoleRow - FloorRow);
        var ratio = (BodyTopRow - FloorRow) / body.Rows;
        var drift = MathF.Abs(ratio - 1);
        var soles = $"soles {off:F0} rows off the floor line";
        if (drift <= HarmlessDrift && off <= HarmlessRows)
        {
            Log.Info($"{Tag} settled float holds the open fit (x{ratio:F3}, {soles}) - nothing moved.");
        }
        else if (body.CrownRow >= CutRow)
        {
            Log.Warning($"{Tag} settled float puts the crown on row {body.CrownRow:F0} of {VIEW_H:F0} — CROWN CUT."
                + $" Correcting once, instantly (x{ratio:F3}, {soles}).");
            BodyFitExact("settled-crown");
        }
        else if (drift > GrossDrift)
        {
            Log.Warning($"{Who} settled float is x{ratio:F3} off the open fit ({soles}) - something resized or re-posed the body after Open."
                + " Correcting once, instantly.");
            BodyFitExact("settled-fix");
        }
        else
        {
            Log.Info($"{Tag} settled float differs from the open fit (x{ratio:F3}, {soles})"
                + " - LEFT ALONE, the open size is the one the player already saw.");
        }
    }
}
