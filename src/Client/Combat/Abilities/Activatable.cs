namespace Selvane;

/// <summary>An item or an ability, which can lie in an action slot and be used from there.</summary>
public abstract class Activatable
{
    public string name = "";
    public string tooltip = "";
    // In seconds of game time.
    public float cooldownDuration, cooldownStart;

    /// <summary>Uses it. True when the use was accepted.</summary>
    public abstract bool Activate();

    /// <summary>The cooldown that blocks it for as long as its end lies ahead; null for none.</summary>
    public virtual Cooldown? GetLongestActiveCooldown() => null;
}
