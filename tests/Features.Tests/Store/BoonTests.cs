/*
 * Uses the Tikoy Power Pack in a running game, checking how long its effect lasts when renewed and
 * that its window leads to the right page of the store.
 */
using Qel;
using Selvane;

namespace Tests.Store;

public class BoonTests
{
    const string Pack = "Tikoy Power Pack";
    const int Effect = 220082;

    static bool IsRunning => Abilities.Instance!.GetPlayerEffect(Effect) is not null;

    /// <summary>
    /// Returns once the effect runs and the pack is used up. On a renewal the effect is running
    /// already, so the empty bag is what shows that the second pack was taken.
    /// </summary>
    static async Task Take(Visit visit)
    {
        (await visit.Receive(Pack)).Activate();
        await visit.Answered();
        await visit.Game.Until(() => IsRunning && visit.CountOf(Pack) == 0);
    }

    /// <summary>
    /// The second pack is taken on day 20 and ends on day 50. Day 49 must still run, which the
    /// first pack alone would not reach; day 51 must not, though thirty days added to the first
    /// would last until 60.
    /// </summary>
    [Fact]
    public void A_boon_that_is_renewed_early_lasts_its_own_thirty_days() => Visit.ToTheWorld(async visit =>
    {
        async Task<bool> RunsAfter(int days)
        {
            await visit.Arrange($"days {days}");
            // Time enough for the client to ask for its end, and for the realm to grant it.
            await visit.Answered();
            await visit.Answered();
            return IsRunning;
        }

        await Take(visit);
        Assert.True(await RunsAfter(20));
        await Take(visit);
        Assert.True(await RunsAfter(29));
        Assert.False(await RunsAfter(2));
    });

    [Fact]
    public void Get_opens_the_store_on_the_pack_of_the_boon() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 45");
        await visit.OpenMenu();
        await visit.ClickInMenu("mnu_tikoy");
        await (await visit.Opened<QelTikoyWindow>()).Click("tk_get_0");
        var store = new Bazaar(visit);
        await store.Settle();
        Assert.Equal((false, Pack), (QelTikoyWindow.IsOpen, store.Text("bz_sheet_name")));
    });
}
