using Diya.Art;
using Qel;
using static Selvane.CustomizerBodyPartEnum;
using static Selvane.CustomizerColorTypeEnum;
using static Selvane.CustomizerItem;

namespace Selvane;

/// <summary>The way into the world under <c>--ui documents</c>: what stands at the login, and what where the account's characters are.</summary>
static class AccountWindows
{
    /// <summary>The number of characters that the realm lets an account have.</summary>
    const int MostCharacters = 6;

    /// <summary>A player in the queue can choose another world, in a window above it.</summary>
    const float BelowWindows = 40;

    /// <summary>The face is part of the head, and cannot be chosen by itself.</summary>
    static readonly CustomizerPanel[] customizer =
    [
        new()
        {
            PanelName = "Body",
            items = [Part(Torso, "Chest"), Part(Hips, "Hips"), Part(CustomizerBodyPartEnum.Feet, "Feet"), Colours(SkinColor, "Skin")],
        },
        new()
        {
            PanelName = "Head",
            items =
            [
                Part(Head, "Face"), Part(CustomizerBodyPartEnum.Hair, "Hair"), Part(Beard, "Beard"), Part(Eyebrow, "Eyebrows"),
                Colours(HairColor, "Hair colour"), Colours(EyeColor, "Eye colour"),
            ],
        },
    ];

    [StandsIn(Setups.Documents, Made.AtTheLogin)]
    static void AddForm(SceneObject owner)
    {
        var document = DocumentUi.Show(owner, "framework/login", DocumentUi.Hud);
        owner.Add<UISelvaneLoginSceneManager>(form =>
        {
            form.uiLoginSceneDocument = document;
            form.useMd5Encryption = true;
        });
        owner.Add<PracticeAccount>();
    }

    [StandsIn(Setups.Documents, Made.AtTheLogin)]
    static void AddWorldsAtTheLogin(SceneObject owner) => AddWorlds(owner).Cancelled += static () =>
    {
        SelvaneClient.Instance!.CancelLogin();
        Scenes.FindComponent<UISelvaneQueue>()?.Hide();
    };

    [StandsIn(Setups.Documents, Made.AtTheLogin)]
    [StandsIn(Setups.Documents, Made.InTheHall)]
    static void AddQueue(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/queue", BelowWindows);
        owner.Add<UISelvaneQueue>();
    }

    [StandsIn(Setups.Documents, Made.AtTheLogin)]
    static void AddDefinitions(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/definitions", DocumentUi.Question);
        owner.Add<UISelvaneLoadingPrefabData>();
    }

    /// <summary>The figure stands in the great arch, before the moon.</summary>
    [StandsIn(Setups.Documents, Made.InTheHall)]
    static void AddCharacters(SceneObject owner)
    {
        PortraitManager.Instance?.portraitType = PortraitType.Custom;
        var place = HallOfSouls.AddSpawnPoint(owner);

        // It starts hidden, and must have done so before the selection opens it.
        var creation = owner.Child("Creation").Add<UISelvaneCharacterCreationManagerNonAvatar>(window => window.customizer = customizer);
        owner.Child("Selection").Add<UISelvaneCharacterSelectionSceneManager>(window =>
        {
            window.spawnPosition = place;
            window.creationManager = creation;
            window.maxCharacterSlots = MostCharacters;
            window.portraitType = PortraitType.Class;
            window.cameraZoomHeadLoc = new(0, 0.05f, -0.9f);
            window.cameraZoomBodyLoc = new(0, 1, -3.2f);
            window.characterCamera = Camera.Main?.Object;
        });
    }

    [StandsIn(Setups.Documents, Made.InTheHall)]
    static void AddWorldsInTheHall(SceneObject owner)
    {
        var worlds = AddWorlds(owner);
        worlds.Connected += static () => UISelvaneCharacterSelectionSceneManager.Instance?.Return();
        worlds.Lost += static () => SelvaneClient.Instance!.ReturnToLogin();
    }

    static UISelvaneCharacterServerSelection AddWorlds(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/server-list", BelowWindows);
        return owner.Add<UISelvaneCharacterServerSelection>(list =>
        {
            list.autoShow = default;
            list.listElementTemplate = Layout.Need("framework/server-row");
        });
    }
}
