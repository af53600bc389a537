/*
 * Answers the plain GET addresses of the web site with short fixed pages, none of which changes
 * any state. All but the missing icon are built by Page, which also draws the sign-in pages and
 * takes their form as markup. The front page shows the gate's message in place of its greeting
 * whenever there is one.
 */
using System.Net;

namespace Realm;

// The pages that the login screen links to, so that no link leads nowhere.
public sealed partial class Welcome
{
    [Route("GET", "/")]
    SiteAnswer Home() => Page("The practice realm", Gate.Message.Length > 0 ? Gate.Message : "The lamps are lit, and the road is open.");

    /// <summary>Browsers ask for it with every page.</summary>
    [Route("GET", "/favicon.ico")]
    SiteAnswer Emblem() => SiteAnswer.Failure(HttpStatusCode.NotFound);

    /// <summary>For an address that was mistyped.</summary>
    internal static SiteAnswer NoSuchPage =>
        Page("No such page", "Nothing is at this address. Look whether it is written as you were told.") with { Status = HttpStatusCode.NotFound };

    [Route("GET", "/my-account/")]
    SiteAnswer MyAccount() => Page("Your account", "On the practice realm, accounts are opened in the game: press CREATE AN ACCOUNT.");

    [Route("GET", "/my-account/lost-password/")]
    SiteAnswer LostPassword() => Page("A lost password", "The practice realm sends no mail. Open a new account in the game.");

    /// <summary>
    /// The folder comes from the options and may hold characters that mean something in HTML; Page
    /// encodes it with the rest of the text.
    /// </summary>
    [Route("GET", "/delete-account/")]
    SiteAnswer DeleteAccount() =>
        Page("Deleting an account", $"All accounts of the practice realm lie in {World.Options.DataFolder} on this machine, and go with that folder.");

    [Route("GET", "/terms-of-service/")]
    SiteAnswer Terms() => Page("Terms", "The practice realm is yours to play in. It never takes or asks for payment.");

    [Route("GET", "/privacy-policy/")]
    SiteAnswer Privacy() => Page("Privacy", "The practice realm runs on this machine, and nothing you tell it leaves this machine.");

    /// <summary>
    /// Only the text is encoded. Title and markup go in as they stand, so callers must encode
    /// whatever in them is not their own. The two dollar signs make doubled braces the placeholders
    /// and leave the single braces of the styles alone.
    /// </summary>
    static SiteAnswer Page(string title, string text, string markup = "") => SiteAnswer.Page($$"""
        <!doctype html>
        <title>{{title}} · Vellumar</title>
        <style>
          body { max-width: 30em; margin: 18vh auto; padding: 0 1em; background: #171310; color: #D8CDB8; font: 18px/1.5 sans-serif; }
          h1 { color: #EECE78; font: 2em Palatino, Georgia, serif; }
          input, button { box-sizing: border-box; width: 100%; margin: 0.3em 0; padding: 0.7em; border: 1px solid #82704C; font: inherit; }
          input { background: #0E0B09; color: #F2EDE2; }
          button { background: #E6BE6C; color: #2A1C10; font-weight: bold; }
        </style>
        <h1>{{title}}</h1>
        <p>{{WebUtility.HtmlEncode(text)}}</p>
        {{markup}}
        """);
}
