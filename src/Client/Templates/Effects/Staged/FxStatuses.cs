/*
 * Writes the looping sheets for status effects, found by the name that follows "Fx/".
 * StagedEffects looks a name up here before it tries scenery, signs and the recipes by ending, and
 * it sets the sheet's length to Cycle before it calls the method found. That method adds its
 * strokes to the sheet and returns nothing. The finished sheet is kept and fills every later copy
 * of the template, so nothing about a single body can be decided here. Statuses that differ only
 * in element share one method.
 */
using static Qel.FxElement;

namespace Qel;

/// <summary>
/// The signs of statuses, for a body of any size. Each has a figure of its own, so that none is told by its colour alone. They loop for as long as
/// the status lasts, so every cycle ends as it began, and none makes a sound.
/// </summary>
public static class FxStatuses
{
    /// <summary>In seconds. What turns does so by a multiple of its picture's symmetry in this time.</summary>
    public const float Cycle = 3;

    /// <summary>
    /// Names match in any case. A name set twice, even in another case, would not throw: the later
    /// entry would silently replace the earlier one.
    /// </summary>
    public static readonly Dictionary<string, Action<FxSheet>> All = new(StringComparer.OrdinalIgnoreCase)
    {
        ["PFX_FIRE"] = Burning,
        ["PFX_COLD"] = Frozen,
        ["PFX_LT"] = Shocked,
        ["PFX_POISON"] = Poisoned,
        ["PFX_DAM"] = Bleeding,
        ["PFX_HOLD"] = Held,
        ["PFX_UCN"] = Stunned,
        ["PFX_SLEEP"] = Asleep,
        ["PFX_BLIND"] = Blinded,
        ["PFX_ASM"] = sheet => Lowered(sheet, Steel),
        ["PFX_MSM"] = sheet => Lowered(sheet, Cold),
        ["PFX_WEAKNESS"] = sheet => Lowered(sheet, Spirit),
        ["PFX_ASP"] = sheet => Heightened(sheet, Fire),
        ["PFX_MS"] = sheet => Shielded(sheet, Spirit),
        ["IFX_invincible"] = sheet => Shielded(sheet, Holy),
        ["IFX_Immunity"] = sheet => Shielded(sheet, Wind),
        ["IFX_Defence"] = Guarded,
        ["PFX_FireWorks4"] = Sparkling,
        ["PFX_RDAM"] = sheet => FxRecipes.Shards(sheet, Blood),
        ["PFX_GODBLESS"] = Blessed,
        ["PFX_HEAL"] = sheet => FxRecipes.Aura(sheet, Heal),
        ["PFX_RVT"] = sheet => Beam(sheet, Holy),
        ["PFX_Recall"] = sheet => Beam(sheet, Cold),
        ["PFX_MSP"] = sheet => Winged(sheet, Wind, rank: 0),
        ["PFX_MSP2"] = sheet => Winged(sheet, Holy, rank: 1),
        ["PFX_MSP2B"] = Gilded,
        ["PFX_MSP3"] = sheet => Winged(sheet, Cold, rank: 2),
        ["PFX_MSP4"] = sheet => Winged(sheet, Spirit, rank: 3),
        ["PFX_MSP5"] = sheet => Winged(sheet, Blood, rank: 4),
        ["PFX_MSP6"] = sheet => Winged(sheet, Fire, rank: 5),
    };

    static void Burning(FxSheet sheet)
    {
        // A single size or colour is held unchanged through the whole period, so this light has no
        // seam where the loop restarts.
        sheet.Mark("Light").Sized(2.2f).Tinted(Fire.Deep.WithAlpha(0.5f));
        // The smoke stays in the world once sent, so a walking body trails it, while the flames
        // below move along with the body. Five a second comes to one puff every 0.2 seconds.
        sheet.Smoke().AtChest().PerSecond(5, 1.2f).Rising(0.2f, 1.1f).StayingBehind().Sized(0.4f, 1).Tinted(Veil(Colour.Black, 0.5f));
        // Sizes and colours are spread over a particle's life separately, so three sizes may stand
        // beside four colours: the flame is widest halfway, and its colours change at each third.
        sheet.Motes("Agnew6").At("SFX1").PerSecond(26, 0.6f).Rising(0.3f, 1.4f).Sized(0.45f, 0.6f, 0.2f).Stretched(1.3f)
            .Tinted(Fire.Core.WithAlpha(0), Fire.Main.WithAlpha(0.7f), Fire.Deep.WithAlpha(0.6f), Colour.Clear);
    }

