using Selvane;

namespace Qel;

/// <summary>Keeps the world's camera from turning and zooming while the pointer belongs to the stage of the chakra window.</summary>
public sealed class QelWorldCameraGate : Component
{
    public const string UiWindow = "Qel.Sanctum";

    bool held;

    [OnLoad(StartStep.AfterFirstScene)]
    static void Bootstrap() => Scenes.Kept.Add("Qel World Camera Gate", made => made.Add<QelWorldCameraGate>());

    protected override void OnFrame() => Hold(Door<IChakraDoor>.Window is { IsOpen: true } and Component { IsActive: true });
    protected override void OnDisabled() => Hold(false);

    void Hold(bool on)
    {
        if (held == on) return;
        held = on;
        if (on) SelvaneUiSystem.AddMouseOverWindow(UiWindow);
        else SelvaneUiSystem.RemoveMouseOverWindow(UiWindow);
    }
}
