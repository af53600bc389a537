/*
 * Gives creatures whose names stand in Looks an additive, tinted copy of their materials. Each
 * frame OnFrame checks whether the client has another world, and listens to that world's
 * ObjectAdded. A listed creature then gets a Dress routine, which waits for its body and calls
 * ApplyTo once. ApplyTo leaves a GhostRestore on each renderer it changes, which puts the old
 * materials and shadow back when disabled. The ghost materials are shared through one dictionary,
 * so changing one changes all its wearers.
 */
using Selvane;

namespace Qel;

/// <summary>Lets the undead shine and be seen through, in the colour of their family.</summary>
public sealed class QelGhostLook : Component
{
    /// <summary>Gives a body its own look back when it is put away.</summary>
    public sealed class GhostRestore : Component
    {
        (Renderer Renderer, Material?[] Materials, bool CastsShadow)? own;

        /// <summary>
        /// Only the first call counts until the next restore: a second one would take the ghost
        /// materials for the body's own.
        /// </summary>
        public void Remember(Renderer renderer) => own ??= (renderer, renderer.Materials, renderer.CastsShadow);

        /// <summary>
        /// Clearing the memory lets a body that is used again be remembered afresh, with whatever
        /// it wears then.
        /// </summary>
        protected override void OnDisabled()
        {
            if (own is var (renderer, materials, castsShadow)) (renderer.Materials, renderer.CastsShadow) = (materials, castsShadow);
            own = null;
        }
    }

    /// <summary>How bright one of a crowd is, and a boss.</summary>
    public const float Wave = 0.85f, Boss = 1.45f;

    const string Tag = "[QEL GhostLook]";

    /// <summary>A body may be on its way for a quarter of a minute.</summary>
    const int MostAttempts = 60;

    /// <summary>
    /// With both blend factors at One the surface is added to what lies behind it, so black adds
    /// nothing.
    /// </summary>
    const int One = 1, SeeThrough = 3000;

    public static readonly Colour Jade = new(0.3f, 1, 0.62f), Violet = new(0.78f, 0.42f, 1), Ice = new(0.55f, 0.82f, 1);

    /// <summary>
    /// Must stay below the three colours: static fields are set in the order of the text, and would
    /// still be empty here. The King's violet becomes (1.131, 0.609, 1.45).
    /// </summary>
    public static readonly Dictionary<string, Colour> Looks = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Possessed Mlecchas"] = Times(Jade, Wave),
        ["Possessed Vurizov"] = Times(Jade, Wave),
        ["Vetala, the Corpse Rider"] = Times(Jade, Boss),
        ["Restless Pisaci"] = Times(Violet, Wave),
        ["Restless Preta"] = Times(Violet, Wave),
        ["The Pishacha King"] = Times(Violet, Boss),
        ["Mourning Shade"] = Times(Ice, Wave),
        ["Drowned pilgrim"] = Times(Ice, Wave),
        ["Churel, the Weeping Bride"] = Times(Ice, Boss),
    };

    /// <summary>
    /// Read when a creature is added; switching it off leaves those already dressed as they are.
    /// </summary>
    public static new bool Enabled = true;

    static readonly Dictionary<(Material Source, Colour Tint), Material> ghosts = [];

    readonly Wait pause = Wait.Seconds(0.25f);
    SelvaneWorldManager? hookedTo;

    public static bool LookFor(string? mobName, out Colour tint)
    {
        // A null name is looked up as an empty one. On a miss the tint is set to white below, not
        // left at its default.
        if (Looks.TryGetValue(mobName?.Trim() ?? "", out tint)) return true;
        tint = Colour.White;
        return false;
    }

    /// <summary>Tells how many renderers were changed.</summary>
    public static int ApplyTo(SceneObject? mob, Colour tint)
    {
        var changed = 0;
        foreach (var renderer in mob.Live()?.GetAllInChildren<Renderer>(inactive: true) ?? [])
        {
            // Particles keep their look, as does a renderer with no material that has both needed
            // properties.
            if (renderer is ParticleEmitter || !renderer.Materials.Any(CanHaunt)) continue;
            // Has to come before the materials are replaced, or there would be nothing of its own
            // to give back.
            renderer.Object.GetOrAdd<GhostRestore>().Remember(renderer);
            // Unsuitable materials stay in their slots, so that each part of the mesh keeps its
            // place in the array.
            renderer.Materials = [.. renderer.Materials.Select(material => CanHaunt(material) ? GhostOf(material!, tint) : material)];
            renderer.CastsShadow = false;
            changed++;
        }
        return changed;
    }

    /// <summary>Shared by all that wear the material in this tint.</summary>
    public static Material GhostOf(Material src, Colour tint)
    {
        if (ghosts.TryGetValue((src, tint), out var known)) return known;
        var ghost = new Material(src) { Name = src.Name + " (ghost)", Queue = SeeThrough };
        ghost.Set("_SrcBlend", One);
        ghost.Set("_DstBlend", One);
        ghost.Set("_ZWrite", 0);
        ghost.Set("_Tint", tint);
        if (ghost.Has("_Cutoff")) ghost.Set("_Cutoff", 0);
        return ghosts[(src, tint)] = ghost;
    }

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot() => Scenes.Kept.Add(nameof(QelGhostLook), static root => root.Add<QelGhostLook>());

    static Colour Times(Colour colour, float factor) => (Vector4)colour * factor;

    static bool CanHaunt(Material? material) => material.Exists() && material!.Has("_Tint") && material.Has("_SrcBlend");

    protected override void OnFrame()
    {
        if (QelSafeClient.World is not { } world || world == hookedTo) return;
        hookedTo = world;
        world.ObjectAdded += OnAdded;
    }

    void OnAdded(object? sender, SelvaneObjectNode node)
    {
        if (Enabled && IsActive && LookFor(node.Name, out var tint)) StartRoutine(Dress(node, tint));
    }

    /// <summary>
    /// Looks every quarter of a second, 60 times, so for about 15 seconds; after that the creature
    /// keeps its usual look.
    /// </summary>
    IEnumerable<Wait?> Dress(SelvaneObjectNode node, Colour tint)
    {
        for (var attempt = 0; attempt < MostAttempts; attempt++)
        {
            if (node.SceneObject?.GetInChildren<VATPlayer>(inactive: true) is null)
            {
                yield return pause;
                continue;
            }
            try
            {
                ApplyTo(node.SceneObject, tint);
            }
            catch (Exception failure)
            {
                // A failure is logged and not tried again, as the routine ends after the first
                // attempt to dress.
                Log.Warning($"{Tag} dress", failure);
            }
            yield break;
        }
    }
}
