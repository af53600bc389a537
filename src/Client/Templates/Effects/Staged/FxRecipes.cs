namespace Qel;

/// <summary>
/// The effects of skills, each in any element. They are short, and keep their brightest light small: the target must stay in sight.
/// </summary>
public static class FxRecipes
{
    /// <summary>Longer than any cast, so that what opens at its start is not seen to open twice.</summary>
    const float LongCast = 6;

    /// <summary>Power that gathers in both hands.</summary>
    public static void HandGlow(FxSheet sheet, FxElement of)
    {
        // As long as the usual spell takes to be let go: hands that shine on afterwards seem to be casting still.
        sheet.Seconds = 1.9f;
        foreach (var hand in (string[])["RightHand", "LeftHand"])
        {
            sheet.Glow("Light").At(hand).Sized(1.05f).Tinted(of.Deep.WithAlpha(0.65f)).Fading(0.15f, 0.4f);
            sheet.Glow("Alare5").At(hand).Sized(0.7f).Tinted(of.Core.WithAlpha(0.55f)).Turning(160).Fading(0.1f, 0.4f);
            sheet.Motes(of.Mote).At(hand).PerSecond(18, 0.5f).Bursting(0.35f).Pulled(1.8f).StayingBehind().Sized(0.28f, 0.08f).Tinted(of.Passing);
        }
    }

    /// <summary>The circle in which a caster stands while the spell is spoken.</summary>
    public static void GroundRing(FxSheet sheet, FxElement of)
    {
        sheet.Seconds = LongCast;
        sheet.Mark("ZurorudC").Sized(3).Tinted(of.Main.WithAlpha(0.6f)).Turning(30).Fading(0.2f);
        sheet.Mark("MagicWord6").Sized(1.2f).Tinted(of.Core.WithAlpha(0.4f)).Turning(-60).Fading(0.3f);
        sheet.Mark("ZurorudRing").Repeating(8).Sized(3.6f, 2.4f, 0.8f).Tinted(of.Deep.WithAlpha(0), of.Deep.WithAlpha(0.6f), of.Deep.WithAlpha(0));
        sheet.Model(FxModels.Column(0.3f, 1.05f, 4), "Waterfall2").Sized(2.85f).Tinted(of.Main.WithAlpha(0.4f)).Fading(0.25f);
        sheet.Motes("Point").AtFeet().PerSecond(30, 1).Rising(0.9f, 1.5f).Turning(110).Sized(0.16f, 0.07f).Tinted(of.Passing);
        sheet.Sound(of.Sound + "Cast");
    }

    /// <summary>The arc of a blow in front of the body.</summary>
    public static void Slash(FxSheet sheet, FxElement of)
    {
        // It starts with the gesture, which draws back first.
        const float From = 0.16f, Swing = 0.36f;
        sheet.Seconds = 0.7f;
        var arc = FxModels.Arc(Swing + 0.05f);
        sheet.Model(arc, "Crescent").During(From, From + Swing).Raised(1.15f).Rolled(-24).Sized(1, 1.15f)
            .Tinted(of.Main, of.Main, of.Deep.WithAlpha(0));
        sheet.Model(arc, "Crescent").During(From, From + Swing).Raised(1.2f).Rolled(-34).Sized(0.8f, 1)
            .Tinted(of.Core, of.Main.WithAlpha(0.5f), Colour.Clear);
        sheet.Motes(of.Mote).AtChest().Once(10, 0.45f, at: From).Spreading(0.7f, 2.6f).Pulled(of.Lift).Sized(0.26f, 0.08f).Tinted(of.Cooling);
        sheet.Sound("swing2", at: From);
    }

