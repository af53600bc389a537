namespace Tests.Platforms;

public class FramePaceTests
{
    [Theory]
    [InlineData(60, 0, false)]
    [InlineData(30, 60, false)]
    [InlineData(60, 144, false)]
    [InlineData(60, 59.94, true)]
    [InlineData(60, 60.05, true)]
    public void Only_a_cap_at_the_rate_of_the_display_gives_way_to_vertical_sync(int cap, double syncedAt, bool givesWay) =>
        Assert.Equal(givesWay, FramePace.Paced(cap, syncedAt) > cap);
}
