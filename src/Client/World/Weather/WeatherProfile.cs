namespace Selvane;

/// <summary>A kind of weather that game masters can choose.</summary>
public sealed record WeatherProfile(int id = -1, string name = "");
