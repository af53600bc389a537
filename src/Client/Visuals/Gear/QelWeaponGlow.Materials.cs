/*
 * Makes the materials that the shells wear and keeps them in one dictionary, under a key of row
 * and patron tier. Cached finds or creates a material and sets what both kinds share, then a
 * callback adds the rest: calm or flowing values for the general shader, or those of the lean one.
 * The switches and numbers are read only while a material is made, so later changes to them don't
 * reach the cached ones.
 */
using static Qel.QelWeaponGlowTable;

namespace Qel;

// One material for each look and patron tier, shared by all weapons.
public sealed partial class QelWeaponGlow
{
    const float WidthBase = 0.006f, WidthPerScale = 0.008f, WidthMaxFrac = 0.15f, TipStretch = 0.12f, TipReachMax = 0.03f, PulseFloor = 0;
    const float Intensity = 2.4f, OndaraIntensity = 1.4f, LeanIntensity = 1;
    const float GammaTrue = 1, EdgeSoft = 0.35f, PeakBoost = 1.2f, PremiumRoll = 0.35f, TierNear = 15;
    /// <summary>
    /// Added to the key of a lean material, so that both kinds fit in one dictionary: row 5 at tier
    /// 2 has 22 and 1000022.
    /// </summary>
    const int LeanKeys = 1_000_000;

    /// <summary>The calm look that swells by the row's scales, in place of the one that flows and sparkles.</summary>
    public static bool OndaraShell = true;
    /// <summary>In that look, plain meshes get shells that need no values of their own.</summary>
    public static bool LeanShell = true;

    static readonly Dictionary<int, Material> Mats = [];

    /// <summary>Null without such a row.</summary>
    public static Material? MaterialFor(int id, int patron) => Cached(KeyOf(id, patron), "WeaponGlow", id, patron, static (material, row, band) =>
    {
        material.Set("_TipReachMax", TipReachMax);
        material.Set("_WidthMaxFrac", WidthMaxFrac);
        material.Set("_Floor", PulseFloor);
        material.Set("_Ondara", OndaraShell ? 1 : 0);
        if (OndaraShell) MakeCalm(material, row);
        else MakeFlowing(material, row, band);
    });

    /// <inheritdoc cref="MaterialFor"/>
    public static Material? LeanMaterialFor(int id, int patron) =>
        Cached(LeanKeys + KeyOf(id, patron), "WeaponGlowOndara", id, patron, static (material, row, _) =>
        {
            SetScales(material, row);
            material.Set("_Intensity", LeanIntensity);
            material.Set("_GammaTrue", GammaTrue);
            material.Set("_Edge", EdgeSoft);
            material.Set("_PeakBoost", PeakBoost);
            material.Set("_Roll", row.HasTwoColours ? PremiumRoll : 0);
            material.Set("_TierNear", TierNear);
            material.Set("_FadeFar", CullDistance);
        });

    /// <summary>
    /// Needed before a change of OndaraShell can show in a row already used, since the next request
    /// then makes its material anew.
    /// </summary>
    public static void ResetMaterials()
    {
        foreach (var material in Mats.Values) material.Destroy();
        Mats.Clear();
    }

    /// <summary>A row's scales in the order in which the shaders want them: the smallest, the largest, the middle one.</summary>
    public static (Vector3 A, Vector3 B) OndaraAxes(Vector3 start, Vector3 end)
    {
        (float Start, float End)[] axes = [(start.X, end.X), (start.Y, end.Y), (start.Z, end.Z)];
        // Three compare-and-swap steps sort three axes by their larger scale, then by the start.
        // Start and end move as a pair, so an axis keeps its own swell. Starts (1.2, 1, 1.1) with
        // ends (1.5, 1.05, 1.3) sort to Y, Z, X and return as (1, 1.2, 1.1) and (1.05, 1.5, 1.3).
        foreach (var (early, late) in (ReadOnlySpan<(int, int)>)[(0, 1), (0, 2), (1, 2)])
            if (Rank(axes[early]).CompareTo(Rank(axes[late])) > 0) (axes[early], axes[late]) = (axes[late], axes[early]);
        return (new(axes[0].Start, axes[2].Start, axes[1].Start), new(axes[0].End, axes[2].End, axes[1].End));

        static (float, float) Rank((float Start, float End) axis) => (MathF.Max(axis.Start, axis.End), axis.Start);
    }

