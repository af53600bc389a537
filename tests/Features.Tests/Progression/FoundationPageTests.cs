/*
 * Tests the foundation page of the sanctum against a running realm: raising levels, missing
 * materials, merchants, late or absent answers, and the satchel. WithMaterials gives the character
 * level 45, money and four Rough Jade, then opens the page before the test body runs. A raise goes
 * from the button to the realm, whose result marks the price as stale until fresh numbers arrive.
 * QelFoundationClient keeps that state statically, so the tests read it directly, beside the
 * page's text.
 */
using Qel;

namespace Tests.Progression;

public class FoundationPageTests
{
    /// <summary>
    /// Joins name and value of each row in the order shown, so a comparison also checks the order
    /// of the gifts.
    /// </summary>
    static string[] Gifts(Visit visit) =>
        [.. visit.Sanctum.Need<ScrollView>("fd_gives").Children
            .Select(static row => $"{row.Need<Label>("name").Text} {row.Need<Label>("value").Text}")];

    /// <summary>
    /// The commands run before the page opens, so its first picture already counts the materials.
    /// </summary>
    static void WithMaterials(Func<Visit, Task> body) => Visit.ToTheWorld(async visit =>
    {
        foreach (var line in (string[])["level 45", "give Verida 1000", "give \"Rough Jade\" 4"]) await visit.Try(line);
        await visit.OpenFoundations();
        await body(visit);
    });

    [Fact]
    public void A_level_takes_what_the_plate_named_and_the_next_waits_for_its_material() => WithMaterials(async visit =>
    {
        var purse = visit.Purse();
        var muscle = QelSafeClient.Stat(visit.Player, "muscle");
        // The material count reads as owned / needed, so two of the four Rough Jade will go with
        // this level.
        Assert.Equal(("100", "4 / 2"), (visit.SanctumText("fd_cost"), visit.Sanctum.Need("fd_material").Need<Label>("count").Text));
        await visit.RaiseFoundation();
        Assert.Equal((purse - 100, 2, muscle + 2), (visit.Purse(), visit.CountOf("Rough Jade"), QelSafeClient.Stat(visit.Player, "muscle")));
        Assert.Equal(["Muscle +2", "Nerve +1", "Mental +2"], Gifts(visit));

        // The level is high enough, and is not blamed.
        Assert.Equal((false, ""), (visit.Sanctum.Need("fd_upgrade").Enabled, visit.SanctumText("fd_notice")));
        await visit.ClickInSanctum("fd_source");
        // The sources can be opened although the upgrade is disabled, and that is when a player
        // needs them.
        Assert.Contains("Ruzize", visit.SanctumText("SourcesBody"));
        await visit.Game.Press(Key.Escape);

        await visit.Receive("Rough Jade");
        await visit.Answered();
        await visit.RaiseFoundation();
        await visit.Game.Seconds(0.6);
        Assert.Equal("FOUNDATIONS NEVER FAIL  ·  2 / 400 RAISED", visit.SanctumText("IdPath"));

        // Now the character's level is what is missing: it is 45, and the next level of the Gloves
        // asks for 60.
        await visit.Try("foundation Gloves 30");
        await visit.ClickInSanctum("fd_Gloves");
        Assert.Equal("REQUIRES CHARACTER LEVEL 60", visit.SanctumText("fd_notice"));
        Assert.Contains("Muscle +34", Gifts(visit));
    });

    [Fact]
    public void A_fossil_is_bought_where_the_sources_say() => WithMaterials(async visit =>
    {
        const int LakeFossil = 29000;
        // At level 4 the next raise needs a Lake Fossil, which none of the gifts contains, so the
        // button stays off in spite of money and jade.
        foreach (var line in (string[])["foundation Weapon 4", "give Verida 5000", "give \"Rough Jade\" 2"]) await visit.Try(line);
        await visit.ClickInSanctum("fd_source");
        Assert.Contains("Barro", visit.SanctumText("SourcesBody"));
        Assert.False(visit.Sanctum.Need("fd_upgrade").Enabled);
        QelChakraWindow.Close();

        await visit.Address("Barro");
        Selvane.NpcInteraction.Instance!.PurchaseItemFromMerchant(LakeFossil, 1);
        await visit.Answered();
        await visit.Game.Press(Key.Escape);
        await visit.OpenFoundations();
        await visit.RaiseFoundation();
        // The one fossil bought is used up by the raise to level 5.
        Assert.Equal(("LEVEL  5 / 50", 0), (visit.SanctumText("fd_level"), visit.CountOf("Lake Fossil")));
    });

    [Fact]
    public void After_a_success_nothing_can_be_bought_until_the_new_price_is_shown() => WithMaterials(async visit =>
    {
        var offered = new List<(int Level, string Cost)>();
        await visit.Receive("Rough Jade", 10);
        // Looks at each change the client reports, also those between the result and the new
        // price, which a check after the raise would miss.
        QelFoundationClient.Changed += Look;
        await visit.RaiseFoundation();
        QelFoundationClient.Changed -= Look;
        // Level 1 may be offered only at its own price of 400. An enabled button that still showed
        // the 100 of the first level would add a second pair.
        Assert.Equal([(1, "400")], offered.Where(static offer => offer.Level > 0).Distinct());

        void Look()
        {
            if (visit.Sanctum.Need("fd_upgrade").Enabled) offered.Add((QelFoundationClient.Slots[0].level, visit.SanctumText("fd_cost")));
        }
    });

