/*
 * Checks the weapon glow on players in a running realm: reading the level from slot data, then
 * showing, hiding and rebuilding the shells as the wearer or the settings change. Most steps give
 * an order to the realm and wait until the body shows the expected table row, since the change has
 * to travel to the client first. Where nothing may change, a test lets some time pass and looks
 * again. The last two tests cover skins worn over a weapon and what the realm passes on about
 * them.
 */
using Qel;
using Selvane;
using static Tests.Visit;

namespace Tests.Gear;

public class WeaponGlowTests
{
    /// <summary>
    /// Blue and Red are the rows of levels 3 and 13 on the plain ladder. TwoColours lies between
    /// the premium rows of levels 3 and 12.
    /// </summary>
    const int Blue = 29001, Red = 29055, TwoColours = 29016;

    [Fact]
    public void Slot_data_of_any_kind_gives_a_level_or_none() => ToTheYard(async visit =>
    {
        await visit.Answered();
        // A potion is a known item but no weapon, so its E9 must count for nothing. In the first
        // case E7 wins over the earlier E3, and the unreadable Ex does not undo it. A level too
        // large for an int gives 0, while premium still follows from the item.
        var potion = (await visit.Receive("Small Amrita")).templateId;
        (string? Data, int Level, bool Premium)[] cases =
        [
            ("1001;E3;S0|1|1501;E7;Ex", 7, false), ("1002;E2000000000", 2_000_000_000, true), ("1002;E99999999999", 0, true),
            ("x;E", 0, false), ("0;E9", 0, false), ("987654;E9", 0, false), ($"{potion};E9", 0, false), ("", 0, false), (null, 0, false),
        ];
        Assert.Equal(cases, cases.Select(row => (row.Data, QelWeaponGlow.Resolve(row.Data).Level, QelWeaponGlow.Resolve(row.Data).Premium)));
    });

    [Fact]
    public void A_weapon_glows_from_its_third_level_but_not_in_a_sanctuary_or_in_stealth() => ToTheYard(async visit =>
    {
        var me = visit.Player;
        await visit.Wield("Reedcutter", enchanted: 2);
        // Gives a glow time to appear, so that finding none at level 2 means something.
        await visit.Game.Seconds(0.7);
        Assert.Empty(GlowsOn(me));
        await visit.Try("enchant 3");
        await visit.Glows(me, Blue);
        await visit.Try("enchant 13");
        await visit.Glows(me, Red);

        await visit.Change(me, ("stealth", 1));
        await visit.Game.Frames();
        Assert.Empty(GlowsOn(me));
        await visit.Change(me, ("stealth", 0));
        await visit.Glows(me, Red);

        // The sanctuary is a trigger of radius 3 put around the player and later destroyed. The
        // glow has to come back although the player never walked out.
        var sanctuary = new SceneObject("Sanctuary") { Position = me.Position };
        sanctuary.Add<SelvaneRegion>(region => region.regionType = SelvaneRegionType.Sanctuary);
        sanctuary.Add<SphereCollider>(shape => (shape.Radius, shape.IsTrigger) = (3, true));
        await visit.Glows(me);
        sanctuary.Destroy();
        await visit.Glows(me, Red);
    });