    static void Frozen(FxSheet sheet)
    {
        sheet.Mark("MagicWord6").Sized(1.6f).Tinted(Cold.Deep.WithAlpha(0.55f));
        sheet.Model(FxModels.Shards(10, 0.9f, lean: 16), "IceTex").Raised(-0.15f).Sized(0.9f).Tinted(Cold.Main.WithAlpha(0.8f));
        // Overhead sets both the socket and the offset. Raised or Moved after it would overwrite
        // the height above the head, not add to it.
        sheet.Motes("Alare5").Overhead().PerSecond(10, 1.8f).Rising(0.45f, -0.9f).Turning(40).Sized(0.2f).Tinted(Cold.Passing);
        // For a squat body, which covers the ice at its feet.
        sheet.Glow("Light").At("SFX1").Sized(1.7f).Tinted(Cold.Deep.WithAlpha(0.4f));
        sheet.Motes(Cold.Mote).At("SFX1").PerSecond(8, 1.1f).Rising(0.45f, -0.15f).Sized(0.2f, 0.42f, 0.3f).Tinted(Veil(Cold.Main, 0.8f));
    }

    static void Shocked(FxSheet sheet)
    {
        // The light drops from 0.4 to 0.1 and jumps back at each of its 13 repeats. Here the jump
        // is wanted, as it makes the flicker.
        sheet.Glow("Light").AtChest().Repeating(13).Sized(2).Tinted(Lightning.Deep.WithAlpha(0.4f), Lightning.Deep.WithAlpha(0.1f));
        // About three sparks are alive at a time: 18 a second, each for 0.16 seconds.
        sheet.Motes("Sizzling").At("SFX1").Raised(0.1f).PerSecond(18, 0.16f).Rising(0.36f, 0).Sized(0.8f).Stretched(1.7f).Tinted(Lightning.Cooling);
        sheet.Motes("Point").AtChest().PerSecond(20, 0.35f).Bursting(3).Sized(0.1f, 0.04f).Tinted(Lightning.Cooling);
    }

    static void Poisoned(FxSheet sheet)
    {
        sheet.Mark("EcloudRing").Sized(1.7f).Tinted(Poison.Deep.WithAlpha(0.6f));
        sheet.Smoke().At("SFX1").PerSecond(7, 1.5f).Rising(0.3f, 0.65f).Turning(50).Sized(0.5f, 1).Tinted(Veil(Poison.Main, 0.65f));
        sheet.Motes("Bubble").At("SFX1").Raised(0.2f).PerSecond(8, 1.3f).Rising(0.35f, 0.7f).Sized(0.08f, 0.24f).Tinted(Veil(Poison.Core, 1));
    }

    static void Bleeding(FxSheet sheet)
    {
        // The ring is clear by the time it is widest, so its jump back to 0.3 metres is not seen.
        sheet.Mark("ZurorudRing").Repeating(3).Sized(0.3f, 1.5f).Tinted(Blood.Deep, Blood.Deep.WithAlpha(0));
        // The pull does the falling: at 5 metres a second squared a drop sinks about a metre in
        // its 0.65 seconds, roughly from chest to feet.
        sheet.Smoke("Drop").AtChest().PerSecond(12, 0.65f).Spreading(0.2f, 0.6f).Pulled(-5).Sized(0.22f).Tinted(Blood.Main, Blood.Main, Blood.Deep);
    }

