using Qel;

namespace Selvane;

/// <summary>Frames the middle of the view while the player aims by looking.</summary>
public sealed class UISelvaneCrosshair : ListeningComponent
{
    protected override void Listen(Wiring wiring)
    {
        var root = Get<Document>()!.Root!.Need("Screen");
        wiring.Event("CROSSHAIR", told => root.Displayed = told.eventArgs is ["Show", ..] && IsAiming);
        // The camera may have told before this was there.
        root.Displayed = IsAiming;
    }

    /// <summary>A new camera tells of its mark before it knows whether that is wanted.</summary>
    static bool IsAiming => ClientAPI.GetInputController()?.ControllerSettings is { softTargetMode: true, showCrosshair: true };

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/crosshair", DocumentUi.Hud);
        owner.Add<UISelvaneCrosshair>();
    }
}
