using Selvane;

namespace Qel;

/// <summary>The player's face in the older HUD. A click on it, or on a bar beside it, makes the player the target.</summary>
sealed class QelHudVitalsModule(Element root) : QelHudModule
{
    readonly Element face = root.Need("older_self");

    /// <summary>The body whose face it is. It may come after its player, and another may take its place.</summary>
    SceneObject? shown;

    protected override void Attach(Wiring wiring)
    {
        foreach (var zone in (Element?[])[face, root.FindByClass("hbar--hp"), root.FindByClass("hbar--mp")])
        {
            if (zone is not null) wiring.Click(zone, TargetSelf);
        }
    }

    protected override void Tick(double now)
    {
        var player = QelSafeClient.Player;
        if (shown == player?.SceneObject) return;
        shown = player?.SceneObject;
        face.Need("portrait").Style.BackgroundImage = UTILS.GetPortrait(player);
    }

    static void TargetSelf()
    {
        if (QelSafeClient.HasPlayer) ClientAPI.SetTarget(QelSafeClient.PlayerOid);
    }
}
