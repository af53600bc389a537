/*
 * Shows the guild held by the shared Guild source and passes the player's orders to it. registerUI
 * looks up the elements, hooks the buttons and subscribes to guild news; drawing relies on what it
 * found. News of the guild reaches Follow, which redraws, closes or opens the window, while news
 * of resources redraws only those. Orders about a member go through Deal, which works on the one
 * last chosen in ShowMemberPopup.
 */
using Qel;

namespace Selvane;

/// <summary>The player's guild: its notice, its level and its members. Whoever has none is asked to found one.</summary>
public sealed partial class UISelvaneGuildPanel : UISelvaneWindowBase, IGuildDoor
{
    const float RowHeight = 72;

    public bool changeWindowTitleToGuildName;

    /// <summary>The player wanted to found a guild, and is shown it as soon as it is there.</summary>
    bool create;

    Label motd = null!, level = null!, memberNum = null!;
    UIProgressBar levelProgress = null!;
    ListView memberList = null!;
    MemberMenu memberPopup = null!;
    SelvaneGuildMember? selectedMember;

    /// <summary>At the left, so that the bags fit beside it.</summary>
    public UISelvaneGuildPanel() : base("framework/guild") => showOnCenter = false;

    public override string MenuBarButton => "toolbar-guild";
    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.GuildWasPressed;

    /// <summary>
    /// Static, so the windows built on UISelvaneGuildWords read this same object, and it outlives a
    /// panel that is made anew in each scene.
    /// </summary>
    internal static GuildSource Guild { get; } = new();

    public override void Show()
    {
        create = !Guild.InGuild;
        if (create)
        {
            // Closes what may still be up, as when Follow comes here after the guild was lost.
            // create stays true, so the next update that finds a guild opens this window.
            Hide();
            SelvaneEventSystem.DispatchEvent(UISelvaneGuildCreatePanel.Opens, "");
            return;
        }
        base.Show();
        UpdateGuildDetails();
        memberPopup.Hide();
    }

    public override void Hide()
    {
        base.Hide();
        // memberPopup is null until registerUI has set it, and Show can come here that early for a
        // player without a guild.
        if (!isRegisteredUI) return;
        memberPopup.Hide();
        HideRankPopup();
        CloseResources();
    }

    public void UpdateGuildDetails()
    {
        if (changeWindowTitleToGuildName && uiWindowTitle is { } title)
            (title.Plain, title.Style.Colour) = (GuildName.Bare(Guild.GuildName), GuildName.Tint(Guild.GuildName));
        motd.Plain = Guild.Motd;
        memberNum.Text = Guild.HeadCount;
        memberList.Items = Guild.Members.ToArray();
        UpdateShowResources();
        UpdateRanks();
    }

    public void ShowMemberPopup(SelvaneGuildMember member)
    {
        selectedMember = member;
        memberPopup.Show(member.name);
    }

    /// <summary>
    /// Hands over the popup's Hide instead of calling it, so closing is left to Guild.Promote; a
    /// demotion closes the popup as soon as the command is sent.
    /// </summary>
    public void PromoteMemberClicked() => Deal(member => Guild.Promote(this, member, memberPopup.Hide));

    public void DemoteMemberClicked() => Deal(member =>
    {
        Guild.Command("demote", member.oid);
        memberPopup.Hide();
    });

    public void KickMemberClicked() => Deal(member =>
    {
        memberPopup.Hide();
        Guild.Kick(this, member);
    });

    public void LeaveClicked() => Guild.Leave(this, Hide);
    public void DisbandClicked() => Guild.Disband(this, Hide);

    /// <summary>The player's target, if that is another player; else by name.</summary>
    public void AddMemberClicked()
    {
        Router.CountOnce();
        memberPopup.Hide();
        if (MemberActions.TargetedPlayer is { } player) Guild.Command("invite", player);
        else SelvaneEventSystem.DispatchEvent(UISelvaneGuildAddPlayerPanel.Opens, "");
    }

    public void EditMOTDMenuClicked()
    {
        Router.CountOnce();
        memberPopup.Hide();
        SelvaneEventSystem.DispatchEvent(UISelvaneGuildEditMotdPanel.Opens, "");
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        motd = window.Need<Label>("motd");
        level = window.Need<Label>("guild-level");
        memberNum = window.Need<Label>("member-num-text");
        levelProgress = window.Need<UIProgressBar>("guild-level-progress-bar");
        memberPopup = new(window.Need("member-popup"), uiScreen!, window, Wiring);

        memberList = window.Need<ListView>("member-list");
        memberList.Selection = ListSelection.None;
        memberList.RowHeight = RowHeight;
        memberList.MakeRow = () => new UISelvaneGuildMemberEntry(Layout.Need("framework/guild-member").CreateOne(), this).Root;
        // The cast needs each entry to have put itself into the UserData of its Root.
        memberList.BindRow = (row, index) =>
            ((UISelvaneGuildMemberEntry)row.UserData!).SetGuildMemberDetails((SelvaneGuildMember)memberList.Items[index]!);

        foreach (var (button, act) in new (string, Action)[]
        {
            ("promote-button", PromoteMemberClicked), ("demote-button", DemoteMemberClicked), ("kick-button", KickMemberClicked),
            ("motd-panel", EditMOTDMenuClicked), ("edit-motd-button", EditMOTDMenuClicked), ("add-player-button", AddMemberClicked),
            ("leave-guild-button", LeaveClicked), ("disband-guild-button", DisbandClicked),
        }) Wiring.Click(uiScreen!.Need(button), act);
        RegisterRanks(window);
        RegisterResources(window);
        Wiring.Event(EVENTS.GUILD_UPDATE, Follow);
        Wiring.Event(EVENTS.GUILD_RES_UPDATE, UpdateShowResources);
        return true;
    }

    /// <summary>Follows the player's guild. Somebody who has been sent away can found one of his own.</summary>
    void Follow()
    {
        // An open window is redrawn while there is a guild; without one, Show closes it and leads
        // to founding. A hidden window opens only if create is set and a guild has come, so other
        // news does not make it pop up.
        if (IsVisible && Guild.InGuild) UpdateGuildDetails();
        else if (IsVisible || create && Guild.InGuild) Show();
    }

    /// <summary>
    /// Looks the chosen member up again by oid, since the record kept from the click may be out of
    /// date. If that member is no longer found, no order is given and the popup closes.
    /// </summary>
    void Deal(Action<SelvaneGuildMember> deed)
    {
        if (selectedMember is { } chosen && Guild.Member(chosen.oid.ToLong()) is { } member) deed(member);
        else memberPopup.Hide();
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner) => owner.Add<UISelvaneGuildPanel>(static panel => panel.changeWindowTitleToGuildName = true);
}
