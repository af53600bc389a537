namespace Selvane;

/// <summary>An effect: its definition, or one that lasts on somebody now.</summary>
public sealed partial class SelvaneEffect
{
    public int id;
    public string name = "";
    public string tooltip = "";
    public bool isBuff;
    /// <summary>Whether players see it.</summary>
    public bool show;
    public int stackLimit = 1;
    public bool stackTime;
    public bool allowMultiple;

    public int stackSize = 1;
    /// <summary>In seconds of game time; -1 for none.</summary>
    public float expiration = -1;

    public Picture? Icon => SelvanePrefabManager.Instance?.GetEffectIconByID(id) ?? SelvaneSettings.Instance?.defaultItemIcon;
}