    static void Held(FxSheet sheet)
    {
        // 15 degrees a second makes 45 in a cycle, so the picture must look the same after an
        // eighth of a turn.
        sheet.Mark("ArrowRing").Sized(1.9f).Tinted(Earth.Main).Turning(15);
        var chain = FxModels.Column(0.17f, 1, Cycle, repeats: 12);
        // Rolled and Turning write the same angle, so a stroke can use only one of them; the later
        // call wins. The two chains lean opposite ways and therefore cross.
        sheet.Model(chain, "Link").Raised(0.3f).Rolled(12).Sized(0.95f).Tinted(Holy.Main);
        sheet.Model(chain, "Link").Raised(0.75f).Rolled(-14).Sized(0.95f).Tinted(Holy.Main);
        // A squat body covers all of that, so it bears the seal as well.
        sheet.Glow("ArrowRing").At("SFX1").Sized(1).Tinted(Holy.Main.WithAlpha(0.6f)).Turning(-15);
    }

    static void Stunned(FxSheet sheet)
    {
        // A star lives one second and circles 330 degrees in it while it drifts outwards, which
        // draws a spiral of nearly one turn.
        sheet.Motes("Alare5").Overhead().PerSecond(6, 1).Spreading(0.02f, 0.45f).Turning(330).Sized(0.2f, 0.42f, 0.36f).Tinted(Veil(Holy.Main, 1));
        // 240 degrees a second is two whole turns in a cycle, so this picture needs no symmetry to
        // loop.
        sheet.Glow("Swirl2").Overhead().Sized(0.6f).Tinted(Holy.Core.WithAlpha(0.5f)).Turning(240);
    }

    static void Asleep(FxSheet sheet)
    {
        sheet.Glow("Light").At("Hat").Sized(0.9f, 1.2f, 0.9f).Tinted(Cold.Deep.WithAlpha(0.3f));
        // One sign leaves about every 0.74 seconds and lives 1.9, so two or three are seen above
        // each other.
        sheet.Smoke("Sleep").Overhead().PerSecond(1.35f, 1.9f).Spreading(0.1f, 0.16f).Pulled(0.4f).Sized(0.16f, 0.44f)
            .Tinted(Cold.Core, Cold.Core, Cold.Main, Cold.Main.WithAlpha(0));
    }

    static void Blinded(FxSheet sheet)
    {
        sheet.Smoke().At("Hat").Raised(-0.1f).PerSecond(16, 1).Spreading(0.2f, 0.12f).Turning(160).Sized(0.4f, 0.65f).Tinted(Veil(Colour.Black, 1));
        sheet.Glow("EcloudRing").At("Hat").Raised(-0.1f).Sized(1).Tinted(Spirit.Deep).Turning(120);
    }

    static void Lowered(FxSheet sheet, FxElement of)
    {
        // The ring shrinks here and grows in Heightened, and the signs sink here and rise there.
        // Keep the two opposite, since direction is what tells them apart.
        sheet.Mark("ZurorudRing").Repeating(2).Sized(1.9f, 0.6f).Tinted(Veil(of.Main, 0.5f));
        sheet.Motes("Sink").AtChest().Raised(0.55f).PerSecond(5, 1.4f).Rising(0.45f, -0.9f).Sized(0.32f).Tinted(Veil(of.Main, 1));
    }

    static void Heightened(FxSheet sheet, FxElement of)
    {
        sheet.Mark("ZurorudRing").Repeating(3).Sized(0.6f, 1.9f).Tinted(Veil(of.Main, 0.5f));
        sheet.Motes("Rise").AtFeet().Raised(0.4f).PerSecond(6, 1).Rising(0.45f, 1.5f).Sized(0.32f).Tinted(Veil(of.Main, 1));
    }

    static void Shielded(FxSheet sheet, FxElement of)
    {
        // The size ends where it began, so the bubble seems to breathe without a jump.
        sheet.Glow("Bubble").AtFeet().Raised(1).Sized(2.25f, 2.32f, 2.25f).Tinted(of.Main.WithAlpha(0.45f));
        sheet.Mark("MagicWord4").Sized(1.7f).Tinted(of.Deep.WithAlpha(0.55f)).Turning(15);
        sheet.Motes("Alare3").AtFeet().Raised(0.5f).PerSecond(6, 1.3f).Rising(0.7f, 0.8f).Turning(100).Sized(0.2f).Tinted(of.Passing);
    }

