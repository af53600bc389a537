namespace Selvane;

public sealed partial class SelvaneSettings
{
    // The game's web pages: for players who play in English, and for all others.
    public string createURL_EN = "", forgotURL_EN = "", webURL_EN = "", shopURL_EN = "";
    public string createURL_PL = "", forgotURL_PL = "", webURL_PL = "", shopURL_PL = "";

    public void ClickCreateUrl() => Open(createURL_EN, createURL_PL);
    public void ClickForgotUrl() => Open(forgotURL_EN, forgotURL_PL);
    public void ClickWebPageUrl() => Open(webURL_EN, webURL_PL);
    public void ClickShopWebPageUrl() => Open(shopURL_EN, shopURL_PL);

    static void Open(string english, string other) => Browser.Open(Translations.Current == Translations.English ? english : other);
}
