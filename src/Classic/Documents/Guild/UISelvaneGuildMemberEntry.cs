/*
 * Fills one row of the member list and answers clicks on it. SetGuildMemberDetails stores the
 * member to whom a later click refers. A click with any button selects that member in
 * SelvaneGuild, and the right one also opens the panel's popup.
 */
namespace Selvane;

/// <summary>A member of the player's guild. A right click tells what can be done about them.</summary>
public sealed class UISelvaneGuildMemberEntry
{
    const int RightButton = 1;

    readonly Label name, rank, level, status;
    readonly UISelvaneGuildPanel panel;
    SelvaneGuildMember? guildMember;

    public UISelvaneGuildMemberEntry(Element root, UISelvaneGuildPanel panel)
    {
        Root = root;
        root.UserData = this;
        this.panel = panel;
        name = root.Need<Label>("name");
        rank = root.Need<Label>("rank");
        level = root.Need<Label>("level");
        status = root.Need<Label>("status");
        root.On<MouseUp>(GuildMemberClicked);
    }

    public Element Root { get; }

    public void SetGuildMemberDetails(SelvaneGuildMember member)
    {
        guildMember = member;
        name.Plain = member.name;
        rank.Plain = UISelvaneGuildPanel.Guild.RankOf(member);
        level.Text = $"{member.level}";
        status.Text = Translations.Say(member.Presence);
        // Below 1 counts as offline and exactly 1 as online. Each class is set or taken away, so a
        // row filled again keeps none from the member before.
        status.Classes.Set("guild-member-offline", member.status < 1);
        status.Classes.Set("guild-member-online", member.status == 1);
        status.Classes.Set("guild-member-away", member.IsAway);
    }

    void GuildMemberClicked(MouseUp click)
    {
        if (guildMember is not { } member) return;
        // The selection comes first, so it is in place when the popup opens.
        SelvaneGuild.Instance!.SelectedMember = member;
        if (click.Button == RightButton) panel.ShowMemberPopup(member);
    }
}
