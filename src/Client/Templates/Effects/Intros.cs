using static Qel.QelSpawnFxBake;

namespace Qel;

/// <summary>How creatures come into view that get no birth of their own kind.</summary>
static class Intros
{
    const float Seconds = 1.1f;

    /// <summary>The width that makes the sizes of a track metres.</summary>
    const float Metre = 5 / StagedPlay.UsualScale;

    static FxElement Mist => FxElement.Spirit;

    [OnLoad(StartStep.GameParts)]
    static void Register() => Resources.AddMaker(QelMobIntroFx.BakePrefix + QelMobIntroFx.UsualIntro, static _ => Usual());

    /// <summary>For bosses, which come alone.</summary>
    [Template(QelMobIntroFx.FxFolder + "BOSS_IN"), Template(QelMobIntroFx.FxFolder + QelMobIntroFx.UsualIntro)]
    static void Staged(SceneObject root) => Resources.Load<Template>(StagedEffects.Folder + "MOB_SPIRIT_ATV")!.Fill(root);

    /// <summary>A ring on the ground, a haze, and three streaks that rise out of it.</summary>
    static QelSpawnFxBake Usual() => new()
    {
        effect = QelMobIntroFx.UsualIntro,
        duration = Seconds,
        materials = [Adding("ZurorudRing"), Adding("Light"), Adding("tLine")],
        tracks =
        [
            new()
            {
                mode = ModeDecal, material = 0, lifeEnd = Seconds, texW = Metre, texH = Metre,
                size = [0.5f, 1.9f, 2.4f, 2.6f], color = [Mist.Main, Mist.Main, Mist.Deep, Colour.Black],
            },
            new()
            {
                material = 1, lifeEnd = 0.8f, offset = Units(0, 0.7f, 0), texW = Metre, texH = Metre,
                size = [1.2f, 2.2f, 2.4f], color = [Colour.Black, Mist.Deep, Colour.Black],
            },
            Streak(-0.45f, 0.1f, from: 0),
            Streak(0.4f, 0.25f, from: 0.15f),
            Streak(0.05f, -0.4f, from: 0.3f),
        ],
        sound = Resources.Load<SoundClip>("Sounds/gust"),
    };

    static Track Streak(float x, float z, float from) => new()
    {
        material = 2, lifeStart = from, lifeEnd = from + 0.6f, offset = Units(x, 1, z), texW = Metre / 7, texH = Metre,
        size = [0.8f, 2, 2.6f], color = [Colour.Black, Mist.Main, Colour.Black],
    };

    static Vector3 Units(float x, float y, float z) => new Vector3(x, y, z) / StagedPlay.UsualScale;

    static Material Adding(string texture) => OndaraFxEffect.GetMaterial(Resources.Load<Texture>("Fx/Textures/" + texture), additive: true);
}
