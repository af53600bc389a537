/*
 * Binds one row of the friend or block list to a member and opens the panel's popup for that
 * member on a right click. The row stores itself in UserData, where the list's BindRow finds it
 * again.
 */
namespace Selvane;

/// <summary>A friend, or somebody who is blocked. A right click offers what can be done with them.</summary>
public sealed class UISelvaneSocialMemberEntry
{
    const int RightButton = 1;

    readonly Label name, status;
    readonly UISelvaneSocialPanel panel;
    SelvaneSocialMember? member;

    public UISelvaneSocialMemberEntry(Element root, UISelvaneSocialPanel panel)
    {
        Root = root;
        root.UserData = this;
        this.panel = panel;
        name = root.Need<Label>("name");
        status = root.Need<Label>("status");
        root.On<MouseUp>(OnPointerClick);
    }

    public Element Root { get; }

    public void SetSocialMemberDetails(SelvaneSocialMember member)
    {
        // This also empties the status, so it has to run before the status text is written.
        SetBlockSocialMemberDetails(member);
        status.Text = Translations.Say(member.status ? "Online" : "Offline");
        status.Classes.Set("guild-member-online", member.status);
        status.Classes.Set("guild-member-offline", !member.status);
    }

    public void SetBlockSocialMemberDetails(SelvaneSocialMember member)
    {
        this.member = member;
        name.Plain = member.name;
        status.Text = "";
    }

    void OnPointerClick(MouseUp click)
    {
        // A row that has not been bound yet has no member, and a click on it is ignored.
        if (click.Button == RightButton && member is { } chosen) panel.ShowMemberPopup(chosen);
    }
}
