namespace Selvane;

/// <summary>Pages on the web: for players who play in English, and for all others. One that is empty is the site's own.</summary>
public sealed class WebLinks
{
    public string createURL_EN = "", forgotURL_EN = "", webURL_EN = "", shopURL_EN = "";
    public string createURL_PL = "", forgotURL_PL = "", webURL_PL = "", shopURL_PL = "";

    /// <summary>The same for everybody: its page on a social network, its players' chat, and where help is given. Empty for none.</summary>
    public string socialURL = "", chatURL = "", supportURL = "";
}
