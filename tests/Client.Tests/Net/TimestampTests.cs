using Selvane;

namespace Tests.Net;

public class TimestampTests
{
    [Fact]
    public void A_servers_time_keeps_its_distance_to_the_local_clock_until_they_drift_apart() => Play(async game =>
    {
        var helper = new SelvaneNetworkHelper(new SelvaneWorldManager());
        (long Server, long Now, long Local)[] cases =
        [
            (1_000_000, 5000, 5000), // far away: counts as now, and sets the distance
            (1_001_000, 6500, 6000),
            (1_001_505, 6500, 6500), // would lie 5 ms ahead: set anew
            (1_001_505, 36_500, 6500), // 30 s ago still counts
            (1_001_505, 36_501, 36_501), // a moment more does not
        ];
        foreach (var (server, now, local) in cases) Assert.Equal(local, helper.AdjustTimestamp(server, now));
        Assert.Equal("41007E == A*~", SelvaneNetworkHelper.ByteArrayToHexString([0x41, 0, 0x7E], 0, 3));
        await game.Frames();
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });
}
