namespace Selvane;

// For the places of an ability at which a server must name an effect although nothing is to be seen.

/// <summary>Stays until the server cancels or replaces it.</summary>
public sealed class CoordEmptySlotNoOp : CoordinatedEffect
{
    public override void Execute(Dictionary<string, EncodedValue> props) { }
    public override void CancelCoordEffect() { }
}

/// <summary>An effect that shows nothing and goes at once.</summary>
public sealed class CoordEmptySlotSelfDestruct : CoordinatedEffect
{
    public override void Execute(Dictionary<string, EncodedValue> props) => Object.Destroy();
    public override void CancelCoordEffect() => Object.Destroy();
}

/// <summary>An effect that only waits out its time: where a character stands decides whether its weapons are drawn.</summary>
public sealed class CoordGetWeapon : CoordinatedEffect
{
    public override void Execute(Dictionary<string, EncodedValue> props)
    {
        if (destroyWhenFinished && duration > 0) Object.DestroyAfter(duration);
    }

    public override void CancelCoordEffect() => Object.Destroy();
}
