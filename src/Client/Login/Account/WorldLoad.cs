namespace Selvane;

/// <summary>How busy a world is, as the framework's lists say it.</summary>
public static class WorldLoad
{
    /// <summary>A term to translate; a load of 1 is full.</summary>
    public static string Word(float load) => load switch
    {
        >= 1 => "Full",
        > 0.8f => "High",
        > 0.49f => "Medium",
        _ => "Low",
    };
}
