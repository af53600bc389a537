/*
 * Plays the admin panel on the canvas against a running realm: who may open it, how an item is
 * made, and how skill icons are loaded. Each test first sets the player's admin level through
 * Arrange, then calls the panel's methods directly and waits for the realm or the cache to show
 * the result. The panel's own checks are tested by what it refuses to open or send.
 */
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Admin;

public class AdminPanelTests
{
    [Theory]
    [InlineData(0, false, false), InlineData(3, true, false), InlineData(4, true, false), InlineData(5, true, true)]
    public void Each_level_gets_what_it_may_and_no_more(int level, bool opens, bool runsTheServer) => OnTheCanvas(async visit =>
    {
        await visit.Arrange($"admin {level}");
        var asked = visit.Overhear(static asked => asked.StartsWith("server."));
        var panel = Find<CanvasAdminPanel>();
        panel.Show();
        Assert.Equal(opens, panel.IsOpen);
        panel.ShowServerCommands();
        Assert.Equal(runsTheServer, panel.serverCommandsPanel.Active);
        // A word is no countdown, so at level 5 only the second of these two tries may reach the
        // realm and the count is 1. Below level 5 neither may, though the methods are called past
        // the hidden buttons.
        panel.serverCountdownField.Text = "soon";
        panel.SendShutdown();
        panel.serverCountdownField.Text = "7200";
        panel.SendShutdown();
        await visit.Answered();
        Assert.Equal(runsTheServer ? 1 : 0, asked.Count);
    });

    [Fact]
    public void An_item_is_found_in_any_letters_and_comes_into_the_bags() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("admin 3");
        var panel = Find<CanvasAdminPanel>();
        panel.Show();
        panel.ShowGainCommands();
        panel.ChooseItem();
        panel.filterInputField.Text = "LAMPWORT";
        await visit.Painted();
        await visit.Game.Click(panel.choosePanel.GetInChildren<CanvasAdminChooseEntry>()!);
        // A count of 0 still has to bring one item, as the wait below shows.
        panel.itemCountField.Text = "0";
        panel.GenerateItem();
        await visit.Answered();
        await visit.Game.Until(() => Inventory.Instance!.CarriedItems.Any(static item => item is { name: "Lampwort", count: 1 }));
    });

    [Fact]
    public void The_icons_of_skills_come_batch_after_batch() => OnTheCanvas(async visit =>
    {
        await visit.Arrange("admin 3");
        var cache = SelvanePrefabManager.Instance!;
        // The cache asks for no icon twice within two seconds.
        await visit.Game.Seconds(2.5);
        cache.loadOnStartup = false;
        foreach (var skill in cache.prefabsdatadata.skills.Values)
        {
            skill.iconloaded = false;
            cache.prefabIconData.Remove(skill.iconPath!);
        }
        // At least five icons must be missing, or one batch could bring them all and the test
        // would prove nothing about the next.
        Assert.True(cache.GetCountLoadedSkillIcons() < cache.GetCountSkills() - 4);
        var panel = Find<CanvasAdminPanel>();
        panel.Show();
        panel.ShowGainCommands();
        panel.iconLoadPartCountField.Text = "2";
        panel.GetSkillIcons();
        await visit.Game.Until(() => cache.GetCountLoadedSkillIcons() == cache.GetCountSkills());
    });
}
