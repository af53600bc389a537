using Qel;

namespace Selvane;

/// <summary>Health, mana and their like: a property, and another with "-max" for the most that it holds.</summary>
static class Pools
{
    /// <summary>One that somebody does not have is never low.</summary>
    public static bool IsBelow(SelvaneObjectNode node, string pool, float share) =>
        node.PropertyExists(pool) && QelSafeClient.Stat(node, $"{pool}-max") is var most and > 0
        && (float)QelSafeClient.Stat(node, pool) / most < share;
}
