/*
 * Acts on the member whose row was clicked, and adds friends or blocked players by name.
 * ShowMemberPopup stores the member in selectedMember, and the option handlers hand it to
 * MemberActions through Do, which closes the popup first. The two add handlers try the current
 * target first; only if MemberActions reports false do they open a popup for a name, which the
 * matching ByName handler then reads.
 */
namespace Selvane;

// What is done with the one who was clicked, and adding somebody.
public sealed partial class CanvasSocialPanel
{
    public CanvasFrameMenu memberPopup = null!;
    public SceneObject? whisperButton, groupButton, guildButton, privetInstanceButton;

    /// <summary>Each asks for a name.</summary>
    public SceneObject invitePopup = null!, blockAddPopup = null!;
    public CanvasField inviteNameField = null!, blockNameField = null!;

    SelvaneSocialMember? selectedMember;

    bool _showFriendList => friensMenuButton.IsOn;

    public void ShowMemberPopup(SelvaneSocialMember member, Vector2 pointer)
    {
        selectedMember = member;
        // These options are offered on the friends page only. A button that is not set is skipped.
        foreach (var button in (ReadOnlySpan<SceneObject?>)[whisperButton, groupButton, privetInstanceButton]) button?.Active = _showFriendList;
        guildButton?.Active = _showFriendList && MemberActions.MayInviteToGuild;
        memberPopup.OpenAt(pointer);
    }

    public void HideMemberPopup() => memberPopup.Close();
    public void HideInvitePopup() => invitePopup.Active = false;
    public void HideAddBlockPopup() => blockAddPopup.Active = false;

    public void AddMemberMenuClicked()
    {
        HideMemberPopup();
        if (!MemberActions.BefriendTarget()) AskForName(invitePopup, inviteNameField);
    }

    public void AddBlockListMenuClicked()
    {
        HideMemberPopup();
        if (!MemberActions.BlockTarget()) AskForName(blockAddPopup, blockNameField);
    }

    public void AddMemberByNameClicked()
    {
        // A name of nothing but spaces trims to length zero: the popup stays open and nothing is
        // sent.
        if (inviteNameField.Text.Trim() is not { Length: > 0 } name) return;
        HideInvitePopup();
        MemberActions.Befriend(name);
    }

    public void AddBlockListMemberByNameClicked()
    {
        if (blockNameField.Text.Trim() is not { Length: > 0 } name) return;
        HideAddBlockPopup();
        MemberActions.Block(name);
    }

    public void WhisperOptionClicked() => Do(MemberActions.Whisper);
    public void InviteGroupOptionClicked() => Do(MemberActions.InviteToGroup);
    public void InviteGuildOptionClicked() => Do(MemberActions.InviteToGuild);
    public void InvitePrivateInstane() => Do(MemberActions.InviteToInstance);
    /// <summary>
    /// One button serves both pages. The tab is read at the click, not when the popup was opened.
    /// </summary>
    public void DeleteOptionClicked() => Do(_showFriendList ? MemberActions.Unfriend : MemberActions.Unblock);

    void Do(Action<SelvaneSocialMember> action)
    {
        HideMemberPopup();
        // Closing the popup leaves selectedMember set, so it can still be read here.
        if (selectedMember is { } member) action(member);
    }

    static void AskForName(SceneObject popup, CanvasField field)
    {
        popup.Active = true;
        // Emptied at each opening, so that a name typed earlier is not sent again.
        field.SetSilently("");
        field.Select();
    }
}
