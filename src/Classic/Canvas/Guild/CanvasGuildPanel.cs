/*
 * Shows the player's guild and passes on what is done about its members, notice and membership.
 * Shown fills the window and asks for data, or, for a player without a guild, hides it and toggles
 * the founding popup. Later news comes through Follow, which redraws the window or shows it anew.
 * A click on a row sets selectedMember through ShowMemberPopup, and the popup's buttons act on
 * that member through Deal. Guild state is read from the static Guild source, which the rows and
 * the emblem popup share.
 */
using Qel;

namespace Selvane;

/// <summary>The player's guild: who belongs to it, its notice and its level. Who has none founds one here.</summary>
public sealed partial class CanvasGuildPanel : CanvasWindowBase, IGuildDoor, IClickable
{
    readonly List<CanvasGuildMemberEntry> members = [];

    public CanvasLabel RichGuildMotd = null!, RichLevel = null!, memberNumText = null!;
    public CanvasSlider levelProgressSlider = null!;
    public GuildEmblemView guildEmblemDisplay = null!;
    public SceneObject memberGrid = null!;
    public CanvasGuildMemberEntry memberPrefab = null!;
    public CanvasPopup memberPopup = null!, invitePopup = null!, editMOTD = null!;
    public CanvasLabel memberName = null!;
    public CanvasField inviteNameField = null!, editMOTDField = null!;
    public CanvasButton disbandButton = null!, leaveButton = null!, editMOTDButton = null!, emblemButton = null!;
    public QelGuildEmblemPopup emblemPopup = null!;

    /// <summary>The player wanted to found a guild, and is shown it as soon as there is one, be it another that has let him in.</summary>
    bool create;

    SelvaneGuildMember? selectedMember;
    Colour titleColour;

    /// <summary>Of all canvas windows about guilds. Another one shows them without a server.</summary>
    internal static GuildSource Guild { get; set; } = new();

    public IReadOnlyList<CanvasGuildMemberEntry> Members => members;

    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.GuildWasPressed;

    public void UpdateGuildDetails()
    {
        titleBar?.titleText?.Plain = GuildName.Bare(Guild.GuildName);
        // A name without a colour of its own gets back the title's first colour, or the tint of an
        // earlier name would stay.
        titleBar?.titleText?.Colour = GuildName.Tint(Guild.GuildName) ?? titleColour;
        guildEmblemDisplay.ShowFromString(GuildEmblemSet.Active, Guild.Emblem, Guild.FactionId);
        RichGuildMotd.Plain = Guild.Motd;
        emblemButton.Object.Active = Guild.MyRank == 0;
        memberNumText.Text = Guild.HeadCount;
        // The rows have to be fitted before they are filled: Zip ends with the shorter list, so
        // with too few rows the last members would be missing.
        members.Fit(memberGrid, memberPrefab, Guild.Members.Count);
        foreach (var (row, member) in members.Zip(Guild.Members)) row.SetGuildMemberDetails(member, this);
        ShowLevel();
        UpdateRanks();
    }

    public void ShowMemberPopup(SelvaneGuildMember member)
    {
        selectedMember = member;
        memberName.Plain = member.name;
        memberPopup.Show();
        // The box is measured in canvas units and the pointer in screen points, hence the scale. A
        // box of 200 by 100 at scale 1.5 on a screen 1920 wide is held to x of at most 1620 and y
        // of at least 150.
        var box = memberPopup.Object.Box!;
        var scale = memberPopup.Object.Box!.Canvas?.Scale ?? 1;
        var pointer = SelvaneInputSystemManager.Instance.ScreenPoint;
        // Beside the pointer, as far as the screen has room.
        memberPopup.Object.Position = new(
            Math.Min(pointer.X, Screen.Width - box.Size.X * scale), Math.Max(pointer.Y, box.Size.Y * scale), pointer.Z);
    }

    public void HideMemberPopup() => memberPopup.Hide();

    public void PromoteMemberClicked() => Deal(member => Guild.Promote(this, member, HideMemberPopup));

