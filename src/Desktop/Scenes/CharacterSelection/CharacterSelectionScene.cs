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
        scene.Add("Sky", sky => sky.Add<QelNightSkyPin>(pin => (pin.sunDirection, pin.moonDirection) = (Vector3.Down, HallOfSouls.TowardsTheMoon)));
        scene.Add("MainCamera", HallStage.AddCamera);
        scene.Add("Stage", HallStage.Build);
        scene.Add("Selection", AddSelection);
        scene.Add("Safe Area", safeArea => safeArea.Add<QelGateSafeAreaUI>());
        scene.Add("Music", music => music.Add<SoundSource>(PlayTheLake));
        scene.Add("UI Sound", sounds => sounds.Add<QelUISoundUI>(clicks => clicks.heavyButtons.Add("qel_cs_enterButton")));
        scene.Add("UI Motion", motion => motion.Add<QelUIMotionUI>());
    }

    static void AddSelection(SceneObject owner)
    {
        WindowPanel.Show(owner, "hall/select", "Selection", order: 0);
        owner.Add<QelCharacterSelectionUI>();
    }

    static void PlayTheLake(SoundSource source)
    {
        (source.Clip, source.Group) = (Resources.Load<SoundClip>("Music/lake"), Mixer.Main.Find("Music"));
        source.IsLooping = source.PlaysAtStart = true;
    }
}
