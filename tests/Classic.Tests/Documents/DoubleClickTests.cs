/*
 * Checks that a double click on a switch or opener acts once and that the next double click undoes
 * it. Both tests go by a state, such as a visible window or a stored setting, and not by the look
 * of the button. Key binding is the exception: there a double click starts the wait for a key and
 * a later click ends it.
 */
using Qel;
using Selvane;
using Tests.Shared;
using static Tests.Documents.Stand;

namespace Tests.Documents;

/// <summary>Somebody who clicks everything twice, as on his desk.</summary>
public class DoubleClickTests
{
    [Fact]
    public void A_double_click_opens_and_switches_on_and_the_next_one_takes_it_back() => InTheDocuments(async visit =>
    {
        // Guild and party come first, because the buttons tested below belong to them. The guild's
        // name arrives from the realm and is waited for.
        SelvaneGuild.Instance!.CreateGuild("Tide Turners");
        await visit.GatherParty("Ana");
        await visit.Game.Until(static () => SelvaneGuild.Instance.GuildName is not null);
        Find<UISelvaneMenuBar>().Show();
        await ThereAndBack("pk-button", static () => QelPk.ModeInEffect);
        await ThereAndBack("Group-settings-button", static () => Door<ILootRulesDoor>.Window!.IsOpen);
        await ThereAndBack("toolbar-quests", static () => Find<UISelvaneQuestList>().IsVisible);

        Find<UISelvaneGuildPanel>().Show();
        await ThereAndBack("add-player-button", static () => Find<UISelvaneGuildAddPlayerPanel>().IsVisible);
        await ThereAndBack("motd-panel", static () => Find<UISelvaneGuildEditMotdPanel>().IsVisible);

        var settings = Find<UISelvaneSettings>();
        settings.Show();
        settings.TopMenuChange(0);
        await ThereAndBack("invert-mouse-toggle", static () => SelvaneSettings.Instance!.GetGeneralSettings().invertMouse);
        settings.TopMenuChange(2);
        await ThereAndBack("VSyncToggle", static () => SelvaneSettings.Instance!.GetVideoSettings().verticalSync == 1);

        // The place is passed as a function, so it can be worked out again if the button has moved
        // after the first double click.
        Task ThereAndBack(string button, Func<bool> isOn) => visit.ThereAndBack(button, () => Visitor.PlaceOf(Shown(button)), isOn);
    }, "level 30", "give Verida 5000", "karma 0");

    [Fact]
    public void A_double_click_on_a_key_waits_for_another_and_a_later_click_does_not() => InTheDocuments(async visit =>
    {
        var settings = Find<UISelvaneSettings>();
        settings.Show();
        settings.TopMenuChange(3);
        await visit.Painted();
        var place = Visitor.PlaceOf(Shown("controls-grid").Need<Button>("button"));
        await visit.DoubleClick(place);
        // The second click of the pair must not count as an answer, so the keys are still locked.
        // The single click that follows on the same place releases them.
        Assert.True(Router.KeysLocked);
        await visit.ClickAt(place);
        Assert.False(Router.KeysLocked);
    });
}
