namespace Selvane;

/// <summary>A kind of ore vein, herb or other thing to gather from.</summary>
public sealed class RecourceNodeProfileData : IDefinition
{
    public int id { get; set; } = -1;
    public long date { get; set; }
    /// <summary>Its varieties, by id.</summary>
    public Dictionary<int, RecourceNodeProfileSettingData> settingList { get; set; } = [];
}
