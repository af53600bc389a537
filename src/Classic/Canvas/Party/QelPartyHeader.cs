using Selvane;

namespace Qel;

/// <summary>At the party's frames: how many there are, and the player's rules for invitations in one line.</summary>
public sealed class QelPartyHeader : ListeningComponent
{
    const float SecondsBetweenLooks = 0.5f;

    public SceneObject root = null!, statusStrip = null!;
    public CanvasLabel countLabel = null!, statusLabel = null!;

    double nextLook;

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.GROUP_UPDATE, () => nextLook = 0);

    // The rules change without any news, and so does the player's level.
    protected override void OnLateFrame()
    {
        if (Clock.UnscaledTime < nextLook) return;
        nextLook = Clock.UnscaledTime + SecondsBetweenLooks;
        var count = QelPartyCore.SizeOf(SelvaneGroup.Instance);
        root.Active = count > 0;
        countLabel.Text = $"{count} / {QelPartyCore.PartyCap}";
        var line = QelPartyAutoAccept.Instance?.StatusLine();
        statusStrip.Active = line is not null;
        statusLabel.Text = line ?? "";
    }
}
