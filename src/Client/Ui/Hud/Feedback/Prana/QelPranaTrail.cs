using Selvane;

namespace Qel;

/// <summary>The prana of a kill: an orb of light that flies from the corpse to the player's chest.</summary>
public static class QelPranaTrail
{
    /// <summary>In metres above the ground.</summary>
    const float LiftFrom = 1.2f;
    const int MaxLive = 8;

    static readonly List<PranaOrb> pool = [];
    static SceneObject? poolRoot;
    static PranaLook? look;
    static bool loaded;

    public static bool Enabled = true;

    static SceneObject? PlayerTransform => QelSafeClient.Player?.SceneObject.Live();

    public static void FromCorpse(long mobOid)
    {
        if (Enabled && ClientAPI.GetObjectNode(mobOid) is { ObjectType: not ObjectNodeType.User } mob && mob.SceneObject.Live() is { } corpse)
            Spawn(corpse.Position);
    }

    /// <summary>Flies one from a point in front of the player.</summary>
    public static void Preview(float metres)
    {
        if (PlayerTransform is { } player) Spawn(player.Position + player.Forward * Math.Clamp(metres, 1, 40));
    }

    static void Spawn(Vector3 ground)
    {
        if (PlayerTransform is not { } player) return;
        if (!loaded) (loaded, look) = (true, PranaLook.Load());
        if (look is null) return;
        pool.RemoveAll(static orb => orb.Destroyed);
        var orb = pool.Find(static orb => !orb.Busy) ?? (pool.Count < MaxLive ? Create(look) : null);
        orb?.Launch(ground + Vector3.Up * LiftFrom, player);
    }

    static PranaOrb Create(PranaLook look)
    {
        poolRoot = poolRoot.Live() ?? new("Qel Prana Trails");
        pool.Add(PranaOrb.Create(poolRoot, look));
        return pool[^1];
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        pool.Clear();
        poolRoot = null;
        look = null;
        loaded = false;
    }
}
