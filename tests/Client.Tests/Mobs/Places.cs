/*
 * Helpers for the movement tests: AssertNear accepts a distance up to and including its limit, and
 * Block negates its slope because a negative turn about X raises the +Z end.
 */
namespace Tests.Mobs;

static class Places
{
    public static void AssertNear(Vector3 expected, Vector3 actual, float within = 0.1f) =>
        Assert.True(Vector3.Distance(expected, actual) <= within, $"{actual} is not within {within} m of {expected}.");

    /// <summary>Something solid; a slope rises towards +Z.</summary>
    public static BoxCollider Block(Vector3 middle, Vector3 size, float slope = 0) =>
        new SceneObject("Block") { Position = middle, Angles = new(-slope, 0, 0) }.Add<BoxCollider>(box => box.Size = size);
}
