using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>
/// The backgrounds of guild emblems: an outline, divided in two dark colours, in a metal rim. Twelve are for all, then twenty for each god.
/// </summary>
public static class EmblemGrounds
{
    /// <summary>In pixels.</summary>
    public const int Side = 256;

    const string Folder = "Emblems/Grounds/";
    const int General = 12, OfAGod = 20;
    /// <summary>All shapes are drawn on a square of this size.</summary>
    const float Grid = 100;

    sealed record Livery(string Field, string Charge, string Metal);

    static readonly Livery[] lacquers =
        [new("#1E1712", "#55402A", "#B9A06B"), new("#12302A", "#27604E", "#B9A06B"), new("#2A1A3C", "#553472", "#B9A06B")];

    static readonly Livery[] gods =
        [new("#4E3208", "#936212", "#F5CC40"), new("#480F14", "#96262A", "#F0B49C"), new("#0F2148", "#24549C", "#C4D8F0")];

    /// <summary>Heater, disc, arch, lozenge, banner, eight corners, lotus, and a notched tablet.</summary>
    static readonly string[] outlines =
    [
        "M9 7H91V48C91 72 72 88 50 96C28 88 9 72 9 48Z",
        "M50 4A45 45 0 1 1 50 94A45 45 0 1 1 50 4Z",
        "M11 93V42C11 30 19 25 26 23C28 13 42 12 50 3C58 12 72 13 74 23C81 25 89 30 89 42V93Z",
        "M50 2C60 18 80 38 97 48C80 60 60 80 50 97C40 80 20 60 3 48C20 38 40 18 50 2Z",
        "M13 5H87V96L50 81L13 96Z",
        "M31 4H69L95 30V68L69 94H31L5 68V30Z",
        "M27 25C25 -3 75 -3 73 25C103 23 103 73 73 71C75 101 25 101 27 71C-3 73 -3 23 27 25Z",
        "M21 6H79A14 14 0 0 0 93 20V78A14 14 0 0 0 79 92H21A14 14 0 0 0 7 78V20A14 14 0 0 0 21 6Z",
    ];

    /// <summary>The area with the lighter colour: all, a half, two quarters, a slant, a chevron, rays, and waves.</summary>
    static readonly string[] divisions =
    [
        "M0 0H100V100H0Z",
        "M0 0H50V100H0Z",
        "M0 0H50V48H0ZM50 48H100V100H50Z",
        "M0 0H100L0 100Z",
        "M0 84L50 34L100 84V100H0Z",
        "M50 48L29 -2H71ZM50 48L100 27V69ZM50 48L72 100H28ZM50 48L0 69V27Z",
        "M0 18Q12 8 25 18T50 18T75 18T100 18V38Q88 48 75 38T50 38T25 38T0 38ZM0 60Q12 50 25 60T50 60T75 60T100 60V80Q88 90 75 80T50 80T25 80T0 80Z",
    ];

    public static IEnumerable<string> Paths => Enumerable.Range(1, General + gods.Length * OfAGod).Select(id => Folder + id);

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker(Folder, static path => Paths.ToList().IndexOf(path) is >= 0 and var index ? Make(index) : null);

    /// <summary>There are more outlines than divisions, so no two of one run meet in the same way.</summary>
    static Sprite Make(int index)
    {
        var (god, place) = Math.DivRem(index - General, OfAGod);
        var (livery, number) = index < General ? (lacquers[index % lacquers.Length], index) : (gods[god], place);
        var texture = Texture.Draw(Side, Side, canvas =>
        {
            canvas.Scale(Side / Grid);
            Draw(new(canvas), outlines[number % outlines.Length], divisions[number % divisions.Length], livery);
        });
        texture.Wrap = TextureWrap.Clamp;
        texture.Filter = TextureFilter.Linear;
        return new(texture);
    }

    static void Draw(Sketch sketch, string outline, string division, Livery livery)
    {
        using SKPath shape = SKPath.ParseSvgPathData(outline), charge = SKPath.ParseSvgPathData(division);
        var whole = new SKRect(0, 0, Grid, Grid);
        var metal = Hex(livery.Metal);
        sketch.Fill(shape, Hex(livery.Field));
        sketch.Within(shape, () =>
        {
            sketch.Fill(charge, Hex(livery.Charge));
            sketch.Fill(whole, Tone.Down(whole, (0, GoldHi.WithAlpha(0.14f)), (0.45f, Colour.Clear), (1, Hex("#060409", 0.38f))));
            sketch.Line(shape, Hex("#060409", 0.6f), 12);
            sketch.Line(shape, Tone.Down(whole, Colour.Lerp(metal, Colour.White, 0.5f), metal, Colour.Lerp(metal, Ink, 0.45f)), 9);
        });
        sketch.Line(shape, Hex("#120B07"), 2);
    }
}
