using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>The hall's pedestals, and how the camera sees them. All measures are in metres.</summary>
static class HallStage
{
    const float FieldOfView = 42;
    /// <summary>
    /// How far everybody is turned from the axis of their arch, in degrees. The camera looks along that turn but stands on the axis:
    /// so body, arch and moon line up left of the middle, and the right of the screen is free for words.
    /// </summary>
    const float Turn = 10.5f;
    /// <summary>Where the camera stands for a whole body, and for a face.</summary>
    const float Distance = 4.1f, Height = 1.2f, LookHeight = 1.1f, FaceDistance = 1.15f, HeadHeight = 1.6f;

    public static void AddCamera(SceneObject camera)
    {
        camera.Tag = "MainCamera";
        camera.SetPlace(new(-13, 1.2f, -27), Quaternion.FromAngles(-5, 21, 0));
        camera.Add<Camera>(eye => eye.FieldOfView = FieldOfView);
        camera.Add<QelCameraAspectFit>(fit => fit.referenceVerticalFov = FieldOfView);
        camera.Add<CameraIntroMoveWithFade>();
    }

    /// <summary>It looks along the axis of the great arch, and whoever shows a character there moves it.</summary>
    public static void AddPlainCamera(SceneObject camera)
    {
        camera.Tag = "MainCamera";
        camera.SetPlace(HallOfSouls.Forge + new Vector3(0, Height, -Distance), Quaternion.Identity);
        camera.Add<Camera>(eye => eye.FieldOfView = FieldOfView);
        camera.Add<QelCameraAspectFit>(fit => fit.referenceVerticalFov = FieldOfView);
    }

    public static void Build(SceneObject root)
    {
        foreach (var (index, top) in HallOfSouls.Pedestals.Index()) AddPedestal(root, $"Pedestal {index}", top).slotIndex = index;
        var forge = AddPedestal(root, "Creation Pedestal", HallOfSouls.Forge);
        forge.kind = QelStageSlotKind.Create;
        var flame = Resources.Load<Template>("Stages/SoulFlame")!.Make(forge.Object);
        var spawnPoint = forge.Object.Child("Spawn Point");
        spawnPoint.Layer = HallOfSouls.SoulLayer;

        root.Add<CharacterSelectionCreationManager>(manager => manager.spawnPosition = spawnPoint);
        root.Add<QelCharacterStage>(stage =>
        {
            stage.authoredOverviewPosition = new(0, 1.5f, -14.4f);
            stage.authoredOverviewEuler = new(-2.2f, 0, 0);
            stage.devaSitDown = Resources.Load<Clip>("Clips/Wave");
            stage.devaSit = Resources.Load<Clip>("Clips/Stand");
            stage.characterClickSfx = AddSound(root, "open");
            stage.createClickSfx = AddSound(root, "magic");
            var refusal = AddSound(root, "error");
            stage.rosterFullFeedback += () => refusal.Play();
            stage.uiStageChanged += (mode, _) => flame.Active = mode == StageMode.Overview;
        });
        root.Add<QelVisageLensUI>(SetLens);
    }

    static QelCharacterStageAnchor AddPedestal(SceneObject root, string name, Vector3 top)
    {
        var pedestal = root.Child(name);
        pedestal.Layer = HallOfSouls.SoulLayer;
        pedestal.SetLocalPlace(top, Quaternion.About(Vector3.Up, 180 + Turn));
        return pedestal.Add<QelCharacterStageAnchor>(anchor =>
        {
            anchor.focusDistance = Distance;
            anchor.focusHeight = Height;
            anchor.focusLookHeight = LookHeight;
            anchor.focusLateralOffset = OntoTheAxis(Distance);
            anchor.characterHeight = 2.2f;
        });
    }

    static void SetLens(QelVisageLensUI lens)
    {
        lens.wideDistance = Distance;
        lens.wideHeight = Height;
        lens.wideLookHeight = LookHeight;
        lens.wideLateral = OntoTheAxis(Distance);
        lens.closeDistance = FaceDistance;
        lens.closeHeight = HeadHeight;
        lens.closeLookHeight = HeadHeight;
        lens.closeLateral = OntoTheAxis(FaceDistance);
        lens.referenceHeadHeight = HeadHeight;
        lens.lookOffset = 0.02f;
    }

    static float OntoTheAxis(float distance) => -distance * MathF.Tan(Turn * Maths.Radians);

    static SoundSource AddSound(SceneObject root, string name) => root.Child($"Sound {name}").Add<SoundSource>(source =>
    {
        source.Clip = Resources.Load<SoundClip>("Sounds/" + name);
        source.PlaysAtStart = false;
        source.Group = Mixer.Main.Find("SFX");
    });
}
