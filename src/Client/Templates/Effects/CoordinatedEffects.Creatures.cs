using Selvane;

namespace Qel;

// What creatures do beyond their plain blows.
static partial class CoordinatedEffects
{
    [Template(Folder + "Ondara/MobSkill")]
    static void MobSkill(SceneObject root)
    {
        root.Add<QelMobSkillFxCoord>();
        root.Add<CoordAnimation>(attack =>
        {
            attack.animationName = "attack_special";
            attack.animationLength = 1;
        });
    }

    /// <summary>A foe lifts its arm for a great blow, with a cry.</summary>
    [Template(Folder + "Ondara/FoeArea")]
    static void FoeArea(SceneObject root)
    {
        root.Add<FoeArea>();
        root.Add<CoordMobSoundEffect>(cry =>
        {
            cry.soundEvent = MobSoundEvent.Aggro;
            cry.destroyWhenFinished = false;
        });
    }

    /// <summary>For what flies low: the dust that it raises from the ground below.</summary>
    [Template("Effects/Wake")]
    static void Wake(SceneObject root)
    {
        Art("DustTrack")!.Fill(root);
        root.Add<GroundFollowingVFX>();
    }
}
