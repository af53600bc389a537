using Diya.Art;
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
        checker.maintenancePanel = screen.FindFirst("Maintenance");
        checker.updateRequiredPanel = screen.FindFirst("Update required");
    }

    /// <summary>The selected character, or the one that is being made, stands alone in the great arch.</summary>
    [StandsIn(Setups.Canvas, Made.InTheHall)]
    static void BuildHall(SceneObject owner)
    {
        PortraitManager.Instance?.portraitType = PortraitType.Custom;
        var place = HallOfSouls.AddSpawnPoint(owner);
        place.Add<CharacterPreviewRotator>();
        var manager = owner.Child("Characters").Add<CharacterSelectionCreationManager>(characters =>
        {
            characters.spawnPosition = place;
            characters.characterCamera = Camera.Main?.Object;
            characters.cameraInLoc = new(0, 0.02f, -1);
            characters.cameraOutLoc = new(0, 1.05f, -3.5f);
            characters.cameraMoveRate = 4;
            // Among the dyes, beard and brows have mixers of their own. Until one is used, they follow the hair.
            characters.allowDifferentHairColors = true;
        });
        var screen = Resources.Load<Template>("canvas/characters/screen")!.Make(owner);
        screen.GetInChildren<CanvasCharacterSelection>(inactive: true)!.manager = manager;
        screen.GetInChildren<CanvasCharacterCreation>(inactive: true)!.manager = manager;
        manager.selectUI = [screen.FindFirst("Selection")];
        manager.createUI = [screen.FindFirst("Creation")];
        manager.enterUI = screen.FindFirst("Enter");
        manager.scarbutton = screen.FindFirst("Scar");
        manager.tattoobutton = screen.FindFirst("Tattoo");
    }
}
