namespace Selvane;

/// <summary>What can lie in an action slot and be used from there: an item or an ability.</summary>
public abstract class Activatable
{
    public string name = "";
    public string tooltip = "";
    // In seconds of game time.
    public float cooldownDuration, cooldownStart;

    /// <summary>Uses it. True when the use was accepted.</summary>
    public abstract bool Activate();

    /// <summary>Sketches a small card whose lower left corner is at the given point.</summary>
    public abstract void DrawTooltip(float x, float y);

    /// <summary>The cooldown that blocks it for as long as its end lies ahead; null for none.</summary>
    public virtual Cooldown? GetLongestActiveCooldown() => null;
}
