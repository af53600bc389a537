/*
 * Shows the friends and the blocked players held by SelvaneSocial, one row for each. Opening the
 * window sends a request for the list and at once draws what is already known; SOCIAL_UPDATE draws
 * both pages again when news comes. Each opening starts on the friends tab with the popups closed.
 */
namespace Selvane;

/// <summary>The player's friends, and on a page of their own those who are blocked.</summary>
public sealed partial class CanvasSocialPanel : CanvasWindowBase, IClickable
{
    readonly List<CanvasSocialMemberEntry> friendList = [], blockList = [];

    /// <summary>The tabs of the two pages.</summary>
    public CanvasToggle friensMenuButton = null!;

    public CanvasSocialMemberEntry memberPrefab = null!;
    public SceneObject friendListGrid = null!, blockListGrid = null!, noFriends = null!, noBlocked = null!;

    /// <summary>
    /// Rows that are switched off are left out, so this can yield fewer than friendList holds.
    /// </summary>
    public IEnumerable<CanvasSocialMemberEntry> Friends => friendList.Where(static row => row.Object.Active);
    public IEnumerable<CanvasSocialMemberEntry> Blocked => blockList.Where(static row => row.Object.Active);

    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.SocialWasPressed;

    public void showFriensList() => friensMenuButton.IsOn = true;

    /// <summary>Closes the popups of the page that is left.</summary>
    public void ClosePopups()
    {
        HideMemberPopup();
        HideInvitePopup();
        HideAddBlockPopup();
    }

    /// <summary>Closes the menu at a click beside the rows.</summary>
    public void OnPointerClick(CanvasPointer pointer) => HideMemberPopup();

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.SOCIAL_UPDATE, UpdateSocialDetails);

    protected override void Shown()
    {
        SelvaneSocial.Instance!.SendGetFriends();
        UpdateSocialDetails();
        ClosePopups();
        showFriensList();
    }

    protected override void Hidden() => ClosePopups();

    void UpdateSocialDetails()
    {
        // Without the service the rows stay as they were.
        if (SelvaneSocial.Instance is not { } social) return;
        // Both lists are fitted before the loops below, which index them by the member's place:
        // three friends need rows 0 to 2.
        friendList.Fit(friendListGrid, memberPrefab, social.Friends.Count);
        blockList.Fit(blockListGrid, memberPrefab, social.Banneds.Count);
        noFriends.Active = social.Friends.Count == 0;
        noBlocked.Active = social.Banneds.Count == 0;
        foreach (var (row, friend) in social.Friends.Index()) friendList[row].SetSocialMemberDetails(friend);
        foreach (var (row, blocked) in social.Banneds.Index()) blockList[row].SetBlokSocialMemberDetails(blocked);
    }
}
