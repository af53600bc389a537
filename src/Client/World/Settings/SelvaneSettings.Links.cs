namespace Selvane;

public sealed partial class SelvaneSettings
{
    static WebLinks Links => Resources.Load<WebLinks>("Settings/WebLinks") ?? new();

    public void ClickCreateUrl() => Open(Links.createURL_EN, Links.createURL_PL);
    public void ClickForgotUrl() => Open(Links.forgotURL_EN, Links.forgotURL_PL);
    public void ClickWebPageUrl() => Open(Links.webURL_EN, Links.webURL_PL);
    public void ClickShopWebPageUrl() => Open(Links.shopURL_EN, Links.shopURL_PL);

    static void Open(string english, string other) => Browser.Open(Translations.Current == Translations.English ? english : other);
}
