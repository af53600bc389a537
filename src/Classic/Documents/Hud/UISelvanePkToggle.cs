using Qel;

namespace Selvane;

/// <summary>Turns PK mode on and off, and shows which it is, where the world has that mode.</summary>
public sealed class UISelvanePkToggle : ListeningComponent
{
    Button button = null!;

    protected override void Listen(Wiring wiring)
    {
        button = Get<Document>()!.Root!.Need<Button>("pk-button");
        wiring.ClickOnce(button, static () => QelPk.SetMode(!QelPk.ModeInEffect));
        Paint();
    }

    // The server may end the mode at any time, as it does in a town.
    protected override void OnFrame() => Paint();

    void Paint()
    {
        button.Displayed = QelPk.WorldOn;
        button.Classes.Set("fw-pk--on", QelPk.ModeInEffect);
        button.Need<Label>("pk-state").Text = QelPk.ModeInEffect ? "PK: ON" : "PK: OFF";
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/pk-mode", DocumentUi.Hud);
        owner.Add<UISelvanePkToggle>();
    }
}
