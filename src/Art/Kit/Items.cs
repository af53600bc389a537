using SkiaSharp;
using static Diya.Art.Kit.Palette;

namespace Diya.Art.Kit;

/// <summary>The plates below items and skills. A plate says how rare a thing is.</summary>
static class Items
{
    public static void DrawPlate(Sketch sketch, SKRect area, int rarity)
    {
        Colour line = Rarity[rarity], plate = Plate[rarity], dark = Hex("#0C0908");
        var plain = rarity <= 1;
        if (rarity >= 6) sketch.Glow(area, line.WithAlpha(0.42f), 9, 5);
        sketch.Fill(area, Tone.Down(area, Colour.Lerp(plate, dark, 0.82f), Colour.Lerp(plate, dark, 0.40f)), 5);
        sketch.Fill(area, Tone.Around(new(area.MidX, area.Bottom), area.Height * 0.95f, (0, line.WithAlpha(plain ? 0.10f : 0.30f)),
            (1, line.WithAlpha(0))), 5);
        sketch.Bar(area.Left + 3, area.Top + 3, area.Width - 6, 2, Colour.White.WithAlpha(0.09f));
        sketch.Line(area, line.WithAlpha(plain ? 0.42f : 0.88f), rarity >= 5 ? 3 : 2, 5);
        if (rarity < 4) return;
        var stone = Colour.Lerp(line, GoldHi, 0.35f);
        foreach (var x in new[] { area.Left + 2, area.Right - 2 })
            foreach (var y in new[] { area.Top + 2, area.Bottom - 2 }) sketch.Diamond(x, y, rarity >= 6 ? 7 : 5, stone);
    }

    /// <summary>Lies over the icon, so that a picture that fills its cell still shows how rare it is.</summary>
    public static void DrawRim(Sketch sketch, SKRect area, int rarity) =>
        sketch.Line(SKRect.Inflate(area, -5, -5), Rarity[rarity].WithAlpha(0.22f), 2, 3);

    public static void DrawEmpty(Sketch sketch, SKRect area)
    {
        sketch.Fill(area, Tone.Down(area, Hex("#0C0907", 0.92f), Hex("#14100D", 0.92f)), 5);
        sketch.Line(area, Brass.WithAlpha(0.20f), 2, 5);
    }

    /// <summary>The rim around a chosen cell and around what the keyboard is on; it lies outside its area.</summary>
    public static void DrawChosen(Sketch sketch, SKRect area)
    {
        var rim = SKRect.Inflate(area, 5, 5);
        sketch.Glow(rim, Gold.WithAlpha(0.55f), 10, 8);
        sketch.Line(rim, GoldHi, 3, 9);
    }

    /// <summary>A round slot: brass rim, dark gap, dark disc. Its light is a picture of its own, so that it can take a skill's colour.</summary>
    public static void DrawSkill(Sketch sketch, SKRect area)
    {
        float radius = MathF.Min(area.Width, area.Height) / 2, x = area.MidX, y = area.MidY;
        using (var round = new SKPathBuilder())
        {
            round.AddCircle(x, y, radius);
            using var disc = round.Detach();
            sketch.Shadow(disc, 10, 5, Colour.Black.WithAlpha(0.5f));
        }
        sketch.Disc(x, y, radius, Tone.Down(area, (0, GoldHi), (0.4f, GoldLow), (1, Hex("#4A2E16"))));
        sketch.Disc(x, y, radius - 5, Hex("#0B0807"));
        sketch.Disc(x, y, radius - 8, Hex("#120D0B"));
    }

    /// <summary>Light from below within a round slot, white, to be tinted.</summary>
    public static void DrawSkillLight(Sketch sketch, SKRect area)
    {
        var radius = MathF.Min(area.Width, area.Height) / 2;
        sketch.Disc(area.MidX, area.MidY, radius - 8, Tone.Around(new(area.MidX, area.MidY + radius * 0.9f), radius * 1.7f,
            (0, Colour.White.WithAlpha(0.62f)), (0.55f, Colour.White.WithAlpha(0.24f)), (1, Colour.White.WithAlpha(0))));
    }

    /// <summary>The same within a square slot, over a shade that keeps a bright world from washing the icon out.</summary>
    public static void DrawSlotLight(Sketch sketch, SKRect area)
    {
        sketch.Fill(area, Colour.Black.WithAlpha(0.6f), 3);
        sketch.Fill(area, Tone.Around(new(area.MidX, area.Bottom), area.Height * 1.1f,
            (0, Colour.White.WithAlpha(0.55f)), (1, Colour.White.WithAlpha(0.04f))), 3);
    }

    /// <summary>Gold, silver and jade coins.</summary>
    public static void DrawCoin(Sketch sketch, SKRect area, string light, string middle, string dark)
    {
        float radius = MathF.Min(area.Width, area.Height) / 2, x = area.MidX, y = area.MidY;
        var line = Hex(dark);
        sketch.Disc(x, y, radius, Tone.Along(new(x - radius, y - radius), new(x + radius, y + radius), Hex(light), Hex(middle)));
        sketch.Ring(x, y, radius * 0.72f, line, radius * 0.12f);
        for (var i = 0; i < 6; i++) Ornaments.DrawPetal(sketch, x, y, i * 60, radius * 0.52f, radius * 0.17f, line, line, 0);
        sketch.Ring(x, y, radius - 0.75f, Colour.Black.WithAlpha(0.4f), 1.5f);
    }

    /// <summary>
    /// Money that is earned in one place only: an enamelled coin with that place's sign, so that colour alone need not tell them apart.
    /// </summary>
    public static void DrawToken(Sketch sketch, SKRect area, string sign, string enamel)
    {
        float radius = MathF.Min(area.Width, area.Height) / 2, x = area.MidX, y = area.MidY;
        var colour = Hex(enamel);
        sketch.Disc(x, y, radius, Tone.Along(new(x - radius, y - radius), new(x + radius, y + radius), Colour.Lerp(colour, GoldHi, 0.6f), colour));
        Reliefs.DrawIcon(sketch, sign, SKRect.Inflate(new(x, y, x, y), radius * 0.66f, radius * 0.66f), Colour.Lerp(colour, Hex("#12070A"), 0.72f));
        sketch.Ring(x, y, radius - 0.75f, Colour.Black.WithAlpha(0.4f), 1.5f);
    }
}