    /// <summary>
    /// Unique only while patron stays within 0 to 3; a 4 would be taken for tier 0 of the next row.
    /// </summary>
    static int KeyOf(int id, int patron) => patron + 4 * id;

    /// <summary>
    /// A material destroyed elsewhere is replaced. A missing row or shader gives null, which is not
    /// remembered, so the next call tries again.
    /// </summary>
    static Material? Cached(int key, string kind, int id, int patron, Action<Material, Row, int> finish)
    {
        if (Mats.GetValueOrDefault(key).Live() is { } known) return known;
        if (!Rows.TryGetValue(id, out var row)) return null;
        if ((Resources.Load<Material>("Qel/WeaponGlow/Qel" + kind)?.Shader ?? Shader.Find("Qel/" + kind)) is not { } shader) return null;

        var material = new Material(shader) { Name = $"Qel{kind}_{id}_p{patron}" };
        material.Set("_Sweep", patron);
        material.Set("_ColorA", Gamma(row.colorStart));
        material.Set("_ColorB", Gamma(row.colorEnd));
        material.Set("_Period", row.period);
        finish(material, row, BandOfId(id));
        return Mats[key] = material;
    }

    static void MakeCalm(Material material, Row row)
    {
        SetScales(material, row);
        material.Set("_Intensity", OndaraIntensity);
        // The flowing look uses the same shader, so its values are put to zero here rather than
        // left at the shader's defaults.
        foreach (var unused in (string[])["_Flow", "_Wobble", "_Sparkle", "_StretchA", "_StretchB", "_WidthA", "_WidthB"]) material.Set(unused, 0);
    }

    static void MakeFlowing(Material material, Row row, int band)
    {
        // Only what exceeds a scale of 1 counts as swell: 1.5 gives 0.5, hence a width of 0.006 +
        // 0.008 * 0.5 = 0.01 and a stretch of 0.06.
        var (swellA, swellB) = (Max(row.scaleStart) - 1, Max(row.scaleEnd) - 1);
        material.Set("_WidthA", WidthBase + WidthPerScale * swellA);
        material.Set("_WidthB", WidthBase + WidthPerScale * swellB);
        material.Set("_StretchA", TipStretch * MathF.Max(0, swellA));
        material.Set("_StretchB", TipStretch * MathF.Max(0, swellB));

        // Higher bands move faster and shine brighter, and sparkle starts above band 4. Band 3
        // ends with an intensity of 2.4 * 1.05 = 2.52.
        var (flow, wobble, sparkle, brightness) = band switch
        {
            <= 2 => (0.25f, 0.35f, 0, 0.9f),
            <= 4 => (0.45f, 0.6f, 0, 1.05f),
            _ => (0.6f, 0.8f, 1, 1.25f),
        };
        material.Set("_Flow", flow);
        material.Set("_Wobble", wobble);
        material.Set("_Sparkle", sparkle);
        material.Set("_Intensity", Intensity * brightness);
    }

    static void SetScales(Material material, Row row)
    {
        var (a, b) = OndaraAxes(row.scaleStart, row.scaleEnd);
        material.Set("_ScaleA", Widened(a));
        material.Set("_ScaleB", Widened(b));
    }

    /// <summary>
    /// Red lies in the highest byte and alpha in the lowest; each cast drops the bits above its
    /// byte. 0xFF800040 gives 255, 128, 0, 64.
    /// </summary>
    static Colour Gamma(uint rgba) => Colour.FromBytes((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)rgba);

    static float Max(Vector3 scale) => MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));

    static Vector4 Widened(Vector3 vector, float w = 0) => new(vector.X, vector.Y, vector.Z, w);
}
