using Qel;
using static Bench.RealTime;

namespace Bench;

/// <summary>
/// Windows that open close none, so a player who looks around has many of them open. What lies behind one that fills the screen is not seen,
/// and should cost a frame next to nothing.
/// </summary>
static class PileBench
{
    const int Rounds = 3;

    [Measures("pile")]
    public static void Run() => Visit(static () =>
    {
        GameWindow[] behind =
        [
            QelInventoryWindow.Instance!, QelGuildWindow.Instance!, QelFellowWindow.Instance!, QelDisciplineWindow.Instance!, QelChakraWindow.Instance!,
            QelAtlasWindow.Instance!, QelBazaarWindow.Instance!,
        ];
        GameWindow front = QelChronicleWindow.Instance!;
        Tell("the village");
        for (var round = 0; round < Rounds; round++)
        {
            front.Open();
            Tell("one window");
            foreach (var window in behind) window.Open();
            front.Open();
            Tell($"the same with {behind.Length} behind it");
            GameWindow.CloseAll();
        }
        foreach (var window in behind)
        {
            window.Open();
            front.Open();
            Tell($"the same with {window.GetType().Name}");
            GameWindow.CloseAll();
        }
    });

    static void Tell(string what)
    {
        Pass(seconds: 1);
        var took = Effort.Of(static () => Pass(seconds: 3));
        Console.WriteLine($"{what}: {took.Own / took.Frames:0.0} ms of the frame's thread a frame, {took.All / took.Frames:0.0} ms of all, {took.Frames} frames");
    }
}
