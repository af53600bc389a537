/*
 * Fills one row of the guild's member list and turns a click on it into a choice of that member.
 * The panel calls SetGuildMemberDetails for its rows at each refresh, and the member and panel
 * kept there are what OnPointerClick works with later. A click on a row that has not been filled
 * yet does nothing.
 */
namespace Selvane;

/// <summary>A member of the player's guild. A click tells what can be done about them.</summary>
public sealed class CanvasGuildMemberEntry : CanvasPart, IClickable
{
    public CanvasLabel RichNameText = null!, RichRankText = null!, RichLevelText = null!, RichStatusText = null!, raceText = null!;
    /// <summary>The mark of the tribe. Only where there is none, its name is written.</summary>
    public CanvasPicture raceBadge = null!;
    public Colour onlineColor = new(0, 1, 0), offlineColor = new(1, 0, 0), awayColor = new(0.5f, 0.5f, 0.5f);

    SelvaneGuildMember? guildMember;
    CanvasGuildPanel? guildPanel;

    public void SetGuildMemberDetails(SelvaneGuildMember guildMember, CanvasGuildPanel guildPanel)
    {
        this.guildMember = guildMember;
        this.guildPanel = guildPanel;
        RichNameText.Plain = guildMember.name;
        RichRankText.Plain = CanvasGuildPanel.Guild.RankOf(guildMember);
        RichLevelText.Text = $"{guildMember.level}";
        raceBadge.Picture = SelvanePrefabManager.Instance?.FindRaceIcon(guildMember.race);
        raceBadge.Enabled = raceBadge.Picture is not null;
        raceText.Plain = raceBadge.Enabled ? "" : guildMember.race ?? "";
        RichStatusText.Text = guildMember.Presence;
        // The test for offline comes first, so IsAway counts only from status 1 upwards: status 0
        // gives offlineColor even when IsAway is set.
        RichStatusText.Colour = guildMember.status < 1 ? offlineColor : guildMember.IsAway ? awayColor : onlineColor;
    }

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (guildMember is null || guildPanel is null) return;
        SelvaneGuild.Instance!.SelectedMember = guildMember;
        if (pointer.Button == 0) guildPanel.ShowMemberPopup(guildMember);
        else guildPanel.HideMemberPopup();
    }
}
