/*
 * Shows and sounds a change in a usable thing. Change adds a ThingState, which passes the new
 * state to the thing itself, and then calls AtThing for the sound and an optional particle. Things
 * that are gathered use AtThing alone, so no state is sent to them from here.
 */
using Selvane;

namespace Qel;

// What usable things do when the server says that they have changed. Each is named for the state that it brings about.
static partial class CoordinatedEffects
{
    [Template(Folder + "ShrineDark")] static void ShrineDark(SceneObject root) => Change(root, "ShrineDark", "move");
    [Template(Folder + "ShrineLit")] static void ShrineLit(SceneObject root) => Change(root, "ShrineLit", "heal", "Blessing");
    [Template(Folder + "LeverUp")] static void LeverUp(SceneObject root) => Change(root, "LeverUp", "door");
    [Template(Folder + "LeverDown")] static void LeverDown(SceneObject root) => Change(root, "LeverDown", "door");

    // What can be gathered is used up, and has grown again.
    [Template(Folder + "VeinSpent")] static void VeinSpent(SceneObject root) => AtThing(root, "veinHit3", "Dust");
    [Template(Folder + "PlantSpent")] static void PlantSpent(SceneObject root) => AtThing(root, "pluck2", "Dust");
    [Template(Folder + "GrownAgain")] static void GrownAgain(SceneObject root) => AtThing(root, "move", "Sparks");

    static void Change(SceneObject root, string state, string sound, string? art = null)
    {
        root.Add<ThingState>(change => change.State = state);
        AtThing(root, sound, art);
    }

    /// <summary>
    /// The animation effect is used without an animation name: it serves to play sound and particle
    /// at a scene object instead of a character.
    /// </summary>
    static void AtThing(SceneObject root, string sound, string? art) => root.Add<CoordAnimation>(effect =>
    {
        effect.objectType = GestureSubject.SceneObject;
        effect.duration = 2;
        if (art is not null) effect.particle = Art(art);
        ForEveryGender(effect, sound);
    });

    sealed class ThingState : CharacterEffect
    {
        public string State = "";

        /// <summary>
        /// The order says which thing is meant. Without "interObjId" the lookup is made with -1,
        /// and if no thing is found, nothing is broadcast and no error is raised. The receiver is
        /// StatePart.TakeState, called by name.
        /// </summary>
        protected override void Begin() =>
            InteractiveObjectsManager.Instance?.getInteractiveObject(Order.Int("interObjId", -1))
                .Live()?.Object.Broadcast(nameof(StatePart.TakeState), State);
    }
}