    [Fact]
    public void The_mode_and_the_owner_decide_whose_glow_shows() => ToTheYard(async visit =>
    {
        await visit.Wield("Reedcutter", enchanted: 3);
        var me = visit.Player;
        var ana = await visit.BringArmed("Ana", new(2, 0, 2), "Nightwarden", enchanted: 9, patron: 2);
        await visit.Glows(ana, TwoColours);
        await visit.Glows(me, Blue);
        // The material's name ends in the patron tier, here 2.
        Assert.EndsWith("_p2", GlowsOn(ana)[0]);

        (QelWeaponGlow.Mode Mode, bool Mine, bool Hers)[] modes =
            [(QelWeaponGlow.Mode.Mine, true, false), (QelWeaponGlow.Mode.Off, false, false), (QelWeaponGlow.Mode.All, true, true)];
        // The mode must work at once, as no frame passes between setting it and looking. All comes
        // last because the steps below need both glows to show.
        foreach (var (mode, mine, hers) in modes)
        {
            QelWeaponGlow.Current = mode;
            Assert.Equal((mine, hers), (GlowsOn(me).Length > 0, GlowsOn(ana).Length > 0));
        }

        await visit.Switch("Ana", "glowhide", on: true);
        await visit.Glows(ana);
        await visit.Switch("Ana", "glowhide", on: false);
        await visit.Glows(ana, TwoColours);

        // Hiding one's own glow is a message to others: the property reaches the realm as 1, but
        // the wearer goes on seeing the glow. The wait leaves time for it to vanish wrongly.
        QelWeaponGlow.HideMine = true;
        await visit.Game.Until(() => me.Properties.GetValueOrDefault(QelWeaponGlow.PropHide).ToInt() == 1);
        await visit.Game.Seconds(0.6);
        Assert.NotEmpty(GlowsOn(me));
    });

    [Fact]
    public void Shells_are_built_anew_once_after_a_change_and_not_for_ever() => ToTheYard(async visit =>
    {
        await visit.Wield("Reedcutter");
        await visit.Try("level 60");
        await visit.Wield("Gatewatch Shield", enchanted: 13);
        // One shell belongs to the sword and one to the shield.
        await visit.Game.Until(() => ShellsOn(visit.Player).Length == 2);
        var before = ShellsOn(visit.Player);
        // A new part on the body counts as a change of gear, so both old shells must go, even
        // though the weapons are the same.
        visit.Player.SceneObject!.Child("Charm");
        await visit.Game.Until(() => before.All(shell => shell.Destroyed));

        // Until the effects of the new level are over, things still come and go on the body.
        await visit.Game.Seconds(8);
        var settled = ShellsOn(visit.Player);
        await visit.Game.Seconds(2);
        Assert.Equal(2, settled.Length);
        // The same two objects must still be there. Shells rebuilt again and again would be equal
        // in number but not the same.
        Assert.Equal(settled, ShellsOn(visit.Player));
    });

    [Theory]
    [InlineData("Reedcutter", "Moon Sabre"), InlineData("Gatewatch Shield", "Lotus Guard")]
    public void A_skin_glows_like_the_weapon_under_it(string weapon, string skin) => ToTheYard(async visit =>
    {
        await visit.Try("level 60");
        await visit.Wield(weapon, enchanted: 3);
        var item = await visit.Receive(skin);
        item.Activate();
        await visit.Answered();
        QelSkinWear.Wear(item.templateId, QelSkinWear.Hand.Main);
        var model = Resources.Load<Template>("Gear/" + skin.Replace(" ", ""));
        // Waits for the skin's own model under the single shell. The bare weapon glows in the same
        // row, so the colour alone would pass before the skin is on.
        await visit.Game.Until(() => ShellsOn(visit.Player) is [var shell] && shell.Object.Parent!.MadeFrom == model);
        await visit.Glows(visit.Player, Blue);
        await visit.Try("enchant 13");
        await visit.Glows(visit.Player, Red);
    });

    [Theory]
    [InlineData("canvas"), InlineData("documents")]
    public void Others_are_told_of_a_skin_that_is_worn_with_the_older_windows(string ui) => ToTheWorld(async visit =>
    {
        await visit.Wield("Reedcutter");
        var skin = await visit.Receive("Moon Sabre");
        skin.Activate();
        await visit.Answered();
        QelSkinWear.Wear(skin.templateId, QelSkinWear.Hand.Main);
        // With just the main hand dressed, the value is the skin's template id, a comma and 0.
        await visit.Game.Until(() => visit.Player.Properties.GetValueOrDefault(QelSkinWear.WireProperty).Boxed as string == $"{skin.templateId},0");
    }, new() { Ui = ui });
}
