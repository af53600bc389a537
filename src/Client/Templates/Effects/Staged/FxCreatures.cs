namespace Qel;

/// <summary>
/// The effects of creatures, each in any element: "MOB_EARTH_BORN". Their bolts and impacts are those of <see cref="FxRecipes"/>.
/// </summary>
public static class FxCreatures
{
    public static readonly (string Ending, Action<FxSheet, FxElement> Write)[] Recipes =
        [("BORN", Birth), ("DIE", Death), ("ALW", Aura), ("SPELL", Spell), ("BITE", Bite)];

    /// <summary>A seal opens and mist rises from it. Written at half its size, since a birth is played twice as large.</summary>
    static void Birth(FxSheet sheet, FxElement of)
    {
        sheet.Seconds = 1.2f;
        sheet.Mark("MagicWord6").Sized(0.5f, 1, 1.1f, 1.15f).Turning(50)
            .Tinted(of.Core.WithAlpha(0.6f), of.Main.WithAlpha(0.6f), of.Deep.WithAlpha(0.4f), Colour.Clear);
        sheet.Mark("ZurorudRing").During(0, 0.7f).Sized(0.3f, 1.2f, 1.5f).Tinted(of.Main.WithAlpha(0.7f), of.Deep.WithAlpha(0));
        sheet.Smoke().AtFeet().Raised(0.08f).Once(9, 1).Spreading(0.15f, 0.3f).Pulled(0.35f).Sized(0.25f, 0.55f)
            .Tinted(of.Deep.WithAlpha(0.55f), of.Deep.WithAlpha(0));
        sheet.Motes("Point").AtFeet().During(0, 0.8f).PerSecond(30, 0.7f).Rising(0.3f, 0.9f).Turning(140).Sized(0.1f, 0.04f).Tinted(of.Passing);
    }

    /// <summary>The light of a body that leaves it, upwards.</summary>
    static void Death(FxSheet sheet, FxElement of)
    {
        sheet.Seconds = 1.6f;
        sheet.Mark("EcloudRing").During(0, 0.9f).Sized(0.8f, 2.4f, 3).Tinted(of.Main.WithAlpha(0.6f), of.Deep.WithAlpha(0));
        sheet.Smoke().AtFeet().Raised(0.2f).Once(8, 1.1f).Spreading(0.3f, 0.9f).Sized(0.6f, 1.3f)
            .Tinted(of.Deep.WithAlpha(0.55f), of.Deep.WithAlpha(0));
        sheet.Motes("Spirit").At("SFX1").During(0.1f, 1.2f).PerSecond(12, 1).Rising(0.25f, 1.3f).Turning(120).Sized(0.5f, 0.7f, 0.2f)
            .Tinted(of.Passing);
        sheet.Motes("Alare3").At("SFX1").Once(14, 1.3f).Bursting(1.2f).Pulled(1.6f).Sized(0.24f, 0.08f).Tinted(of.Cooling);
    }

    /// <summary>A light around a creature, without a ring: that would be taken for the mark of the target.</summary>
    static void Aura(FxSheet sheet, FxElement of)
    {
        sheet.Motes("Light").AtFeet().Raised(0.2f).PerSecond(3, 1.8f).Spreading(0.3f, 0.25f).StayingBehind().Sized(0.7f, 1.2f)
            .Tinted(of.Deep.WithAlpha(0), of.Deep.WithAlpha(0.35f), of.Deep.WithAlpha(0));
        sheet.Motes("Point").AtFeet().Raised(0.2f).PerSecond(6, 1.9f).Rising(0.55f, 0.7f).Turning(50).Sized(0.14f, 0.07f).Tinted(of.Passing);
    }

    /// <summary>The warning that a player has: light draws together before its breast.</summary>
    static void Spell(FxSheet sheet, FxElement of)
    {
        sheet.Seconds = 1.1f;
        sheet.Mark("MagicWord4").Sized(3.2f, 2.8f, 2.6f).Tinted(of.Main.WithAlpha(0.6f)).Turning(-70).Fading(0.15f, 0.35f);
        sheet.Glow("Light").Sized(0.8f, 1.8f, 2.2f).Tinted(of.Deep.WithAlpha(0.7f)).Fading(0.2f, 0.3f);
        sheet.Glow("Flare7").Sized(0.3f, 1, 1.5f).Tinted(of.Core.WithAlpha(0.7f)).Turning(200).Fading(0.2f, 0.3f);
        sheet.Motes(of.Mote).During(0, 0.75f).PerSecond(30, 0.4f).Spreading(1, -2.2f).Sized(0.15f, 0.35f).Tinted(of.Passing);
        sheet.Sound(of.Sound + "Cast");
    }

    /// <summary>A plain blow comes every few seconds, and is a few sparks without a sound.</summary>
    static void Bite(FxSheet sheet, FxElement of)
    {
        sheet.Seconds = 0.45f;
        sheet.Glow("Alare5").During(0, 0.16f).Sized(0.6f, 1.1f).Tinted(of.Core.WithAlpha(0.6f), of.Main.WithAlpha(0));
        sheet.Motes(of.Mote).Once(7, 0.4f).Bursting(2.4f).Sized(0.1f, 0.24f, 0.08f).Tinted(of.Cooling);
    }
}
