using Selvane;

namespace Qel;

/// <summary>The target's face in the older HUD. It comes and goes with the frame beside it.</summary>
sealed class QelHudTargetModule(Element root) : QelHudModule
{
    readonly Element frame = root.Need("hud_target"), face = root.Need("older_target");
    SelvaneObjectNode? shown;

    protected override void Attach(Wiring wiring) => face.Displayed = false;

    protected override void Tick(double now)
    {
        face.Displayed = frame.Displayed;
        if (shown == QelSafeClient.Target) return;
        shown = QelSafeClient.Target;
        face.Need("portrait").Style.BackgroundImage = UTILS.GetPortrait(shown);
    }
}
