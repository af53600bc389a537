/*
 * Opens the account, forgot, site and shop pages in the browser, at the address that the WebLinks
 * resource sets for the language or else at the login's own.
 */
using Qel;

namespace Selvane;

public sealed partial class SelvaneSettings
{
    static WebLinks Links => Resources.Load<WebLinks>("Settings/WebLinks") ?? new();

    public void ClickCreateUrl() => Open(Links.createURL_EN, Links.createURL_PL, QelLoginUI.AccountUrl);
    public void ClickForgotUrl() => Open(Links.forgotURL_EN, Links.forgotURL_PL, QelLoginUI.ForgotUrl);
    public void ClickWebPageUrl() => Open(Links.webURL_EN, Links.webURL_PL, QelLoginUI.SiteUrl);
    public void ClickShopWebPageUrl() => Open(Links.shopURL_EN, Links.shopURL_PL, QelLoginUI.ShopUrl);

    /// <param name="usual">The page that the game's own login opens, for when no other is set.</param>
    static void Open(string english, string other, string usual)
    {
        // Any language but English gets the second address. An empty one leads to the usual page,
        // not to the other language's.
        var chosen = Translations.Current == Translations.English ? english : other;
        Browser.Open(chosen.Length > 0 ? chosen : usual);
    }
}
