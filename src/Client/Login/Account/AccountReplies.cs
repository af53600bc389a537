/*
 * Turns the reply codes of a login or a registration into sentences for the player. The two
 * methods keep separate tables, because a code can mean different things in each: NoAccessFailure
 * speaks of the account at login, but of disabled account creation at registration.
 */
namespace Selvane;

/// <summary>The client's codes for how a login or a registration went, in the framework's words and the player's language.</summary>
public static class AccountReplies
{
    /// <summary>
    /// Being constant, it can serve as a pattern in the switch below.
    /// </summary>
    public const string Success = "Success";
    /// <summary>Spelt as the client sends it.</summary>
    public const string Maintenance = "ServerMaintanance";

    /// <summary>
    /// The whole result goes through Say, so a code without a sentence is looked up as a term too.
    /// </summary>
    public static string OfLogin(string code) => Translations.Say(code switch
    {
        "LoginFailure" => "Invalid username or password",
        "NoAccessFailure" => "Your account does not have access to log in",
        "BannedFailure" => "Your account has been banned",
        "SubscriptionExpiredFailure" => "Your account does not have an active subscription",
        Maintenance => "The server is in maintenance mode, please try again later",
        _ => code,
    });

    /// <summary>
    /// Each sentence is translated in its own arm, so an unlisted code comes back exactly as it was
    /// given.
    /// </summary>
    public static string OfRegistration(string code) => code switch
    {
        Success => Translations.Say("Account created. You can now log in"),
        "UsernameUsed" => Translations.Say("An account with that username already exists"),
        "EmailUsed" => Translations.Say("An account with that email address already exists"),
        "Unknown" => Translations.Say("Unknown error. Please let the Quillmere team know"),
        "MasterTcpConnectFailure" => Translations.Say("Unable to connect to the Authentication Server"),
        "NoAccessFailure" => Translations.Say("Account creation has been disabled on this server"),
        _ => code,
    };
}
