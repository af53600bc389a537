using Qel;

namespace Selvane;

/// <summary>The board of a match. Its key opens it while one is fought, and the end of the match does.</summary>
public sealed class CanvasArenaScore : CanvasWindowBase
{
    /// <summary>By the numbers of the teams. Those of more than two show in the score alone.</summary>
    public List<SceneObject> TeamsGrids = [];

    public List<CanvasLabel> teamName = [];
    public CanvasLabel Score = null!;
    public ArenaTeamEntity rowPrefab = null!;
    public SceneObject leaveButton = null!;

    readonly Dictionary<SceneObject, List<ArenaTeamEntity>> _teams = [];

    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.ArenaScoreWasPressed && Arena.Instance is { InArena: true };

    public IReadOnlyList<ArenaTeamEntity> RowsOf(int team) => _teams.GetValueOrDefault(TeamsGrids[team], []);

    public void LeaveInstance() => InstanceExit.LeaveInstance(this);

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.ARENA_SCORE_SETUP, UpdateDisplay);
        wiring.Event(EVENTS.ARENA_SCORE_UPDATE, UpdateDisplay);
        wiring.Reply("arena_end", _ => Show());
    }

    protected override void Shown() => UpdateDisplay();
    protected override void Hidden() => Question.WithdrawAll(this);

    void UpdateDisplay()
    {
        if (!IsOpen || Arena.Instance is not { ArenaTeamEntries: var teams }) return;
        leaveButton.Active = InstanceExit.IsNeeded;
        Score.Text = ArenaChoice.Score(teams);
        foreach (var (number, grid) in TeamsGrids.Index())
        {
            var team = teams.ElementAtOrDefault(number);
            teamName.ElementAtOrDefault(number)?.Plain = team?.teamName ?? "";
            var rows = _teams.TryGetValue(grid, out var known) ? known : _teams[grid] = [];
            rows.Fit(grid, rowPrefab, team?.players.Count ?? 0);
            foreach (var (row, player) in rows.Zip(team?.players ?? [])) row.Show(player);
        }
    }
}
