namespace Qel;

/// <summary>Moves a name aside while the crown of a leader stands before it.</summary>
public sealed class QelLeaderNameOffset : Component
{
    public CanvasBox nameRect = null!;
    public SceneObject leaderIcon = null!;
    public float xWithLeader = 145.1f, xSolo = 113.1f;

    protected override void OnLateFrame() =>
        nameRect.AnchoredPosition = nameRect.AnchoredPosition with { X = leaderIcon.Active ? xWithLeader : xSolo };
}
