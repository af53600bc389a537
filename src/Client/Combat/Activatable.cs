namespace Selvane;

/// <summary>What can lie in an action slot and be used from there: an item or an ability.</summary>
public abstract class Activatable
{
    public string name = "";
    public string tooltip = "";
    // In seconds of game time.
    public float cooldownDuration, cooldownStart;
}