    /// <summary>A projectile, with a tail that stays behind.</summary>
    public static void Bolt(FxSheet sheet, FxElement of)
    {
        sheet.Seconds = LongCast;
        sheet.Glow("Light").Sized(1.5f).Tinted(of.Deep.WithAlpha(0.6f));
        sheet.Glow("Flare7").Sized(1.1f).Tinted(of.Core.WithAlpha(0.6f)).Turning(420);
        sheet.Motes("Light").PerSecond(230, 0.22f).StayingBehind().Sized(0.62f, 0.4f, 0.12f)
            .Tinted(of.Main.WithAlpha(0.45f), of.Deep.WithAlpha(0.45f), of.Deep.WithAlpha(0));
        sheet.Motes(of.Mote).PerSecond(66, 0.35f).Bursting(1.1f).Pulled(of.Lift).StayingBehind().Sized(0.36f, 0.08f).Tinted(of.Cooling);
        sheet.Sound(of.Sound + "Bolt");
    }

    /// <summary>A hit on a body: a short flash, and then what flies away from it.</summary>
    public static void Burst(FxSheet sheet, FxElement of)
    {
        sheet.Seconds = 0.8f;
        sheet.Smoke().AtChest().Once(6, 0.6f).Bursting(1.8f).Sized(0.6f, 1.3f).Tinted(of.Deep.WithAlpha(0.75f), of.Deep.WithAlpha(0));
        sheet.Glow("Flare7").AtChest().During(0, 0.18f).Sized(1.6f, 2.4f, 1).Tinted(of.Core.WithAlpha(0.6f), of.Main.WithAlpha(0));
        sheet.Glow("RaysOfLight").AtChest().During(0, 0.32f).Sized(1.6f, 3, 3.4f).Tinted(of.Core, of.Main.WithAlpha(0.5f), of.Deep.WithAlpha(0));
        sheet.Glow("EcloudRing").AtChest().During(0, 0.4f).Sized(0.8f, 2.2f, 2.8f, 3).Tinted(of.Main.WithAlpha(0.5f), of.Deep.WithAlpha(0));
        // They grow as they part: on one spot their light would add up to white.
        sheet.Motes(of.Mote).AtChest().Once(14, 0.65f).Bursting(2.8f).Pulled(of.Lift).Sized(0.1f, 0.46f, 0.36f, 0.12f)
            .Tinted(of.Deep, of.Main, of.Main.WithAlpha(0.8f), of.Deep.WithAlpha(0));
        sheet.Motes("Point").AtChest().Once(22, 0.7f).Bursting(7).Sized(0.16f, 0.06f).Tinted(of.Cooling);
        sheet.Sound(of.Sound + "Impact");
    }

    /// <summary>A spell is let go: a wave along the ground, and light that rises around the body.</summary>
    public static void Release(FxSheet sheet, FxElement of)
    {
        sheet.Seconds = 0.9f;
        sheet.Mark("ZurorudRing").During(0, 0.5f).Sized(0.8f, 3, 4, 4.4f).Tinted(of.Main, of.Deep.WithAlpha(0));
        sheet.Mark("MagicWord4").Sized(1.8f, 2.3f, 2.4f).Tinted(of.Core.WithAlpha(0.6f), of.Main.WithAlpha(0.4f), Colour.Clear).Turning(70);
        sheet.Model(FxModels.Column(1.7f, 1.25f, 1.5f), "Waterfall2").During(0, 0.7f).Sized(0.9f, 1.5f, 1.7f)
            .Tinted(of.Main.WithAlpha(0.6f), of.Main.WithAlpha(0.45f), of.Deep.WithAlpha(0));
        sheet.Motes(of.Mote).AtFeet().Once(18, 0.8f).Rising(0.7f, 2.6f).Turning(200).Sized(0.34f, 0.1f).Tinted(of.Cooling);
        sheet.Sound(of.Sound + "Bolt");
    }

