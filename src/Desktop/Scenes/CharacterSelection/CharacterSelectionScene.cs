using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>Where the account's characters stand, and new ones are made.</summary>
static class CharacterSelectionScene
{
    [Scene("CharacterSelection")]
    static void Build(Scene scene)
    {
        scene.Add("Hall", hall => Resources.Load<Template>("Stages/HallOfSouls")?.Make(hall));
        scene.Add("Sky", sky => sky.Add<QelNightSkyPin>(pin =>
        {
            pin.sunDirection = Vector3.Down;
            pin.moonDirection = HallOfSouls.TowardsTheMoon;
        }));
        scene.Add("MainCamera", Setup.Current == Setups.Game ? HallStage.AddCamera : HallStage.AddPlainCamera);
        FinishedPicture.AddTo(scene);
        // While the player chooses nobody waits for it; behind the loading screen somebody would.
        if (Engine.Options.Screen != ScreenKind.None) scene.Add("Skill effects", effects => effects.Add<QelOndaraFxPrewarm>());
        // Tests and the tour do not wait for anything.
        if (Clock.SteppedBy is null) scene.Add("Country", country => country.Add<CountryAhead>());
        scene.Add("Music", music => music.Add<SoundSource>(PlayTheLake));
        scene.Add("UI Motion", motion => motion.Add<QelUIMotionUI>());
        // The older screens come by themselves, and show one character at a time.
        if (Setup.Current != Setups.Game) return;
        scene.Add("Stage", HallStage.Build);
        scene.Add("Selection", AddSelection);
        scene.Add("Creation", AddCreation);
        scene.Add("Safe Area", safeArea => safeArea.Add<QelGateSafeAreaUI>());
        scene.Add("UI Sound", sounds => sounds.Add<QelUISoundUI>(clicks => clicks.heavyButtons.AddRange("qel_cs_enterButton", "qel_cc_forgeButton")));
    }

    static void AddSelection(SceneObject owner)
    {
        WindowPanel.Show(owner, "hall/select", "Selection", order: 0);
        owner.Add<QelCharacterSelectionUI>();
    }

    static void AddCreation(SceneObject owner)
    {
        WindowPanel.Show(owner, "hall/create", "Creation", order: 1);
        owner.Add<QelCharacterCreationUI>();
    }

    static void PlayTheLake(SoundSource source)
    {
        source.Clip = Resources.Load<SoundClip>("Music/lake");
        source.Group = Mixer.Main.Find("Music");
        source.IsLooping = source.PlaysAtStart = true;
    }
}
