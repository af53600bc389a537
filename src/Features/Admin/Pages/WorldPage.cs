/*
 * Shows the world's time and weather as the client's weather manager holds them, and sends the
 * chat commands that change them. Show asks the server for its profiles and fills the time fields
 * at once. The answer does not come back to this page: PaintReadouts, called on the console's
 * tick, notices it by the number of profiles and repaints the drop-down. weatherIds runs parallel
 * to the choices of the drop-down, so both have to be replaced together.
 */
using Selvane;
using static System.FormattableString;

namespace Qel;

/// <summary>Reads and sets the world's time and its weather.</summary>
sealed class WorldPage : AdminPage
{
    /// <summary>From the year to the minute.</summary>
    readonly TextField[] timeFields;
    readonly DropDown wProfile;
    /// <summary>The profile behind each choice.</summary>
    List<int> weatherIds = [];

    public WorldPage(QelAdminWindow console, Wiring wiring) : base(console, "adm_page_world")
    {
        // The order matters: GetWorldTime pairs these fields with its numbers by position, and
        // SetWorldTime sends them in the same order.
        string[] names = ["adm_t_year", "adm_t_month", "adm_t_day", "adm_t_hour", "adm_t_min"];
        timeFields = [.. names.Select(Need<TextField>)];
        wProfile = Need<DropDown>("adm_w_profile");
        OnEnterOrClick(wiring, timeFields[^1], "adm_t_set", SetWorldTime);
        wiring.Click(Need<Button>("adm_t_get"), GetWorldTime);
        wiring.Click(Need<Button>("adm_w_refresh"), RequestWeatherProfiles);
        wiring.Click(Need<Button>("adm_w_set"), SetWeatherProfile);
    }

    static SelvaneWeatherManager? Weather => SelvaneWeatherManager.Instance.Live();

    public override void Show()
    {
        RequestWeatherProfiles();
        GetWorldTime();
    }

    /// <summary>The server's answer fills the weather manager, where the page finds it.</summary>
    public override void PaintReadouts()
    {
        // Comparing the counts keeps the drop-down from being rebuilt on every tick. A missing
        // manager counts as zero profiles.
        if (weatherIds.Count != (Weather?.Profiles.Count ?? 0)) PaintWeatherProfiles();
    }

    void GetWorldTime()
    {
        if (Weather is not { } now)
        {
            Console.Foot("No weather manager in this scene.");
            return;
        }
        foreach (var (field, number) in timeFields.Zip([now.Year, now.Month, now.Day, now.Hour, now.Minute])) Fill(field, number);
    }

    void SetWorldTime()
    {
        // Fields that read 2026, 9, 26, 16 and 0 are sent as "/setWorldTime 2026 9 26 16 0".
        var numbers = timeFields.Select(static field => Invariant($"{ParseInt(field, 0)}"));
        Console.Command($"/setWorldTime {string.Join(' ', numbers)}");
    }

    void RequestWeatherProfiles()
    {
        if (Console.SendVerb("weather.GET_WEATHER_PROFILE")) Console.Foot("asked the server for its weather profiles");
        PaintWeatherProfiles();
    }

    void PaintWeatherProfiles()
    {
        List<WeatherProfile> profiles = [.. Weather?.Profiles.Values.AsEnumerable() ?? []];
        var choices = profiles.ConvertAll(static profile => Invariant($"{profile.name}  #{profile.id}"));
        // The placeholder is a choice without an id. weatherIds stays empty then, and
        // SetWeatherProfile refuses on that.
        if (choices.Count == 0) choices.Add(Weather is null ? "no weather manager in this scene" : "no profiles yet - REFRESH asks the server");
        // Looked up by its text before the choices are replaced, so the selection survives a new
        // order. A choice that is gone gives -1, which becomes the first entry below.
        var chosen = choices.IndexOf(wProfile.Choice ?? "");
        weatherIds = profiles.ConvertAll(static profile => profile.id);
        wProfile.Choices = choices;
        wProfile.SetSilently(Math.Max(0, chosen));
        wProfile.Enabled = profiles.Count > 0;
        Need<Label>("adm_w_note").Text = profiles.Count > 0 ? Invariant($"{profiles.Count} profile(s) from SelvaneWeatherManager") : "";
    }

    void SetWeatherProfile()
    {
        if (weatherIds.Count == 0) Console.Foot("No weather profile to send.");
        else if (wProfile.Value < 0) Console.Foot("Pick a profile.");
        else Console.Command(Invariant($"/setWeatherProfile {weatherIds[wProfile.Value]}"));
    }
}
