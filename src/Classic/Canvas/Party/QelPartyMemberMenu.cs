using Selvane;

namespace Qel;

/// <summary>The menu of a member of the party. All rows of the frames share it, so one at most is open.</summary>
public sealed class QelPartyMemberMenu : CanvasPart
{
    public CanvasFrameMenu menu = null!;
    public CanvasLabel titleLabel = null!;
    /// <summary>The buttons that only the leader can use.</summary>
    public List<CanvasButton> leaderOnly = [];
    /// <summary>In metres.</summary>
    public float walkStopShort = 3;

    QelPartyRow? row;
    GroupMember? member;

    public bool IsOpen => menu.Object.Active;

    static bool IsLeader() => QelPartyCore.IsLeader(SelvaneGroup.Instance);

    public void Toggle(QelPartyRow opener)
    {
        var wasOpenHere = IsOpen && row == opener;
        menu.Close();
        if (wasOpenHere || opener.Member() is not { } shown) return;
        row = opener;
        member = shown;
        titleLabel.Plain = shown.name;
        menu.Open();
        menu.Object.Position = opener.Object.Box!.Corners.TopRight;
    }

    public void DoPromote() => Ask(LeaderQuestions.ToPromote, QelPartyConfirm.Accent.Gold);
    public void DoKick() => Ask(LeaderQuestions.ToRemove, QelPartyConfirm.Accent.Red);
    public void DoWalkTo() => Do(one => QelPartyNav.WalkTo(one.oid.ToLong(), walkStopShort));
    public void DoWhisper() => Do(static one => Door<IChatDoor>.Window?.StartWhisper(one.name));
    public void DoTarget() => Do(static one => ClientAPI.SetTarget(one.oid.ToLong()));

    public void DoTrade() => Do(static one =>
    {
        if (ClientAPI.GetObjectNode(one.oid.ToLong()) is not { } body) return;
        ClientAPI.SetTarget(body.Oid);
        TargetVerbs.Do("trade");
    });

    // The party may change while the menu is open: it is about the one whom it names.
    protected override void OnFrame()
    {
        if (!IsOpen) return;
        if (member is null || !GroupMemberTracker.IsGroupMember(member.oid.ToLong()) || PressedBeside()) menu.Close();
        foreach (var entry in leaderOnly) entry.Interactable = IsLeader();
    }

    /// <summary>A left press on another row, or on the party's button, is about something else.</summary>
    bool PressedBeside() => Input.WasPressed(Key.Mouse0) && !menu.Object.Holds((Router.Pick(Input.Pointer) as CanvasBox)?.Object);

    void Ask(Func<GroupMember, Question> question, QelPartyConfirm.Accent accent) => Do(one =>
    {
        var asked = question(one);
        QelPartyConfirm.Show(asked.Title, asked.Message, accent, asked.Yes, asked.Still);
    });

    void Do(Action<GroupMember> act)
    {
        menu.Close();
        if (member is { } one) act(one);
    }
}
