using static Qel.FxElement;

namespace Qel;

/// <summary>The effects that tell a player something: what is targeted, who has come, what was won.</summary>
public static class FxSigns
{
    public static readonly Dictionary<string, Action<FxSheet>> All = new(StringComparer.OrdinalIgnoreCase)
    {
        [QelOndaraSelector.MonsterFx] = Foe,
        [QelOndaraSelector.AttackFx] = AttackedFoe,
        [QelOndaraSelector.NpcFx] = Friend,
        [QelPlayerSpawnFx.AppearFx] = Arrival,
        [QelLevelUpFx.Fx] = LevelUp,
        [QelCritFx.Fx] = CriticalHit,
        [QelAoECircle.CircleFx] = Area,
    };

    /// <summary>A plain ring, and a pointer that sinks onto the head.</summary>
    static void Foe(FxSheet sheet)
    {
        sheet.Mark("ZurorudRing").Sized(1.9f, 2, 1.9f).Tinted(Holy.Main);
        sheet.Mark("ZurorudRing").Sized(1.55f).Tinted(Holy.Deep.WithAlpha(0.4f));
        Pointer(sheet, Holy.Main, perSecond: 1.35f);
        sheet.Sound("confirm");
    }

    /// <summary>Arrows close in on it.</summary>
    static void AttackedFoe(FxSheet sheet)
    {
        sheet.Mark("ArrowRing").Repeating(4).Sized(2.35f, 2.1f, 2.35f).Tinted(Blood.Main).Turning(30);
        sheet.Mark("ZurorudRing").Sized(2.3f).Tinted(Blood.Deep);
        Pointer(sheet, Blood.Main, perSecond: 2.7f);
        sheet.Sound("confirm");
    }

    /// <summary>A lotus, and sparks that circle the head.</summary>
    static void Friend(FxSheet sheet)
    {
        sheet.Mark("ZurorudC").Sized(1.5f).Tinted(Wind.Main.WithAlpha(0.8f)).Turning(15);
        sheet.Motes("Alare3").Overhead().PerSecond(5, 1.2f).Spreading(0.14f, 0.08f).Pulled(-0.15f).Turning(200).Sized(0.2f, 0.12f)
            .Tinted(Wind.Passing);
        sheet.Sound("confirm");
    }

    /// <summary>An arrow over a head. It covers, so that it is seen against the sky, and moves away from the name above it.</summary>
    static void Pointer(FxSheet sheet, Colour colour, float perSecond) =>
        sheet.Smoke("Sink").Overhead().PerSecond(perSecond, 0.75f).Rising(0, -0.16f).Sized(0.26f)
            .Tinted(colour.WithAlpha(0.3f), colour, colour, colour.WithAlpha(0.3f));

    /// <summary>A shaft of moonlight from which somebody steps.</summary>
    static void Arrival(FxSheet sheet)
    {
        sheet.Seconds = 1.4f;
        sheet.Mark("ZurorudRing").During(0, 0.8f).Sized(0.4f, 1.8f, 2.3f).Tinted(Cold.Core.WithAlpha(0.8f), Cold.Deep.WithAlpha(0));
        sheet.Mark("MagicWord6").Sized(1.4f).Tinted(Cold.Main.WithAlpha(0.55f)).Turning(60).Fading(0.1f, 0.7f);
        sheet.Model(FxModels.Column(3, 0.7f, 1.5f), "Waterfall2").During(0, 1.1f).Sized(1, 0.85f, 0.5f)
            .Tinted(Cold.Main.WithAlpha(0.55f), Cold.Main.WithAlpha(0.4f), Cold.Deep.WithAlpha(0));
        sheet.Motes("Alare3").AtFeet().During(0, 0.9f).PerSecond(30, 0.8f).Rising(0.35f, 1.8f).Turning(180).Sized(0.18f, 0.06f)
            .Tinted(Cold.Passing);
        sheet.Sound("gust");
    }

    /// <summary>A lotus of gold opens under the character, and its light goes up through the body.</summary>
    static void LevelUp(FxSheet sheet)
    {
        sheet.Seconds = 2.2f;
        sheet.Mark("ZurorudE").Sized(1, 2.4f, 2.6f, 2.7f).Tinted(Holy.Main.WithAlpha(0.8f)).Turning(35).Fading(0.1f, 0.9f);
        sheet.Mark("ZurorudRing").During(0, 0.7f).Sized(0.6f, 3.2f, 4.2f).Tinted(Holy.Core, Holy.Deep.WithAlpha(0));
        sheet.Model(FxModels.Column(2.6f, 1.2f, 1.2f), "Waterfall2").During(0, 1.7f).Sized(0.6f, 1, 1.1f, 1.15f)
            .Tinted(Holy.Main.WithAlpha(0.5f), Holy.Main.WithAlpha(0.4f), Holy.Deep.WithAlpha(0));
        sheet.Glow("RaysOfLight").AtChest().During(0.1f, 1.1f).Sized(1.2f, 2.8f, 3.2f).Turning(30)
            .Tinted(Holy.Core.WithAlpha(0.5f), Holy.Main.WithAlpha(0.35f), Colour.Clear);
        sheet.Motes("Rise").AtFeet().Raised(0.2f).During(0, 1.4f).PerSecond(9, 0.9f).Rising(0.5f, 2).Sized(0.26f).Tinted(Holy.Passing);
        sheet.Motes("Alare3").AtFeet().During(0, 1.7f).PerSecond(45, 1.1f).Rising(0.6f, 1.9f).Turning(160).Sized(0.22f, 0.07f).Tinted(Holy.Passing);
        sheet.Sound("levelUp");
    }

    /// <summary>Sharper and redder than any impact, and over before the number has risen.</summary>
    static void CriticalHit(FxSheet sheet)
    {
        sheet.Seconds = 0.55f;
        sheet.Glow("Flare6").AtChest().During(0, 0.25f).Sized(1.2f, 3, 2.2f).Tinted(Fire.Core, Fire.Main.WithAlpha(0.8f), Colour.Clear);
        sheet.Glow("ArrowRing").AtChest().During(0, 0.35f).Sized(0.6f, 1.7f, 2.1f).Turning(120)
            .Tinted(Fire.Core, Blood.Main, Blood.Deep.WithAlpha(0));
        sheet.Motes("Alare5").AtChest().Once(12, 0.45f).Bursting(6).Sized(0.1f, 0.34f, 0.1f).Tinted(Fire.Cooling);
        sheet.Sound("steelImpact");
    }

    /// <summary>The ring around an area. Its line lies 60 units from the middle.</summary>
    static void Area(FxSheet sheet)
    {
        sheet.Mark("ZurorudRing").Sized(13).Tinted(Fire.Main.WithAlpha(0.6f));
        sheet.Mark("ZurorudRing").Repeating(3).Sized(2, 9, 13).Tinted(Fire.Deep.WithAlpha(0), Fire.Deep.WithAlpha(0.4f), Colour.Clear);
    }
}
