using Qel;

namespace Tests;

// The dailies, the ledger of titles and the ladder of top-ups.
public sealed partial class Visit
{
    /// <summary>Noon of a Wednesday in the middle of a month, so that no day turns unless a test says so.</summary>
    public static Arrival OnAWednesday => new()
    {
        Prepare = static world =>
        {
            world.Clock.Calendar = new(2031, 5, 14, 12, 0, 0, DateTimeKind.Utc);
            world.Inhabit<Realm.Titles>();
        },
    };

    public Task<Counter> OpenDailies() => ThroughTheMenu<QelDailiesWindow>("mnu_daily");
    public Task<Counter> OpenLedger() => ThroughTheMenu<QelLedgerWindow>("mnu_titles");
    public Task<Counter> OpenLadder() => ThroughTheMenu<QelCumulativeWindow>("mnu_cumulative");

    /// <summary>Waits for the card of a title, and gives the line below its name.</summary>
    public async Task<string> NameCard(string title, string beginning = "")
    {
        await Game.Until(() => Notice("ov_nb_name") is { } name && (name == $"« {title} »" || name == $"« {QelLocalize.T(title)} »")
            && Notice("ov_nb_grant")?.StartsWith(beginning, StringComparison.Ordinal) is true);
        return Notice("ov_nb_grant")!;
    }

    async Task<Counter> ThroughTheMenu<T>(string cell) where T : GameWindow<T>
    {
        await OpenMenu();
        await ClickInMenu(cell);
        await Answered();
        return await Opened<T>();
    }
}
