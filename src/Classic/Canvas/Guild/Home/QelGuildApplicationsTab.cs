/*
 * Lists the applications to the guild for members with the invite right, and sends the decision on
 * each. Opening the page asks for the list, and the events in News fill it again when something
 * changes.
 */
namespace Selvane;

/// <summary>The applications to the ashram, for those who may accept them.</summary>
public sealed class QelGuildApplicationsTab : GuildPage
{
    public SceneObject appContent = null!;
    public CanvasGuildApplicationRow appRowTemplate = null!;
    public CanvasLabel appEmptyLabel = null!;

    readonly List<CanvasGuildApplicationRow> rows = [];

    /// <summary>The application decided last. A second press on it would be told that somebody has done so already.</summary>
    readonly InFlight<int> decided = new(seconds: 2);

    protected override string[] News => ["GUILD_APPS_UPDATE", EVENTS.GUILD_UPDATE];

    protected override void Ask() => Guild.RequestApplications();

    public override void Fill()
    {
        var reviews = May(SelvaneGuildRankPermission.invite);
        var shown = reviews ? Guild.Applications : [];
        rows.Fit(appContent, appRowTemplate, shown.Count);
        foreach (var (row, application) in rows.Zip(shown)) row.Show(application);
        appEmptyLabel.Object.Active = shown.Count == 0;
        appEmptyLabel.Text = reviews ? "No pending applications." : "Only officers with invite permission can review applications.";
    }

    public void Decide(QelGuildApplication application, bool accepts)
    {
        // Holds back only the same application: after 7 is decided, a second press for 7 is
        // dropped while the wait lasts, but 8 goes through.
        if (decided.IsBusy && decided.About == application.id) return;
        // Frees the slot first, so that a decision about another application can begin while the
        // last is still in flight.
        decided.Land();
        decided.Begin(application.id);
        if (accepts) Guild.Accept(application.id);
        else Guild.Decline(application.id);
        // Said at once, without waiting for an answer. An error that the window takes for its own
        // replaces it.
        Home.Status(accepts ? $"{application.name} accepted into the guild." : $"{application.name}'s application declined.");
    }
}
