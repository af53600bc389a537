namespace Selvane;

/// <summary>A stat, and how its values are shown: servers send them as whole numbers.</summary>
public sealed class StatProfileData
{
    public int id = -1;
    public string name = "";
    /// <summary>Decimals shown.</summary>
    public int precision;
    /// <summary>From the stored value to the shown one.</summary>
    public float division = 1;
    public long date;
}
