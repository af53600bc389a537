/*
 * Fills the missions page of the pass window: a head line with the day's count and the time to the
 * next reset, then a row for each mission or a note in their place. Build calls BuildMissions,
 * which creates the list; each Paint then calls PaintMissions, which hands it the present
 * missions, and BindMission fills a row. A row's button leads to where the mission is done, by way
 * of QelPassMissionGo.
 */
namespace Qel;

// The day's missions.
public sealed partial class QelBattlePassWindow
{
    KeyedList<string, QelBattlePass.Mission> missions = null!;

    void BuildMissions()
    {
        missions = new(Need("bp_ms_list"), "pass/mission", static mission => mission.id, BindMission) { SelectedClass = null };
        missions.OnButton("go", mission =>
        {
            QelUIAudio.Tick();
            // Asked before LeaveFor, so that the window is not left for a kind that has no road.
            if (QelPassMissionGo.Leads(mission.kind)) LeaveFor(() => QelPassMissionGo.Go(mission.kind));
        });
        QelDragScroll.Enable(Need<ScrollView>("bp_ms_sv"));
    }

    void PaintMissions()
    {
        var done = QelBattlePass.MissionCount < 1 ? "TODAY'S MISSIONS"
            : $"{QelBattlePass.MissionsDone} / {QelBattlePass.MissionCount} DONE  ·  +{QelNum.N(QelBattlePass.MissionPoints)} EVENT EXP TODAY";
        // Zero or less when the reset is unknown or past; the head then leaves the time out.
        var left = QelBattlePass.NextResetMs - QelBattlePass.ServerNowMs;
        Set("bp_ms_head", left > 0 ? $"{done}  ·  NEW MISSIONS IN {Span(left)}" : done);
        missions.Show(QelBattlePass.Missions);
        var isEmpty = QelBattlePass.Missions.Count == 0;
        Need("bp_ms_sv").Displayed = !isEmpty;
        Need("bp_ms_note").Displayed = isEmpty;
        // An empty list alone does not tell whether the server has answered yet.
        Set("bp_ms_note", QelBattlePass.MissionsAnswered
            ? "No missions today. New ones arrive when the day turns." : "Asking the server for today's missions.");
    }

    static void BindMission(Element row, QelBattlePass.Mission mission)
    {
        row.Classes.Set("bp__msr--done", mission.done);
        row.Need<Icon>("icon").Source = IconOf(mission.kind);
        row.Need<Label>("title").Plain = QelLocalize.T(mission.title);
        row.Need("tag").Displayed = mission.catchup;
        // A target below 1 can't be divided by, so done alone makes the bar full or empty;
        // otherwise 3 of 12 fills a quarter.
        row.Need("fill").FillTo(mission.target < 1 ? mission.done ? 1 : 0 : (float)mission.progress / mission.target, 1);
        row.Need<Label>("points").Text = $"+{QelNum.N(mission.points)} EVENT EXP";
        row.Need<Label>("progress").Text = mission.done ? "DONE" : $"{QelNum.N(mission.progress)} / {QelNum.N(mission.target)}";
        row.Need("go").Displayed = !mission.done && QelPassMissionGo.Leads(mission.kind);
    }

    static string IconOf(string kind) => kind switch
    {
        "VEDID" => "icon/SwordCross",
        "MINE" => "icon/Pickaxe",
        "GATHER" => "icon/Leaf",
        "KILL" or "DUNGEON" => "icon/Skull",
        "LOGIN" => "icon/Login",
        "ONLINE" => "icon/ClockOutline",
        _ => "icon/Star",
    };

    /// <summary>"07M", "03H 07M".</summary>
    static string Span(long ms)
    {
        // Whole minutes, rounded down, and hours that run on past a day: 90,000,000 ms is 1500
        // minutes, "25H 00M".
        var minutes = ms / MinuteMs;
        return minutes < 60 ? $"{minutes:00}M" : $"{minutes / 60:00}H {minutes % 60:00}M";
    }
}