    public void DemoteMemberClicked() => Deal(member =>
    {
        Guild.Command("demote", member.oid);
        HideMemberPopup();
    });

    public void KickMemberClicked() => Deal(member =>
    {
        HideMemberPopup();
        Guild.Kick(this, member);
    });

    public void WhisperMemberClicked() => Deal(member =>
    {
        HideMemberPopup();
        Guild.Whisper(member.name);
    });

    public void EmblemClicked() => emblemPopup.Open();
    public void DisbandClicked() => Guild.Disband(this, Hide);
    public void LeaveClicked() => Guild.Leave(this, Hide);

    /// <summary>The player's target, if that is another player; else by name.</summary>
    public void AddMemberClicked()
    {
        HidePopups();
        // A targeted player is invited at once; the popup that asks for a name opens only without
        // one.
        if (MemberActions.TargetedPlayer is { } player)
        {
            Guild.Command("invite", player);
            return;
        }
        inviteNameField.SetSilently("");
        invitePopup.Show();
        inviteNameField.Select();
    }

    public void AddMemberByNameClicked()
    {
        // A blank name sends nothing and leaves the popup open.
        if (inviteNameField.Text.Trim() is not { Length: > 0 } name) return;
        Guild.Command("invite", data: name);
        invitePopup.Hide();
    }

    public void editMOTDMenuClicked()
    {
        HidePopups();
        editMOTDField.SetSilently(Guild.Motd);
        editMOTD.Show();
        editMOTDField.Select();
    }

    /// <summary>An empty notice takes the old one away.</summary>
    public void EditMOTDClick()
    {
        Guild.Command("setmotd", data: editMOTDField.Text);
        editMOTD.Hide();
    }

    public void OnPointerClick(CanvasPointer pointer) => HideMemberPopup();

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.GUILD_UPDATE, Follow);
        wiring.Event(EVENTS.GUILD_RES_UPDATE, ShowLevel);
        wiring.Event(EVENTS.INVENTORY_UPDATE, ShowDonation);
        wiring.Event("GUILD_LIST_UPDATE", ShowFee);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Has to be read before UpdateGuildDetails first tints the title, or a guild's colour
        // would be kept as the usual one.
        titleColour = titleBar?.titleText?.Colour ?? Colour.White;
        // Handed over as a function, since Office is built anew at each call: a switch then
        // changes the rank selected at that moment, not the one selected here.
        rights.Granting = () => Office;
    }

    protected override void OnStarted() => resourcesWindow.ForItems = new(ItemWork.Give, PlaceItem);

    protected override void Shown()
    {
        if (!Guild.InGuild)
        {
            Hide();
            // The key that opened it closes it as well.
            createPopup.Toggle();
            create = true;
            Guild.RequestList();
            return;
        }
        create = false;
        createPopup.Hide();
        UpdateGuildDetails();
        Guild.RequestData();
    }

    protected override void Hidden()
    {
        // Questions asked on behalf of this window must not outlive it, and CloseResources also
        // drops an item still on offer.
        Question.WithdrawAll(this);
        CloseResources();
    }

    void Follow()
    {
        // Show is called in two cases: the window is open but the guild is gone, which leads to
        // founding, or it is closed, create is set and there is now a guild. Otherwise a closed
        // window stays closed.
        if (IsOpen && Guild.InGuild) UpdateGuildDetails();
        else if (IsOpen || create && Guild.InGuild) Show();
    }

    /// <summary>Closes the questions that are open: the next would lie on top of them.</summary>
    void HidePopups()
    {
        memberPopup.Hide();
        invitePopup.Hide();
        editMOTD.Hide();
    }

    void Deal(Action<SelvaneGuildMember> deed)
    {
        // The member is looked up again by oid, because the list may have changed since the popup
        // opened. If he is no longer found, the deed is left undone and the popup closes.
        if (selectedMember is { } chosen && Guild.Member(chosen.oid.ToLong()) is { } member) deed(member);
        else HideMemberPopup();
    }
}
