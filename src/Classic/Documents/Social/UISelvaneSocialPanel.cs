/*
 * Shows friends and blocked players on two pages of one window. Show asks for the friends, draws
 * what is already held and turns to the friends page; a SOCIAL_UPDATE event redraws both lists
 * later. registerUI finds the panels, builds the lists and then calls RegisterMembers for the
 * popup and the cards. Which page is open is kept only in the panels' Displayed flags.
 */
using Qel;

namespace Selvane;

/// <summary>The player's friends, and on a page of their own those who are blocked.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed partial class UISelvaneSocialPanel : UISelvaneWindowBase
{
    const float RowHeight = 72;
    const int FriendsPage = 0, BlockedPage = 1;

    UIButtonToggleGroup menu = null!;
    Element friendPanel = null!, blockPanel = null!;
    ListView friendList = null!, blockList = null!;

    /// <summary>The cards that ask for a name can only fade in and out.</summary>
    public UISelvaneSocialPanel() : base("framework/social") => showUseFade = true;

    public override string MenuBarButton => "toolbar-social";

    /// <summary>On land that is being built on, the key belongs to the ring of pieces.</summary>
    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.SocialWasPressed && !UISelvaneCircularMenu.IsBuilding;

    /// <summary>
    /// Decides which buttons the popup offers and whether its delete button unfriends or unblocks.
    /// </summary>
    bool showFriendList => friendPanel.Displayed;

    public override void Show()
    {
        base.Show();
        // The reply does not come within this call, so the lists are first drawn from what is
        // held.
        SelvaneSocial.Instance!.SendGetFriends();
        UpdateSocialDetails();
        // Notifying runs TopMenuChange even on reopening, so that the panels match the tab and old
        // popups are closed.
        menu.Set(FriendsPage, notify: true);
    }

    public override void Hide()
    {
        base.Hide();
        // Before registration the popup and the cards are still null, and closing them would
        // throw.
        if (isRegisteredUI) ClosePopups();
    }

    public void UpdateSocialDetails()
    {
        // The lists get arrays of their own, empty when there is no SelvaneSocial instance; the
        // notes for empty lists follow from their counts.
        friendList.Items = SelvaneSocial.Instance?.Friends.ToArray() ?? [];
        blockList.Items = SelvaneSocial.Instance?.Banneds.ToArray() ?? [];
        Need("no-friends").Displayed = friendList.Items.Count == 0;
        Need("nobody-blocked").Displayed = blockList.Items.Count == 0;
    }

    public void TopMenuChange(int page)
    {
        friendPanel.Displayed = page == FriendsPage;
        blockPanel.Displayed = page == BlockedPage;
        ClosePopups();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        // It has never been shown, so there is nothing to fade out.
        window.Style.Opacity = 0;
        window.Displayed = false;
        menu = window.Need<UIButtonToggleGroup>("menu");
        friendPanel = window.Need("friend-panel");
        blockPanel = window.Need("block-panel");
        menu.OnItemIndexChanged += TopMenuChange;
        Wiring.AtEnd(() => menu.OnItemIndexChanged -= TopMenuChange);
        friendList = ListOf("friend-list", static (row, friend) => row.SetSocialMemberDetails(friend));
        blockList = ListOf("block-list", static (row, blocked) => row.SetBlockSocialMemberDetails(blocked));
        // Comes after the panels are found, because it looks for the add buttons inside them.
        RegisterMembers(window);
        Wiring.Event(EVENTS.SOCIAL_UPDATE, UpdateSocialDetails);
        return true;

        // Both lists are built alike and differ only in how a row shows its member: with the
        // online status for friends, without it for the blocked.
        ListView ListOf(string name, Action<UISelvaneSocialMemberEntry, SelvaneSocialMember> show)
        {
            var list = window.Need<ListView>(name);
            list.Selection = ListSelection.None;
            list.RowHeight = RowHeight;
            list.MakeRow = () => new UISelvaneSocialMemberEntry(Layout.Need("framework/social-member").CreateOne(), this).Root;
            list.BindRow = (row, index) => show((UISelvaneSocialMemberEntry)row.UserData!, (SelvaneSocialMember)list.Items[index]!);
            return list;
        }
    }
}
