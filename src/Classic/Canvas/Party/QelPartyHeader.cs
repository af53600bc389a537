using Selvane;

namespace Qel;

/// <summary>At the party's frames: how many there are, and the player's rules for invitations in one line.</summary>
public sealed class QelPartyHeader : CanvasPart
{
    public SceneObject root = null!, statusStrip = null!;
    public CanvasLabel countLabel = null!, statusLabel = null!;

    int lastCount = -1;

    protected override void OnLateFrame()
    {
        var count = QelPartyCore.MemberCount(SelvaneGroup.Instance);
        root.Active = count > 0;
        if (count < 1) return;
        Status();
        if (count == lastCount) return;
        lastCount = count;
        countLabel.Text = $"{count} / {QelPartyCore.PartyCap}";
    }

    void Status()
    {
        var line = QelPartyAutoAccept.Instance?.StatusLine();
        statusStrip.Active = line is not null;
        if (line is not null) statusLabel.Text = line;
    }
}
