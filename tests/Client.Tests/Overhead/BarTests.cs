/*
 * Checks the health bar over characters and buildings, and the text for the time that building
 * still takes. Each bar is made from the same template under the object it belongs to; a test then
 * changes a property or a health field, lets two frames pass and reads the bar's canvas, text and
 * fill.
 */
using Selvane;

namespace Tests.Overhead;

public class BarTests
{
    [Fact]
    public void A_health_bar_shows_over_the_hurt_and_not_over_the_whole_the_dead_and_the_far() => Visit.ToTheYard(async visit =>
    {
        var other = await visit.MeetNamed("Harun", new(2, 0, 4));
        await visit.Change(other, ("health", 100), ("health-max", 100), ("deadstate", false));
        var bar = Resources.Load<Template>("canvas/land/health-bar")!.Make(other.SceneObject).Get<SelvaneHealthBar>()!;
        async Task<bool> IsShownAfter(string property, object value)
        {
            await visit.Change(other, (property, value));
            await visit.Game.Frames(2);
            return bar.Get<Canvas>()!.Enabled;
        }
        await visit.Game.Frames(2);
        Assert.False(bar.Get<Canvas>()!.Enabled);
        Assert.True(await IsShownAfter("health", 99));
        Assert.Equal("99 / 100", bar.fillText!.Text);
        Assert.InRange(bar.Object.LocalPosition.Y, 1, 3);

        // At 98 of 100 the bar would show, so only the reach of 1 can hide it; with 50 restored,
        // only death can.
        bar.renderDistance = 1;
        Assert.False(await IsShownAfter("health", 98));
        bar.renderDistance = 50;
        Assert.False(await IsShownAfter("deadstate", true));
        // What is no number is not believed, and nothing is divided by nothing.
        Assert.True(await IsShownAfter("deadstate", false));
        // "many" leaves the earlier 98 in place, and the maximum of 0 is shown but gives an empty
        // fill.
        await visit.Change(other, ("health", "many"), ("health-max", 0));
        Assert.Equal(("98 / 0", 0), (bar.fillText.Text, bar.fillImage!.Value));
    });

    [Fact]
    public void The_bar_over_a_building_follows_its_repair() => Visit.ToTheYard(async visit =>
    {
        var wall = new SceneObject("Wall").Add<ClaimObject>(static piece => (piece.health, piece.maxHealth) = (40, 80));
        var bar = Resources.Load<Template>("canvas/land/health-bar")!.Make(wall.Object).Get<SelvaneHealthBar>()!;
        bar.setClaimObject(wall);
        // Set after the bar got its wall, so the bar must read the health again and not keep the
        // 40.
        wall.health = 60;
        await visit.Game.Frames(2);
        Assert.Equal("60 / 80", bar.fillText!.Text);
    });

    /// <summary>
    /// A larger unit begins only past its limit: 3600 seconds are still "60:00" and 60 still "60",
    /// while 3725 are 1 hour, 2 minutes and 5 seconds. Less than a second says nothing.
    /// </summary>
    [Theory]
    [InlineData(3725, "1:02:05"), InlineData(3600, "60:00"), InlineData(65, "1:05"), InlineData(60, "60"), InlineData(9, "9"), InlineData(0.5, "")]
    public void The_time_that_building_takes_is_said_briefly(double seconds, string said) => Assert.Equal(said, SelvaneProgressBar.TimeLeft(seconds));
}
