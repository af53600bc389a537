/*
 * Offers three target rings that differ only in colour: each template passes its own to Ring,
 * which gives them all the same spin of 20.
 */
namespace Qel;

/// <summary>The rings under the player's target.</summary>
static class TargetRings
{
    [Template("Targets/Friend")]
    static void Friend(SceneObject root) => Ring(root, "#8FE3B0");

    [Template("Targets/Neutral")]
    static void Neutral(SceneObject root) => Ring(root, "#FFD27A");

    [Template("Targets/Foe")]
    static void Foe(SceneObject root) => Ring(root, "#FF5A44");

    static void Ring(SceneObject root, string colour) => root.Add<GroundMark>(ring => (ring.Colour, ring.Spin) = (Colour.Parse(colour), 20));
}
