namespace Selvane;

public sealed class IconSettings
{
    public string name = "";
    public Picture? sprite;
}

/// <summary>Pictures by name. One that is not here is asked of the server, and a stand-in is shown until it comes.</summary>
public sealed class SelvaneIconsManager
{
    public List<IconSettings> List = [];
    public Picture? defaultSptite;

    public Picture? GetIcon(string path)
    {
        if (List.Find(icon => icon.name == path) is { } known) return known.sprite;
        NetworkAPI.SendExtensionMessage(0, false, "rep.GET_ICON", new() { ["iconPath"] = path });
        Log.Warning($"Not found  icon with this path: {path}");
        return defaultSptite;
    }
}
