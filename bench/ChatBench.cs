/*
 * Times what incoming chat adds to a frame by running the same 300 frames with and without new
 * lines while the dock is open. Run starts the engine on a fresh temporary data folder, enters the
 * yard, opens the dock and calls Flood three times. The first call's result is dropped: it lets
 * both printed measurements begin with a chat that has already been sent 2,100 lines.
 */
using System.Diagnostics;
using Qel;
using Selvane;

namespace Bench;

/// <summary>200 lines a second may lengthen a frame by 2 ms.</summary>
static class ChatBench
{
    const int Frames = 300, LinesPerFrame = 7;

    public static void Run()
    {
        Log.Output = null;
        Engine.Start(YardBench.options with { FirstScene = null, DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName });
        MobBench.EnterYard();
        SceneObject.Build("Chat", static owner =>
        {
            WindowPanel.Show(owner, "chat/dock", "Chat", order: 0);
            owner.Add<QelChatDock>();
        });
        // There is no HUD here with which it would show.
        QelChatDock.SetOverVeil(true);
        QelChatDock.OpenDock();
        Flood(LinesPerFrame);
        Console.WriteLine($"the open chat at rest: {Flood(0)}");
        Console.WriteLine($"with {LinesPerFrame * 30} lines a second: {Flood(LinesPerFrame)}");
        Engine.Stop();
    }

    static string Flood(int linesPerFrame)
    {
        var times = new double[Frames];
        for (var frame = 0; frame < Frames; frame++)
        {
            var started = Stopwatch.GetTimestamp();
            for (var line = 0; line < linesPerFrame; line++)
                SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SAY, $"selling {frame} of lot {line}, offer", $"Trader {line}", "-1");
            SelvaneEventSystem.Update();
            Engine.Frame();
            times[frame] = Stopwatch.GetElapsedTime(started).TotalMilliseconds;
        }
        Array.Sort(times);
        // Relies on the sort above: of 300 times, index 150 is the median, and index 285 leaves 14
        // slower frames behind it.
        return $"{times[Frames / 2]:0.00} ms a frame, one in twenty over {times[Frames * 19 / 20]:0.00} ms";
    }
}
