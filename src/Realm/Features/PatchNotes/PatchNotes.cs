/*
 * Answers a web request with the releases in the feature's data as JSON, turning each release's
 * texts into one flat list of entries marked with their kind, in the order of Kinds.
 */
namespace Realm;

/// <summary>The web site's notes on the game's releases.</summary>
[Feature]
public sealed class PatchNotes(World world) : Feature(world)
{
    static readonly string[] Kinds = ["added", "changed", "fixed"];

    [Route("GET", "/wp-json/qel/v1/patch-notes")]
    SiteAnswer Publish(SiteRequest request) => SiteAnswer.Json(new
    {
        releases = Data.Parts("releases").Select(static release => new
        {
            version = release.Text("version"), date = release.Text("date"), lede = release.Text("lede"),
            entries = Kinds.SelectMany(kind => release.Texts(kind).Select(text => new { kind, text })),
        }),
    });
}
