namespace Realm;

// The web site's list of what runs and what is coming.
public sealed partial class Events
{
    [Route("GET", "/wp-json/qel/v1/events")]
    SiteAnswer Publish(SiteRequest request) => SiteAnswer.Json(new
    {
        events = (IsInhabited ? Data.Parts("programme") : []).Select(one => new
        {
            id = $"{one.Id}", name = one.Name, tagline = one.Text("tagline"), server = one.Text("server"),
            starts = Midnight(one.Int("from")), ends = Midnight(one.Int("until")),
        }),
    });

    DateTime Midnight(int daysFromToday) => Clock.Today.AddDays(daysFromToday).ToDateTime(TimeOnly.MinValue, DateTimeKind.Utc);
}
