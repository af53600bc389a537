namespace Selvane;

public sealed class PlayerShopSettings
{
    public string closeShopConfirmMessage = "Are you sure you want to close the store";
}

public sealed class AssetBundlesSettings
{
    public List<string> listBundlesNames = [];
}

public sealed class WeatherManagerSettings
{
    /// <summary>Physics steps in which the weather goes over to what the server says, and how many more the ground takes.</summary>
    public float timeUpdateParam = 3, timeUpdateTerrainParam = 4;
}
