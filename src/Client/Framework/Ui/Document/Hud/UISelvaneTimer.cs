using Qel;

namespace Selvane;

/// <summary>Counts a duel or a round of the arena down, under the target.</summary>
public sealed class UISelvaneTimer : ListeningComponent
{
    const float TickMs = 100;

    protected override void Listen(Wiring wiring)
    {
        var (root, clock) = (Get<Document>()!.Root!.Need("Screen"), new FightClock(wiring));
        var (label, bar, panel) = (root.Need<Label>("label"), root.Need<UIProgressBar>("progressBar"), root.Need("panel"));
        wiring.Every(root, TickMs, Show);
        Show();

        void Show()
        {
            panel.Displayed = clock.Left > 0;
            if (clock.Left <= 0) return;
            label.Text = clock.Text;
            (bar.High, bar.Value) = (clock.Total, clock.Left);
        }
    }

    [StandsIn(Setups.Documents)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/timer", DocumentUi.Hud);
        owner.Add<UISelvaneTimer>();
    }
}
