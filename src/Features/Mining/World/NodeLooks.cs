/*
 * Gives scene objects their colours and effects. Paint exchanges the materials of the meshes,
 * while Glow, Mixture, Crystal and Gild set overrides on each mesh. They reach all meshes below
 * the object at the time of the call, so anything that should keep its own look has to be added
 * afterwards.
 */
namespace Qel;

/// <summary>Colours the copy of a library's template. All values lie over the shared materials, so that none is copied or changed.</summary>
static class NodeLooks
{
    static readonly ShaderProperty
        LiftId = "_Lift", ColorId = "_Color", TintNoiseId = "_MineralTintNoise", GlowTintId = "_GlowTint", GlowId = "_GlowStrength",
        DeepId = "_Deep", MidId = "_Mid", EdgeId = "_Edge", GlowColId = "_Glow";

    extension(SceneObject thing)
    {
        // Inactive ones count too, so parts that are switched on later already have the right
        // look.
        List<MeshRenderer> Meshes => thing.GetAllInChildren<MeshRenderer>(inactive: true);

        public void Paint(Material? material)
        {
            if (material is null) return;
            // Fills each slot with the one material and keeps the number of slots.
            foreach (var mesh in thing.Meshes) mesh.Materials = [.. mesh.Materials.Select(_ => material)];
        }

        public void Glow(float times)
        {
            // Multiplies the material's own strength, not the override, so a second call does not
            // add up: 0.5 times 2.2 gives 1.1 both times.
            foreach (var mesh in thing.Meshes)
                if (mesh.Material is { } own && own.Has(GlowId)) mesh.Overrides.Set(GlowId, own.Float(GlowId) * times);
        }

        /// <summary>Lets another ore's streaks run through it.</summary>
        public void Mixture(Material? other)
        {
            if (other is null || !other.Has(TintNoiseId)) return;
            foreach (var mesh in thing.Meshes)
            {
                mesh.Overrides.Set(TintNoiseId, other.Colour(TintNoiseId));
                if (other.Has(GlowTintId)) mesh.Overrides.Set(GlowTintId, other.Colour(GlowTintId));
            }
        }

        public void Crystal(Colour colour)
        {
            foreach (var mesh in thing.Meshes)
            {
                mesh.Overrides.Set(DeepId, (colour * 0.2f).WithAlpha(1));
                mesh.Overrides.Set(MidId, colour);
                // Goes 65 percent of the way to white: a channel of 0.2 becomes 0.72.
                mesh.Overrides.Set(EdgeId, Colour.Lerp(colour, Colour.White, 0.65f));
                mesh.Overrides.Set(GlowColId, colour);
            }
        }

        public void Gild(float lift, Colour tint)
        {
            foreach (var mesh in thing.Meshes)
            {
                mesh.Overrides.Set(LiftId, lift);
                mesh.Overrides.Set(ColorId, tint);
            }
        }

        public SceneObject? AddFx(Template? effect, float scale = 1)
        {
            var made = effect?.Make(thing);
            made?.LocalScale = Vector3.One * scale;
            return made;
        }
    }
}
