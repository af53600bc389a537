namespace Selvane;

/// <summary>
/// Everything that a player can set, and what the client remembers for them. The stored file has the members of these records in their
/// order.
/// </summary>
public sealed class SelvaneAllSettings
{
    public SelvaneVideoSettings videoSettings = new();
    public SelvaneAudioSettings audioSettings = new();
    public SelvaneGeneralSettings generalSettings = new();
    /// <summary>Where movable windows were left, by their names.</summary>
    public Dictionary<string, SelvaneWindowsSettings> windowsSettings = [];
    /// <summary>The quests that each character follows, by its object id.</summary>
    public Dictionary<long, List<long>> questListSelected = [];
    public SelvaneKeySettings keySettings = new();
    public string keySettingsOverride = "";
    public VyCred credential = new();
}
