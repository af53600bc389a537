using Qel;

namespace Selvane;

/// <summary>The screens that lead into the world with <c>--ui canvas</c>.</summary>
static class AccountSetup
{
    [StandsIn(Setups.Canvas, Made.AtTheLogin)]
    static void BuildLogin(SceneObject owner)
    {
        var screen = Resources.Load<Template>("canvas/login/screen")!.Make(owner);
        if (Scenes.FindComponent<SelvaneVersionChecker>() is not { } checker) return;
        screen.GetInChildren<SelvaneLoginBridge>(inactive: true)!.versionChecker = checker;
        (checker.maintenancePanel, checker.updateRequiredPanel) = (screen.FindFirst("Maintenance"), screen.FindFirst("Update required"));
    }
}
