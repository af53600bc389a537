namespace Selvane;

/// <summary>The game's pages on the web: for players who play in English, and for all others.</summary>
public sealed class WebLinks
{
    public string createURL_EN = "", forgotURL_EN = "", webURL_EN = "", shopURL_EN = "";
    public string createURL_PL = "", forgotURL_PL = "", webURL_PL = "", shopURL_PL = "";
}
