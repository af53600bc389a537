using Qel;

namespace Selvane;

/// <summary>The ways back for a dead player. It goes when the server has taken one, not when a button is pressed.</summary>
public sealed class UISelvaneDeathPopup : ListeningComponent
{
    const float AboveCanvas = 32900;

    public bool showSpiritButton = true;

    Element panel = null!;

    protected override void Listen(Wiring wiring)
    {
        panel = Get<Document>()!.Root!.Need("death-panel");
        var spirit = panel.Need<Button>("button-spirit");
        spirit.Displayed = showSpiritButton;
        wiring.Click(spirit, () => Ask("/releaseToSpirit"));
        wiring.Click(panel.Need<Button>("button-release"), () => Ask("/release"));
        panel.Displayed = false;
        if (QelSafeClient.Player is not { } player) return;
        PropertyChangeEventHandler look = (_, _) => UpdateShowState(player);
        foreach (var property in (string[])["deadstate", "state"])
        {
            player.RegisterPropertyChangeHandler(property, look);
            wiring.AtEnd(() => player.RemovePropertyChangeHandler(property, look));
        }
        wiring.AtEnd(() => Show(false));
        UpdateShowState(player);
    }

    protected override void OnFrame() => panel.Parent!.Displayed = !WayOut.IsInSight;

    /// <summary>A spirit walks back by itself.</summary>
    void UpdateShowState(SelvanePlayer player) =>
        Show(player.CheckBooleanProperty("deadstate") && player.Properties.GetValueOrDefault("state").Boxed is not "spirit");

    void Show(bool shown)
    {
        if (shown && !panel.Displayed) panel.PlayIn("k-in");
        panel.Displayed = shown;
        if (shown) SelvaneSettings.Instance?.OpenWindow(this);
        else SelvaneSettings.Instance?.CloseWindow(this);
    }

    static void Ask(string command) => NetworkAPI.SendTargetedCommand(ClientAPI.GetPlayerOid(), command);

    [StandsIn(Setups.Documents | Setups.Canvas, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        var document = DocumentUi.Show(owner, "framework/death", DocumentUi.Death);
        // Beside the canvas, documents lie behind all windows. Whoever is dead needs these buttons first.
        if (Setup.Current == Setups.Canvas) document.TakeOwnPanel("Death", AboveCanvas);
        owner.Add<UISelvaneDeathPopup>();
    }
}
