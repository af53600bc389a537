using Qel;
using Selvane;

namespace Bench;

/// <summary>200 lines a second may lengthen a frame by 2 ms. It is the processor's time that is counted, that of a software renderer too.</summary>
static class ChatBench
{
    const int Frames = 300, LinesPerFrame = 7;

    [Measures("chat")]
    public static void Run()
    {
        Yard.Start();
        SceneObject.Build("Chat", static owner =>
        {
            WindowPanel.Show(owner, "chat/dock", "Chat", order: 0);
            owner.Add<QelChatDock>();
        });
        // There is no HUD here with which it would show.
        QelChatDock.SetOverVeil(true);
        QelChatDock.OpenDock();
        // The world's own unrest would hide what the chat costs.
        Camera.Main!.Enabled = false;
        Flood(LinesPerFrame);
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
            var started = Environment.CpuUsage.TotalTime;
            for (var line = 0; line < linesPerFrame; line++)
                SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SAY, $"selling {frame} of lot {line}, offer", $"Trader {line}", "-1");
            SelvaneEventSystem.Update();
            Engine.Frame();
            times[frame] = (Environment.CpuUsage.TotalTime - started).TotalMilliseconds;
        }
        Array.Sort(times);
        return $"{times.Average():0.00} ms a frame, half of them under {times[Frames / 2]:0.00} ms,"
            + $" one in ten over {times[Frames * 9 / 10]:0.00} ms, one in twenty over {times[Frames * 19 / 20]:0.00} ms";
    }
}
