using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace Qel;

/// <summary>The game's web site as the login speaks with it: forms are posted with a token, and records come back.</summary>
public sealed record GameSite(string Address, string Token)
{
    /// <summary>Stands for an address that nobody has set.</summary>
    public const string Placeholder = "https://www.vellumar.example";

    /// <summary>The site's pages for people. Set once, from where the servers are.</summary>
    public static string Home { get; set => field = value.TrimEnd('/'); } = Placeholder;

    /// <summary>It is the practice realm's, and make-believe.</summary>
    public static bool IsOnThisMachine => Uri.TryCreate(Home, UriKind.Absolute, out var site) && site.IsLoopback;

    /// <summary>The game's token for its own site. Set with <see cref="Home"/>.</summary>
    public static string HomeToken { get; set; } = "";

    /// <summary>The site that a checker names, or the game's own where it names none that can be used.</summary>
    public static GameSite Of(SelvaneVersionChecker? checker)
    {
        var isUsable = checker is { siteUrl: not Placeholder } && checker.siteUrl.StartsWith("http", StringComparison.Ordinal);
        return new(isUsable ? checker!.siteUrl : Home, checker?.secretToken ?? "");
    }

    /// <summary>Nothing is sent without encryption, unless it stays on this machine, and no redirect is followed.</summary>
    public Task<WebAnswer> Post(string path, int seconds, params (string Name, string Value)[] form) =>
        Web.Send(new(Address.TrimEnd('/') + path) { Form = form, Headers = [("X-Selvane-Token", Token)], Seconds = seconds });

    public static bool TryRead<T>(WebAnswer answer, [NotNullWhen(true)] out T? reply, out string fault) where T : class =>
        TryRead(answer.Text, out reply, out fault);

    public static bool TryRead<T>(string text, [NotNullWhen(true)] out T? reply, out string fault) where T : class
    {
        try
        {
            reply = Json.Read<T>(text);
            fault = "";
            return true;
        }
        // A member that stands twice is refused as an argument.
        catch (Exception exception) when (exception is JsonException or ArgumentException or InvalidOperationException)
        {
            reply = null;
            fault = exception.Message;
            return false;
        }
    }

    /// <summary>Without the token.</summary>
    public override string ToString() => Address;
}
