/*
 * Shows a member's name, with a coloured status for friends and none for the blocked, and has the
 * social panel open or close its popup on a click.
 */
using static Diya.Translations;

namespace Selvane;

/// <summary>A friend, or somebody who is blocked. A click offers what can be done with them.</summary>
public sealed class CanvasSocialMemberEntry : CanvasPart, IClickable
{
    public CanvasLabel? nameText, RichNameText, statusText, RichStatusText;
    public Colour onlineColor = new(0, 1, 0), offlineColor = new(0.5f, 0.5f, 0.5f);
    public CanvasSocialPanel socialPanel = null!;

    SelvaneSocialMember? socialMember;

    public void SetSocialMemberDetails(SelvaneSocialMember member)
    {
        // Goes first, because it blanks the status that is written next.
        SetBlokSocialMemberDetails(member);
        (statusText, RichStatusText).Write(Say(member.status ? "Online" : "Offline"));
        (statusText, RichStatusText).Tint(member.status ? onlineColor : offlineColor);
    }

    public void SetBlokSocialMemberDetails(SelvaneSocialMember member)
    {
        socialMember = member;
        (nameText, RichNameText).WritePlain(member.name);
        (statusText, RichStatusText).Write("");
    }

    public void OnPointerClick(CanvasPointer pointer)
    {
        // Only button 0 opens the popup, at the pointer. Any other button closes it, as does a
        // click before a member is set.
        if (pointer.Button == 0 && socialMember is { } member) socialPanel.ShowMemberPopup(member, pointer.Position);
        else socialPanel.HideMemberPopup();
    }
}
