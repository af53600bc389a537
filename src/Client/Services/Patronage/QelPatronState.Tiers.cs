/*
 * Works out a character's tier from the property on its node, or from the last value remembered in
 * a dictionary shared by these methods. Each property that is read updates that memory, which is
 * emptied on arrival. For the player, the server's own state fills in.
 */
using System.Globalization;
using Selvane;

namespace Qel;

// Who else is a patron. Asked for every name that is painted, so nothing here allocates.
public static partial class QelPatronState
{
    /// <summary>Patrons keep their plate in the chat when they have gone out of sight.</summary>
    static readonly Dictionary<long, int> seen = [];

    public static int TierOfOid(long oid)
    {
        EnsureAttached();
        if (oid == 0) return None;
        if (oid == QelSafeClient.PlayerOid) return HeldTier;
        // Out of sight, an id that was never remembered gives 0, which is None.
        return ClientAPI.GetObjectNode(oid) is { } node ? TierOf(node) : seen.GetValueOrDefault(oid);
    }

    public static int TierOf(SelvaneObjectNode? node) => node is null ? None : Resolve(node.Oid, node.Properties.GetValueOrDefault(TagProperty));

    public static int TierOf(SelvaneNode? node) => node.Live() is { } live ? Resolve(live.Oid, live.FindProperty(TagProperty)) : None;

    static int Resolve(long oid, EncodedValue property)
    {
        EnsureAttached();
        // A missing property leaves the memory alone, while one that says 0 erases the entry.
        if (!property.IsNull) Remember(oid, ReadTier(property));
        if (oid == 0) return ReadTier(property);
        return seen.TryGetValue(oid, out var tier) ? tier : oid == QelSafeClient.PlayerOid ? HeldTier : None;
    }

    static void Remember(long oid, int tier)
    {
        if (tier > None && oid != 0) seen[oid] = tier;
        else seen.Remove(oid);
    }

    static int ReadTier(EncodedValue value)
    {
        if (value.IsNull) return None;
        // Higher tiers are cut to the highest known: 7 becomes 2, and -1 becomes 0.
        if (value.Is(out long wide)) return Math.Clamp(unchecked((int)wide), None, Vvip);
        return value.Is(out int tier) || int.TryParse(value.ToString(), CultureInfo.InvariantCulture, out tier) ? Math.Clamp(tier, None, Vvip) : None;
    }
}
