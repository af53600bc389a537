/*
 * Requests the arena list when attached and draws the entries that Arena holds at each refresh. A
 * picked row is reported back to Arena, while queueing only reaches Pending.
 */
using Selvane;

namespace Qel;

/// <summary>The arenas that are open.</summary>
public sealed class QelSandsBinder() : QelListBinder<ArenaEntry>("ArenaModes", "am")
{
    public override string WindowId => QelWindowCatalog.Arena;

    protected override string[] Events => ["ARENA_LIST_UPDATE", "ARENA_SCORE_UPDATE", "ARENA_SCORE_SETUP"];

    /// <summary>The list comes only when it is asked for.</summary>
    protected override void OnAttached() => NetworkAPI.SendRequest("arena.getList");

    protected override void Refresh()
    {
        if (View is not { } view || Arena.Instance is not { } arena) return;
        Take(arena.ArenaEntries);
        if (Shown.Count == 0)
        {
            SayWhyEmpty("The sands are closed.", "NOTHING IS RUNNING RIGHT NOW");
            return;
        }
        FillRows();
        view.SetSubtitle($"{Shown.Count} open");
    }

    /// <summary>
    /// An entry without a description shows its teams and required level instead. A length below 1
    /// leaves the right side empty rather than reading 0 min.
    /// </summary>
    protected override QelRowData RowOf(ArenaEntry entry, int index) => new()
    {
        Title = entry.ArenaName,
        Sub = entry.Description is "" ? $"{entry.numTeams} teams · {QelLevel.Text(entry.ReqLeval)}+" : entry.Description,
        Right = entry.ArenaLenght >= 1 ? $"{entry.ArenaLenght} min" : null,
        Chip = "OPEN",
        Tall = true,
    };

    /// <summary>
    /// The row's index is passed on as Arena's own, so the rows must keep the order of
    /// ArenaEntries.
    /// </summary>
    protected override void OnPicked(int index) => Arena.Instance?.ArenaEntrySelected(index);

    protected override void OnAction(string verb)
    {
        if (verb == "arenaqueue") Pending(verb, "a public arena-queue call (CanvasArenaList drives it privately today)");
    }
}