    /// <summary>A blast over all the ground within 5 m.</summary>
    public static void Nova(FxSheet sheet, FxElement of)
    {
        sheet.Seconds = 1.1f;
        sheet.Mark("ZurorudRing").During(0, 0.6f).Sized(1, 6.5f, 9.2f, 10.4f).Tinted(of.Main, of.Main.WithAlpha(0.5f), of.Deep.WithAlpha(0));
        sheet.Mark("ZurorudE").Sized(4, 5.6f, 6, 6.2f).Tinted(of.Main.WithAlpha(0.6f), of.Deep.WithAlpha(0.5f), Colour.Clear).Turning(25);
        sheet.Model(FxModels.Column(0.14f, 1.1f, 6, repeats: 4), "Waterfall2").During(0, 0.6f).Sized(1, 6, 8.5f, 9.6f)
            .Tinted(of.Main, of.Main.WithAlpha(0.7f), of.Deep.WithAlpha(0));
        sheet.Model(FxModels.Shards(14, 0.3f, lean: 28), of.Lift > 2 ? of.Mote : "IceTex").During(0.05f, 0.8f).Sized(2, 4.6f, 5, 5.1f, 5.1f)
            .Tinted(of.Core.WithAlpha(0.8f), of.Main.WithAlpha(0.7f), of.Deep.WithAlpha(0));
        sheet.Motes(of.Mote).AtFeet().Raised(0.5f).Once(44, 0.8f).Spreading(0.6f, 5.5f).Sized(0.7f, 0.5f, 0.2f).Tinted(of.Cooling);
        sheet.Sound(of.Sound + "Impact");
    }

    /// <summary>A rain out of the sky, on the ground within 3 m.</summary>
    public static void Rain(FxSheet sheet, FxElement of)
    {
        const float Height = 6, Fall = 0.42f;
        sheet.Seconds = 1.9f;
        var drop = of == FxElement.Lightning ? "LighteningDraw" : "tLine";
        sheet.Mark("ZurorudE").Sized(6.6f).Tinted(of.Deep.WithAlpha(0.65f)).Turning(14).Fading(0.15f, 0.5f);
        sheet.Motes(drop).AtFeet().Raised(Height).During(0, 1.5f).PerSecond(50, Fall).Rising(2.2f, -Height / Fall).Sized(0.6f).Stretched(3.5f)
            .Tinted(of.Deep.WithAlpha(0), of.Main, of.Main, of.Core);
        sheet.Motes(of.Mote).AtFeet().Raised(Height).During(0, 1.5f).PerSecond(25, Fall).Rising(2.2f, -Height / Fall).Sized(0.6f)
            .Tinted(of.Deep.WithAlpha(0), of.Main, of.Core);
        sheet.Motes("Alare5").AtFeet().Raised(0.25f).During(0.3f, 1.9f).PerSecond(30, 0.3f).Rising(2.2f, 0.6f).Sized(0.5f, 1.2f).Tinted(of.Cooling);
        sheet.Sound(of.Sound + "Bolt");
        sheet.Sound(of.Sound + "Impact", at: 0.35f);
    }

    /// <summary>A light that lasts on a body. Its end fits its beginning, and it is silent.</summary>
    public static void Aura(FxSheet sheet, FxElement of)
    {
        sheet.Seconds = 3;
        sheet.Mark("ZurorudC").Sized(1.9f).Tinted(of.Main.WithAlpha(0.45f), of.Main.WithAlpha(0.65f), of.Main.WithAlpha(0.45f)).Turning(15);
        sheet.Model(FxModels.Column(1.3f, 1.15f, 3), "Waterfall2").Sized(1.25f).Tinted(of.Main.WithAlpha(0.4f));
        sheet.Motes(of.Mote).AtFeet().PerSecond(11, 1.4f).Rising(0.5f, 1.3f).Turning(90).Sized(0.34f, 0.16f).Tinted(of.Passing);
    }

    /// <summary>Crystals that circle the body.</summary>
    public static void Shards(FxSheet sheet, FxElement of)
    {
        sheet.Seconds = 2;
        sheet.Mark("MagicWord6").Sized(2.1f).Tinted(of.Deep.WithAlpha(0.55f)).Turning(30);
        sheet.Model(FxModels.Shards(6, 0.36f, lean: 8, seconds: 2), "IceTex").Raised(0.75f).Sized(1.7f).Tinted(of.Main, of.Core, of.Main);
        sheet.Motes("Alare3").AtFeet().Raised(1).PerSecond(14, 0.7f).Spreading(0.7f, 0.2f).Turning(180).Sized(0.22f, 0.08f).Tinted(of.Passing);
    }
}
