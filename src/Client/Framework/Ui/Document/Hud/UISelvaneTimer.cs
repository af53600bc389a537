/*
 * Shows the time that is left in a fight as a text and a bar. FightClock, made with the same
 * wiring, keeps the time, and Show copies it to the elements every 100 ms.
 */
using Qel;

namespace Selvane;

/// <summary>Counts a duel or a round of the arena down, under the target.</summary>
public sealed class UISelvaneTimer : ListeningComponent
{
    const float TickMs = 100;

    protected override void Listen(Wiring wiring)
    {
        var root = Get<Document>()!.Root!.Need("Screen");
        var clock = new FightClock(wiring);
        var label = root.Need<Label>("label");
        var bar = root.Need<UIProgressBar>("progressBar");
        var panel = root.Need("panel");
        wiring.Every(root, TickMs, Show);
        // Sets the right state at once instead of after the first tick.
        Show();

        void Show()
        {
            panel.Displayed = clock.Left > 0;
            // At zero the panel is already hidden, so its text and bar may keep their last values.
            if (clock.Left <= 0) return;
            label.Text = clock.Text;
            bar.High = clock.Total;
            bar.Value = clock.Left;
        }
    }

    [StandsIn(Setups.Documents)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/timer", DocumentUi.Hud);
        owner.Add<UISelvaneTimer>();
    }
}
