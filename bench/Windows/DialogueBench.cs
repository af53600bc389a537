using System.Diagnostics;
using System.Reflection;
using Qel;
using Selvane;

namespace Bench;

/// <summary>The card is to be on screen within 100 ms of its message, and its live bust may cost 4 ms a frame.</summary>
static class DialogueBench
{
    const long Speaker = 900;
    const int Replies = 12;

    [Measures("dialogue")]
    public static void Run()
    {
        Yard.Start();
        Yard.Announce(Speaker, new(1, 0, -3), "Bodies/Woman/Guard");
        SetupKeeper.Make([typeof(QelHudSystem).GetMethod("Furnish", BindingFlags.Static | BindingFlags.NonPublic)!], Scenes.Active);
        SceneObject.Build("People", static owner => owner.Add<NpcInteraction>());
        SceneObject.Build("Dialogue", static owner => owner.Add<QelDialogueWindow>());
        // In play the pictures of places are painted during the login; with a stepped clock nobody does that.
        var ground = new Element();
        QelWindowGround.Paint(ground, "zurorud");
        QelWindowGround.Release(ground);
        Rest(300);
        // Beside the world the card would be lost in the noise.
        Camera.Main!.Mask = 0;
        Camera.Main.Clear = CameraClear.Colour;

        foreach (var (opening, isLive) in ((string, bool)[])[("first", true), ("second", true), ("third", false)])
        {
            QelDialogueWindow.Close();
            QelNpcLiveBust.Enabled = isLive;
            Rest(60);
            var started = Stopwatch.GetTimestamp();
            foreach (var hear in NetworkAPI.ExtensionHandlers["npc_interactions"]) hear(Greeting());
            Engine.Frame();
            if (!QelDialogueWindow.IsOpen) throw new InvalidOperationException("The card does not open.");
            Console.WriteLine($"the frame of the {opening} opening: {Stopwatch.GetElapsedTime(started).TotalMilliseconds:0.0} ms");
            Pace.Measure(QelNpcLiveBust.Live ? "with the live bust" : "with the silhouette");
        }
        Engine.Stop();
    }

    static void Rest(int frames)
    {
        for (var i = 0; i < frames; i++) Engine.Frame();
    }

    static Dictionary<string, EncodedValue> Greeting()
    {
        var message = new Dictionary<string, EncodedValue>
        {
            ["npcOid"] = new OID(Speaker), ["numInteractions"] = Replies, ["dialogue_text"] = "You came over the water?",
        };
        for (var i = 0; i < Replies; i++)
        {
            message[$"interactionType_{i}"] = "dialogue";
            message[$"interactionTitle_{i}"] = $"Reply {i}";
            message[$"interactionID_{i}"] = i;
        }
        return message;
    }
}
