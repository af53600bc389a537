namespace Realm;

/// <summary>The web site's answer to every build that asks whether it may play.</summary>
/// <param name="Kind">"none", "maintenance", "update_required" or "update_available".</param>
/// <param name="Latest">The newest version's label.</param>
public sealed record VersionGate(string Kind = "none", string Message = "", string Latest = "");

public sealed partial class Welcome
{
    const int MostLogins = 100;

    readonly Queue<string> logins = [];

    public VersionGate Gate { get; set; } = new();

    /// <summary>The names with which somebody has tried to log in of late.</summary>
    public IReadOnlyList<string> Logins => World.Do(_ => logins.ToList());

    [Route("POST", "/wp-json/selvane/v1/check-version")]
    SiteAnswer CheckVersion(SiteRequest request)
    {
        NeedToken(request);
        if (!int.TryParse(request["build"], out var build)) throw new Refusal("The build is no number.");
        var (isRequired, isAvailable) = (Gate.Kind == "update_required", Gate.Kind == "update_available");
        return SiteAnswer.Json(new
        {
            success = true,
            gate = Gate.Kind,
            message = Gate.Message,
            is_maintenance = Gate.Kind == "maintenance",
            should_disable = isRequired,
            update_required = isRequired,
            update_available = isAvailable,
            client_build = build,
            min_build = isRequired ? build + 1 : 0,
            latest_build = isRequired || isAvailable ? build + 1 : build,
            latest_label = Gate.Latest,
            store_url = "",
        });
    }

    [Route("POST", "/wp-json/selvane/v1/log-player")]
    SiteAnswer LogPlayer(SiteRequest request)
    {
        NeedToken(request);
        logins.Enqueue(request["username"]);
        if (logins.Count > MostLogins) logins.Dequeue();
        return SiteAnswer.Json(new { success = true });
    }
}