    [Fact]
    public void An_upgrade_without_an_answer_is_given_up_and_nothing_outlives_the_character() => WithMaterials(async visit =>
    {
        // The realm falls silent, so the raise gets no result and the page must end the wait by
        // itself, here within 11 seconds.
        GameServers.OwnRealm!.Switches.Silent = true;
        await visit.ClickInSanctum("fd_upgrade");
        Assert.Equal("RAISING…", visit.SanctumText("fd_notice"));
        await visit.Game.Until(() => visit.Sanctum.Need("fd_upgrade").Enabled, seconds: 11);
        GameServers.OwnRealm.Switches.Silent = false;

        // The result has neither a success nor a reason, so it counts as a refusal and gets the
        // general text.
        await visit.Hear("foundation.UPGRADE_RESULT", new() { ["slot"] = 9 });
        Assert.Equal("The foundation refused.", visit.SanctumText("fd_notice"));
        await visit.ChangeCharacter("Bea");
        // The client's state is static and would otherwise reach the next character, so the change
        // must reset both.
        Assert.Equal((false, ""), (QelFoundationClient.Ready, QelFoundationClient.LastError));
    });

    [Fact]
    public void An_upgrade_that_the_line_holds_back_is_not_waited_for() => WithMaterials(async visit =>
    {
        await visit.Game.Until(static () => Selvane.NetworkAPI.MayBeUnderWay(Clock.Time), what: "a first heartbeat has come back");
        GameServers.OwnRealm!.Switches.Silent = true;
        // Goes past the page and stays unanswered, so the line is still occupied when the button
        // is pressed. The page must then not enter its waiting state.
        Assert.True(Selvane.NetworkAPI.SendRequest("foundation.UPGRADE", new() { ["slot"] = 8 }));
        await visit.ClickInSanctum("fd_upgrade");
        Assert.Equal("UPGRADE", ((Button)visit.Sanctum.Need("fd_upgrade")).Text);
    });

    [Fact]
    public void A_result_that_comes_late_or_twice_ends_on_the_realms_numbers() => WithMaterials(async visit =>
    {
        await visit.Receive("Rough Jade", 10);
        for (var level = 0; level < 2; level++) await visit.RaiseFoundation();
        // The realm already stands at level 2, and these results claim level 1. They may disturb
        // the page for a moment, but must not decide what it finally shows.
        for (var again = 0; again < 2; again++)
            await visit.Hear("foundation.UPGRADE_RESULT", new() { ["success"] = true, ["slot"] = 1, ["newLevel"] = 1 });
        // A result makes the price stale, and only the realm's next report clears that, so the
        // numbers are read after it.
        await visit.Game.Until(() => !QelFoundationClient.IsPriceStale);
        Assert.Equal(("LEVEL  2 / 50", "900"), (visit.SanctumText("fd_level"), visit.SanctumText("fd_cost")));
    });

    [Fact]
    public void A_card_of_the_satchel_survives_a_refresh_and_goes_with_a_second_tap() => WithMaterials(async visit =>
    {
        await visit.Receive("Cut Jade");
        await visit.Receive("Rough Amber", 3);
        await visit.Game.Seconds(0.6);
        var cells = visit.Sanctum.Need<ScrollView>("fd_satchel").Children;
        // The order is not that of receipt: the 3 Rough Amber that came last stand first, before
        // the 4 Rough Jade and the single Cut Jade.
        Assert.Equal(["3", "4", "1"], cells.Select(static cell => cell.Need<Label>("count").Text));

        // The cells were fetched once before the loop, and each wait lets the page refresh. A
        // refresh that rebuilt them would leave the clicks on dead elements.
        foreach (var (cell, isOpen) in ((int, bool)[])[(0, true), (0, false), (0, true)])
        {
            await visit.Game.Click(cells[cell]);
            await visit.Game.Seconds(0.6);
            Assert.Equal(isOpen, QelTooltip.Visible);
        }
        QelChakraWindow.Close();
        Assert.False(QelTooltip.Visible);
    });

    [Fact]
    public void A_report_of_nonsense_is_still_painted() => WithMaterials(async visit =>
    {
        // The registry count is far beyond any real list, so reading must not take it at its word.
        // The unreadable cost leaves the earlier 100, while the cap of 0 is accepted.
        await visit.Hear("foundation.INFO", new()
        {
            ["cap"] = 0, ["matRegistryCount"] = 2_000_000_000, ["s1_matTemplate"] = 987654, ["s1_st1_cur"] = double.NaN, ["s1_cost"] = "much",
        });
        await visit.Game.Seconds(0.6);
        Assert.Equal(("LEVEL  0 / 0", "100"), (visit.SanctumText("fd_level"), visit.SanctumText("fd_cost")));
        Assert.Empty(Gifts(visit));
    });
}
