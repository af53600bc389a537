/*
 * Lets a player show a gesture by name. Each template hands its root and a trigger to Emote, which
 * adds a single CoordAnimation that sets this trigger; no sound, target or duration is given here.
 * PlacePiece uses Emote too, for its pointing builder.
 */
using Selvane;

namespace Qel;

// What players show each other. Each sets the trigger of its name; see PersonMoves.
static partial class CoordinatedEffects
{
    [Template(Folder + "PlayBowAnimation")]
    static void Bow(SceneObject root) => Emote(root, "Bow");

    [Template(Folder + "PlayDanceAnimation")]
    static void Dance(SceneObject root) => Emote(root, "Dance");

    [Template(Folder + "PlayProvokeAnimation")]
    static void Provoke(SceneObject root) => Emote(root, "Provoke");

    [Template(Folder + "PlayChargeAnimation")]
    static void Charge(SceneObject root) => Emote(root, "Charge");

    [Template(Folder + "PlayWaveAnimation")]
    static void Wave(SceneObject root) => Emote(root, "Wave");

    [Template(Folder + "PlayPointAnimation")]
    static void Point(SceneObject root) => Emote(root, "Point");

    [Template(Folder + "PlayTalkAnimation")]
    static void Talk(SceneObject root) => Emote(root, "Talk");

    [Template(Folder + "PlayPushupAnimation")]
    static void Pushups(SceneObject root) => Emote(root, "Pushups");

    /// <summary>
    /// The trigger is "Rest" although the template's name says Sit; the server's name and the
    /// animator's are independent, and only the trigger must match the animator.
    /// </summary>
    [Template(Folder + "PlaySitAnimation")]
    static void Rest(SceneObject root) => Emote(root, "Rest");

    static void Emote(SceneObject root, string trigger) =>
        root.Add<CoordAnimation>(emote =>
        {
            emote.animationType = GestureParameter.Trigger;
            emote.animationName = trigger;
        });
}
