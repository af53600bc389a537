namespace Diya.Art;

/// <summary>How finely a body is modelled.</summary>
public enum Detail
{
    /// <summary>For people near by.</summary>
    Near,
    /// <summary>For one of many.</summary>
    Crowd,
    /// <summary>Beyond 20 metres.</summary>
    Far,
    /// <summary>On a stage, where a body fills a window: as near by, with smaller triangles.</summary>
    Close,
}
