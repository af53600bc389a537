/*
 * Runs the popup for a clicked member and the two cards that add somebody by name. ShowMemberPopup
 * remembers the member and offers the buttons that suit the page; each option then goes through
 * Do, which closes the popup and runs a MemberActions method on the remembered member.
 * RegisterMembers wires all this once the panels are known, and OnFrame keeps the cards fading.
 */
namespace Selvane;

// What is done with the one who was clicked, and adding somebody.
public sealed partial class UISelvaneSocialPanel
{
    MemberMenu menuPopup = null!;
    NamePrompt addFriend = null!, addBlock = null!;
    Element whisperButton = null!, groupButton = null!, guildButton = null!, privButton = null!;
    SelvaneSocialMember? selectedMember;

    public void ShowMemberPopup(SelvaneSocialMember member)
    {
        selectedMember = member;
        foreach (var button in (ReadOnlySpan<Element>)[whisperButton, groupButton, privButton]) button.Displayed = showFriendList;
        // Inviting to the guild needs the friends page and also the right to invite.
        guildButton.Displayed = showFriendList && MemberActions.MayInviteToGuild;
        menuPopup.Show(member.name);
    }

    public void HideMemberPopup() => menuPopup.Hide();

    public void WhisperOptionClicked() => Do(MemberActions.Whisper);
    public void InviteGroupOptionClicked() => Do(MemberActions.InviteToGroup);
    public void InviteGuildOptionClicked() => Do(MemberActions.InviteToGuild);
    public void InvitePrivateInstane() => Do(MemberActions.InviteToInstance);
    /// <summary>
    /// One button serves both pages: it unfriends on the friends page and unblocks on the other.
    /// </summary>
    public void DeleteOptionClicked() => Do(showFriendList ? MemberActions.Unfriend : MemberActions.Unblock);

    /// <summary>The player's target, if that is another player; else by name.</summary>
    public void AddMemberMenuClicked()
    {
        HideMemberPopup();
        // True means that the target has been dealt with; the card opens only when there was no
        // suitable target.
        if (!MemberActions.BefriendTarget()) addFriend.Open();
    }

    /// <inheritdoc cref="AddMemberMenuClicked"/>
    public void AddBlockListMenuClicked()
    {
        HideMemberPopup();
        if (!MemberActions.BlockTarget()) addBlock.Open();
    }

    public void AddMemberByNameClicked() => addFriend.Submit();
    public void AddBlockListMemberByNameClicked() => addBlock.Submit();

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!showUseFade) return;
        addFriend.Fade();
        addBlock.Fade();
    }

    void RegisterMembers(Element window)
    {
        var popup = window.Need("menu-popup");
        whisperButton = popup.Need("whisper-button");
        groupButton = popup.Need("group-button");
        guildButton = popup.Need("guild-button");
        privButton = popup.Need("priv-button");
        Wiring.Click(whisperButton, WhisperOptionClicked);
        Wiring.Click(groupButton, InviteGroupOptionClicked);
        Wiring.Click(guildButton, InviteGuildOptionClicked);
        Wiring.Click(privButton, InvitePrivateInstane);
        Wiring.Click(popup.Need("delete-button"), DeleteOptionClicked);
        // MemberMenu moves the popup from the window to the screen, so the popup has to be looked
        // up in the window before this.
        menuPopup = new(popup, uiScreen!, window, Wiring);

        Wiring.Click(friendPanel.Need("add-friend-button"), AddMemberMenuClicked);
        Wiring.Click(blockPanel.Need("add-block-button"), AddBlockListMenuClicked);
        addFriend = new(uiScreen!.Need("add-friend-panel"), "add-friend-button", MemberActions.Befriend, Wiring);
        addBlock = new(uiScreen!.Need("add-block-panel"), "add-block-button", MemberActions.Block, Wiring);
    }

    /// <summary>
    /// Needs the popup and both cards, so it may run only after RegisterMembers has made them.
    /// </summary>
    void ClosePopups()
    {
        HideMemberPopup();
        addFriend.Close();
        addBlock.Close();
    }

    void Do(Action<SelvaneSocialMember> action)
    {
        // Hiding the popup does not clear selectedMember, so the action still has its member.
        HideMemberPopup();
        if (selectedMember is { } member) action(member);
    }
}
