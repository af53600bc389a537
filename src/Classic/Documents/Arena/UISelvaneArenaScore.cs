using Qel;

namespace Selvane;

/// <summary>The board of a match. Its key opens it while one is fought, and the end of the match does.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneArenaScore : UISelvaneWindowBase
{
    /// <summary>Those of further teams show in the score alone.</summary>
    public int numberOfTeams = 2;

    readonly List<Label> teamName = [];
    readonly List<KeyedList<OID, ArenaTeamPlayerEntry>> _teams = [];
    Label Score = null!;
    Button leaveButton = null!;

    public UISelvaneArenaScore() : base("framework/arena-score") => windowElementName = "ArenaScoreWindow";

    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.ArenaScoreWasPressed && Arena.Instance is { InArena: true };

    public override void Show()
    {
        base.Show();
        UpdateDisplay();
    }

    /// <summary>Leaves the arena. After a match that was fought in the open there is nothing left to leave but the board.</summary>
    public void LeaveInstance()
    {
        if (InstanceExit.IsNeeded) InstanceExit.LeaveInstance(this);
        else Hide();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        Score = window.Need<Label>("score");
        leaveButton = window.Need<Button>("leave-button");
        teamName.Clear();
        _teams.Clear();
        for (var slot = 1; slot <= numberOfTeams; slot++)
        {
            teamName.Add(window.Need<Label>($"team-{slot}"));
            _teams.Add(new(window.Need($"list-{slot}"), MakeRow, static player => player.playerOid!, ShowPlayer) { SelectedClass = null });
        }
        Wiring.Click(leaveButton, LeaveInstance);
        Wiring.Events([EVENTS.ARENA_SCORE_SETUP, EVENTS.ARENA_SCORE_UPDATE, EVENTS.UPDATE_LANGUAGE], UpdateDisplay);
        Wiring.Reply("arena_end", _ => Show());
        return true;
    }

    void UpdateDisplay()
    {
        if (!IsVisible || Arena.Instance is not { ArenaTeamEntries: var teams }) return;
        leaveButton.Text = InstanceExit.IsNeeded ? "Leave" : "Close";
        Score.Text = ArenaChoice.Score(teams);
        foreach (var (number, rows) in _teams.Index())
        {
            var team = teams.ElementAtOrDefault(number);
            teamName[number].Plain = team?.teamName ?? "";
            rows.Show(team?.players ?? []);
        }
    }

    static Element MakeRow() => new UISelvaneArenaScoreListEntity(Layout.Need("framework/arena-fighter").CreateOne()).uiRoot;
    static void ShowPlayer(Element row, ArenaTeamPlayerEntry player) => ((UISelvaneArenaScoreListEntity)row.UserData!).Show(player);
}
