namespace Qel;

/// <summary>
/// On the button of the party's window: how many players around could be invited, or a dot while the player is open to invitations.
/// </summary>
public sealed class QelRailBadge : CanvasPart
{
    const int MostTold = 9;

    public SceneObject badge = null!;
    public CanvasLabel label = null!;
    /// <summary>In seconds.</summary>
    public float interval = 1;

    double next;

    protected override void OnFrame()
    {
        if (Clock.UnscaledTime < next) return;
        next = Clock.UnscaledTime + interval;
        var text = Text();
        badge.Active = text.Length > 0;
        label.Text = text;
    }

    static string Text() => Door<IPartyDoor>.Window is CanvasPartyWindow { IsOpen: true } || QelPartyAutoAccept.Instance is not { } rules ? ""
        : rules.NearbyInvitable switch
        {
            > MostTold => $"{MostTold}+",
            > 0 and var count => $"{count}",
            _ => rules.enabledForMe || rules.autoRecruit ? "●" : "",
        };
}
