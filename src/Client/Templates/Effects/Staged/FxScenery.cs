/*
 * Recipes for looping effects on maps, looked up by effect name, without regard to case. An entry
 * of the table gets an FxSheet and adds its strokes in order; both portals share one method and
 * differ only in their element. No recipe sets the length of the cycle, so the sheet's own holds,
 * 1 second by default. Glows whose size changes end at the size they began with, so that the loop
 * shows no jump.
 */
using static Qel.FxElement;

namespace Qel;

/// <summary>The effects that decorate maps and mark places on them. They loop, as statuses do.</summary>
public static class FxScenery
{
    public const string Lamp = "MAP_LAMP", Fireflies = "MAP_FIREFLIES", Waygate = "MAP_WAYGATE", ClickPoint = "UFX_PNT";
    public const string Wisp = "MAP_WISP", Mist = "MAP_MIST", Furnace = "Env_Furnace";

    /// <summary>
    /// Inside this class the name hides FxElement.All, which the static using would otherwise bring
    /// in. Entries are set by index, so a repeated key, even in other case, silently replaces the
    /// earlier one.
    /// </summary>
    public static readonly Dictionary<string, Action<FxSheet>> All = new(StringComparer.OrdinalIgnoreCase)
    {
        [Lamp] = sheet =>
        {
            sheet.Glow("Light").Sized(2, 2.3f, 1.9f, 2.2f, 2).Tinted(Fire.Deep.WithAlpha(0.3f));
            sheet.Motes("Agnew6").PerSecond(12, 0.7f).Rising(0.06f, 0.55f).Sized(0.3f, 0.36f, 0.12f).Tinted(Fire.Passing);
            sheet.Motes("Point").PerSecond(4, 2).Rising(0.15f, 0.8f).Turning(70).Sized(0.07f, 0.03f).Tinted(Fire.Cooling);
        },
        [Furnace] = sheet =>
        {
            // The sizes are those of the lamp's glow doubled, in the same uneven order that makes
            // it flicker.
            sheet.Glow("Light").Raised(2.3f).Sized(4, 4.6f, 3.8f, 4.4f, 4).Tinted(Fire.Deep.WithAlpha(0.4f));
            sheet.Motes("Agnew6").Raised(2).PerSecond(22, 0.9f).Rising(0.3f, 1.1f).Sized(0.7f, 0.85f, 0.25f).Tinted(Fire.Passing);
            sheet.Motes("Point").Raised(2).PerSecond(10, 2.4f).Rising(0.45f, 1.3f).Turning(70).Sized(0.1f, 0.04f).Tinted(Fire.Cooling);
        },
        [Fireflies] = sheet =>
        {
            var lit = Poison.Core;
            var dark = Poison.Deep.WithAlpha(0);
            // A mote lives 5 seconds, so about 25 are there at once (5 a second times 5). Its
            // colours go dark, lit, dark, lit, lit, dark: it blinks twice, the second time for
            // longer.
            sheet.Motes("Point").Raised(0.6f).PerSecond(5, 5).Rising(6, 0.25f).Turning(5).Sized(0.14f).Tinted(dark, lit, dark, lit, lit, dark);
        },
        [Waygate] = sheet =>
            sheet.Motes("Alare3").Raised(0.3f).PerSecond(7, 3).Rising(1.3f, 1).Turning(25).Sized(0.2f, 0.1f).Tinted(Wind.Passing),
        [QelMapFx.Portal] = sheet => Portal(sheet, Cold),
        [QelMapFx.BattlePortal] = sheet => Portal(sheet, Blood),
        [Wisp] = sheet =>
        {
            sheet.Glow("Light").Raised(1.4f).Sized(1.3f, 1.7f, 1.3f).Tinted(Spirit.Deep.WithAlpha(0.5f));
            sheet.Motes("FireBlue").Raised(1.3f).PerSecond(10, 0.8f).Rising(0.05f, 0.5f).Sized(0.3f, 0.38f, 0.1f).Tinted(Spirit.Passing);
        },
        [Mist] = sheet => sheet.Motes("CloudStars").Raised(0.5f).PerSecond(1.5f, 4).Spreading(1.2f, 0.2f).Sized(1.6f, 2.6f)
            .Tinted(Wind.Deep.WithAlpha(0), Wind.Deep.WithAlpha(0.3f), Wind.Deep.WithAlpha(0)),
        // White, for each vein stone gives it its own colour.
        ["MINE_RUNE"] = sheet =>
        {
            sheet.Glow("Light").Sized(6, 6.6f, 6).Tinted(Colour.White.WithAlpha(0.3f));
            sheet.Glow("ZurorudE").Sized(3.6f).Tinted(Colour.White.WithAlpha(0.5f)).Turning(10);
            sheet.Glow("MagicWord6").Sized(1.1f).Tinted(Colour.White).Turning(-24);
        },
        [ClickPoint] = sheet =>
        {
            var azure = Colour.Parse("#A8DCFF");
            sheet.Mark("ZurorudC").Sized(1.3f).Tinted(azure).Turning(60);
            // The ring shrinks towards the point and is clear at both ends, which hides the jump
            // back to full width.
            sheet.Mark("ZurorudRing").Repeating(3).Sized(2, 1.1f, 0.3f).Tinted(azure.WithAlpha(0), azure.WithAlpha(0.8f), azure.WithAlpha(0));
            sheet.Motes("Point").AtFeet().PerSecond(14, 0.9f).Rising(0.3f, 0.9f).Sized(0.16f, 0.06f).Tinted(azure, azure.WithAlpha(0));
        },
    };

    /// <summary>A seal turns on its floor. The model is faint, since a map lets those of its portals glow several times as much.</summary>
    static void Portal(FxSheet sheet, FxElement of)
    {
        sheet.Mark("ZurorudE").Sized(5.2f).Tinted(of.Main.WithAlpha(0.4f), of.Main.WithAlpha(0.6f), of.Main.WithAlpha(0.4f)).Turning(10);
        // The foot is 1 across, so it becomes 5 m wide, just inside the seal of 5.2. Six repeats
        // give 18 pieces, three to a picture. At a height of 0.12 it does not count as a shaft.
        sheet.Model(FxModels.Column(0.12f, 1.02f, 3, repeats: 6), "Waterfall2").Sized(5).Tinted(of.Deep.WithAlpha(0.16f));
        sheet.Motes("tLine").Raised(0.3f).PerSecond(10, 1.4f).Rising(1.2f, 1.9f).Sized(0.14f).Stretched(5).Tinted(of.Passing);
    }
}