    /// <summary>The player turns this one about the body by itself.</summary>
    static void Guarded(FxSheet sheet)
    {
        sheet.Model(FxModels.Shards(4, 0.6f, lean: 0), "IceTex").Raised(0.55f).Sized(1.6f).Tinted(Holy.Main.WithAlpha(0.8f));
        sheet.Glow("Bubble").AtFeet().Raised(1).Sized(2.3f).Tinted(Holy.Deep.WithAlpha(0.35f));
        sheet.Gap();
    }

    static void Sparkling(FxSheet sheet)
    {
        sheet.Mark("ZurorudE").Sized(2.2f).Tinted(Holy.Main.WithAlpha(0.5f)).Turning(20);
        // Thrown up at 2.4 metres a second and pulled down by 4, a spark climbs for 0.6 seconds to
        // about 0.7 metres, then falls for its last 0.3.
        sheet.Motes("Alare3").AtFeet().Raised(0.1f).PerSecond(18, 0.9f).Rising(0.7f, 2.4f).Pulled(-4).Sized(0.24f, 0.1f).Tinted(Holy.Cooling);
        sheet.Gap();
    }

    static void Blessed(FxSheet sheet)
    {
        sheet.Glow("ZurorudC").At("Hat").Raised(-0.08f).Sized(0.95f).Tinted(Holy.Main.WithAlpha(0.55f)).Turning(15);
        sheet.Motes("Alare3").Overhead().PerSecond(9, 2).Rising(0.5f, -0.9f).Turning(40).Sized(0.22f, 0.12f).Tinted(Holy.Passing);
    }

    static void Beam(FxSheet sheet, FxElement of)
    {
        // Fading adds keys to the single colour. Over a period of 3 seconds it is full from 0.15
        // to 1.6 seconds, then dims to clear at 3, so the loop restarts unseen.
        sheet.Mark("ZurorudE").Sized(2.4f).Tinted(of.Main.WithAlpha(0.6f)).Turning(40).Fading(0.15f, 1.4f);
        sheet.Model(FxModels.Column(3, 0.8f, Cycle / 2), "Waterfall2").Sized(1.4f).Tinted(of.Main.WithAlpha(0.45f)).Fading(0.15f, 1.6f);
        // The lines are 0.16 metres wide and, stretched by 4, 0.64 high.
        sheet.Motes("tLine").AtFeet().PerSecond(16, 1).Rising(0.55f, 3.2f).Sized(0.16f).Stretched(4).Tinted(of.Passing);
    }

    /// <summary>Without its model, which a wing skin replaces, the motes are the aura of the rank.</summary>
    static void Winged(FxSheet sheet, FxElement of, int rank)
    {
        // The wing socket lies on its side and beside the spine, for bodies whose bones run along X. Ours stand upright.
        sheet.Model(FxModels.Wings(8 + rank, Cycle / 2), "wing").At("Wing").Rolled(90).Moved(new(0.2f, -0.05f, 0)).Sized(0.85f + 0.07f * rank)
            .Tinted(Colour.Lerp(of.Main, of.Deep, 0.35f).WithAlpha(0.6f));
        // The rate tells the rank: 8 motes a second at rank 0, 23 at rank 5.
        sheet.Motes("Alare3").At("WeaponSpine").Raised(0.2f).PerSecond(8 + 3 * rank, 1.3f).Rising(0.6f, -0.5f).StayingBehind()
            .Sized(0.18f, 0.06f).Tinted(of.Passing);
    }

    /// <summary>The light around the wing skin, which brings its own feathers.</summary>
    static void Gilded(FxSheet sheet)
    {
        sheet.Glow("Light").At("WeaponSpine").Raised(0.15f).Sized(2.2f).Tinted(Holy.Deep.WithAlpha(0.22f));
        // 20 a second is as many as Winged sends at rank 4, though the colour is that of rank 1.
        sheet.Motes("Alare3").At("WeaponSpine").Raised(0.2f).PerSecond(20, 1.4f).Rising(0.75f, -0.5f).StayingBehind()
            .Sized(0.2f, 0.06f).Tinted(Holy.Passing);
    }

    /// <summary>Comes, stays a while and goes, in one colour.</summary>
    static Colour[] Veil(Colour colour, float alpha) => [colour.WithAlpha(0), colour.WithAlpha(alpha), colour.WithAlpha(alpha), colour.WithAlpha(0)];
}
