namespace Tests.Gear;

/// <summary>The game with all that it can make, but without a scene or a server.</summary>
static class Workbench
{
    public static void Play(Func<Game, Task> body) => Game.Play(body, Visit.AtTheLogin() with { FirstScene = null, Screen = ScreenKind.None });

    /// <summary>In bytes. The least of several seconds, since the first ones fill caches.</summary>
    public static async Task<long> LeastGarbageOfASecond(Game game)
    {
        var least = long.MaxValue;
        for (var round = 0; round < 5; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            await game.Frames(30);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
