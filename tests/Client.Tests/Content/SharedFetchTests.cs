/*
 * Checks what happens to a shared download when one of those who asked for it lets go. Both tests
 * slow the depot so that 100,000 bytes take about half a second, release the first load midway,
 * and expect the second to receive the whole text.
 */
namespace Tests.Contents;

public class SharedFetchTests
{
    [Fact]
    public void What_one_no_longer_wants_still_comes_for_the_others()
    {
        using var depot = new Depot(("music/Song.txt", Depot.Noise(100_000)));
        depot.Troubles.BytesPerSecond = 200_000;
        depot.Play(async game =>
        {
            var first = Bundles.Load<string>("Song");
            var second = Bundles.Load<string>("Song");
            await game.Until(() => first.DownloadedBytes > 0);
            first.Release();
            await second.Task;
            Assert.Equal(Depot.Noise(100_000), second.Result);
        });
        // One request served both loads, and releasing the first did not cut it off.
        Assert.Equal(["music"], depot.Asked);
    }

    [Fact]
    public void What_nobody_wanted_any_more_goes_on_for_the_next_who_asks()
    {
        using var depot = new Depot(("music/Song.txt", Depot.Noise(100_000)));
        depot.Troubles.BytesPerSecond = 200_000;
        depot.Play(async game =>
        {
            var first = Bundles.Load<string>("Song");
            await game.Until(() => first.DownloadedBytes > 20_000);
            first.Release();
            // In the same frame, while the first fetch still holds the file.
            var second = Bundles.Load<string>("Song");
            await second.Task;
            Assert.Equal(Depot.Noise(100_000), second.Result);
            Assert.False(first.Succeeded);
        });
        // The depot marks the second request with a plus, as it does when a download cut short is
        // taken up again.
        Assert.Equal(["music", "music+"], depot.Asked);
    }
}
