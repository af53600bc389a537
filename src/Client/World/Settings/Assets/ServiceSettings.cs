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
    /// <summary>Seconds in which the weather goes over to what the server says, for the sky and for the ground.</summary>
    public float timeUpdateParam = 3, timeUpdateTerrainParam = 4;
}
