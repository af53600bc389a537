using Selvane;

namespace Qel;

/// <summary>The target's face in the older HUD. It comes and goes with the frame beside it.</summary>
sealed class QelHudTargetModule(Element root) : QelHudModule
{
    readonly Element frame = root.Need("hud_target"), face = root.Need("older_target");

    /// <summary>The body whose face it is.</summary>
    SceneObject? shown;

    protected override void Attach(Wiring wiring) => face.Displayed = false;

    protected override void Tick(double now)
    {
        face.Displayed = frame.Displayed;
        var target = QelSafeClient.Target;
        if (shown == target?.SceneObject) return;
        shown = target?.SceneObject;
        face.Need("portrait").Style.BackgroundImage = UTILS.GetPortrait(target);
    }
}
