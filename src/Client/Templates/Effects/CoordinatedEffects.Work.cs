/*
 * Shows somebody at work, with a repeated sound and sometimes a tool. Work adds the gesture and
 * times its sound to the stroke; Hold puts a model into the main hand. Quarry and Forge call both,
 * while Pluck and Skin work with bare hands.
 */
using Selvane;

namespace Qel;

// Work with the hands, for as long as the server says that it takes.
static partial class CoordinatedEffects
{
    [Template(Folder + "Quarry")]
    static void Quarry(SceneObject root)
    {
        Work(root, GestureSubject.ResourceNode, "mining", round: 0.8f, lands: 0.38f, "veinHit1", "veinHit2", "veinHit3");
        Hold(root, "Pickaxe");
    }

    [Template(Folder + "Pluck")]
    static void Pluck(SceneObject root) => Work(root, GestureSubject.ResourceNode, "gathering", round: 1.5f, lands: 0.4f, "pluck1", "pluck2");

    /// <summary>
    /// Like Pluck but for the subject: what is skinned is a character, not a resource node.
    /// </summary>
    [Template(Folder + "Skin")]
    static void Skin(SceneObject root) => Work(root, GestureSubject.Character, "gathering", round: 1.5f, lands: 0.4f, "pluck1", "pluck2");

    [Template(Folder + "Forge")]
    static void Forge(SceneObject root)
    {
        Work(root, GestureSubject.Character, "mining", round: 0.8f, lands: 0.38f, "pick");
        Hold(root, "Mace");
    }

    /// <param name="round">The seconds of a stroke.</param>
    /// <param name="lands">How many of them pass until it is heard.</param>
    static void Work(SceneObject root, GestureSubject subject, string gesture, float round, float lands, params string[] sounds) =>
        root.Add<CoordAnimation>(work =>
        {
            work.objectType = subject;
            work.animationName = gesture;
            work.lookAtTarget = true;
            work.loopSound = true;
            // The delay lets the sound fall on the blow. With 0.38 and a round of 0.8, it is heard
            // at 0.38, 1.18 and 1.98 seconds.
            work.soundDelay = lands;
            work.soundRepeatTime = round;
            ForEveryGender(work, sounds);
        });

    static void Hold(SceneObject root, string tool) => root.Add<CoordParticleEffect>(hand =>
    {
        hand.slot = "Main Hand";
        // The tool is loaded from "Gear/" directly, so it is the plain model without enchantment.
        hand.particleObject = Resources.Load<Template>("Gear/" + tool);
    });
}
