/*
 * Measures frames around the chakra window: before it opens, at rest, during ceremonies, on the
 * foundations and after it closes. The skill it shows is made up by ProbeSkill from the shared
 * level, which Awaken raises. Awaken takes one step a call, so that a ceremony spreads over many
 * calls.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>The open chakra window is to keep 30 frames a second, also during the ceremony; closed, it may cost nothing.</summary>
static class ChakraBench
{
    /// <summary>
    /// Read anew whenever ProbeSkill is called, so a raise in Awaken shows in the next Skill it
    /// returns.
    /// </summary>
    static int level;

    [Measures("chakra")]
    public static void Run()
    {
        Yard.Start();
        Yard.ShowHud();
        SceneObject.Build("Overlay", owner => owner.Add<QelOverlay>());
        SceneObject.Build("Chakra", owner => owner.Add<QelChakraWindow>());
        QelChakraWindow.ProbePoints = 400;
        QelChakraWindow.ProbeSkill = static _ => new Skill { skillname = "Heart", currentLevel = level, maximumLevel = 400 };
        Rest(300);
        Pace.Measure("the yard, before the first opening");

        QelChakraWindow.Open();
        if (!QelChakraWindow.IsOpen) throw new InvalidOperationException("The chakra window does not open.");
        Rest(90);
        Pace.Measure("the chakras at rest");
        Pace.Measure("one ceremony after another", Awaken);
        QelChakraWindow.DebugFoundation(true);
        Rest(60);
        Pace.Measure("the foundations");

        QelChakraWindow.Close();
        Rest(60);
        Pace.Measure("the yard, with the window closed again");
        Engine.Stop();
    }

    /// <summary>Stages a level, and agrees to it as soon as the window asks.</summary>
    static void Awaken()
    {
        // An open question comes first, as the ceremony waits for its answer. While the button
        // reads as awakening, the level rises by one a call. Otherwise an enabled button starts
        // the awakening, and a disabled one has a new stage set up.
        var window = QelChakraWindow.Instance!;
        if (QelOverlay.IsAsking) QelOverlay.Instance!.Root.Need("ov_cnf_yes").Send(UiEvent.Take<Submit>());
        else if (window.Need<Label>("ck_awaken_t").Text == "AWAKENING…") level++;
        else if (window.Need("Btn_Awaken").Enabled) QelChakraWindow.DebugAwaken();
        else QelChakraWindow.DebugStage(0, 1);
    }

    static void Rest(int frames)
    {
        for (var i = 0; i < frames; i++) Engine.Frame();
    }
}
