using Qel;

namespace Selvane;

/// <summary>A member of the player's guild. A click tells what can be done about them.</summary>
public sealed class CanvasGuildMemberEntry : CanvasPart, IClickable
{
    public CanvasLabel RichNameText = null!, RichRankText = null!, RichLevelText = null!, RichStatusText = null!, raceText = null!;
    public Colour onlineColor = new(0, 1, 0), offlineColor = new(1, 0, 0), awayColor = new(0.5f, 0.5f, 0.5f);

    SelvaneGuildMember? guildMember;
    CanvasGuildPanel? guildPanel;

    public void SetGuildMemberDetails(SelvaneGuildMember guildMember, CanvasGuildPanel guildPanel)
    {
        (this.guildMember, this.guildPanel) = (guildMember, guildPanel);
        RichNameText.Plain = guildMember.name;
        RichRankText.Plain = SelvaneGuild.Instance?.Ranks.LastOrDefault(rank => rank.rankLevel == guildMember.rank)?.rankName ?? "";
        RichLevelText.Text = $"{guildMember.level}";
        raceText.Plain = guildMember.race ?? "";
        (RichStatusText.Text, RichStatusText.Colour) = guildMember.status switch
        {
            < 1 => ("Offline", offlineColor),
            1 => ("Online", onlineColor),
            _ => ("Away", awayColor),
        };
    }

    public void OnPointerClick(CanvasPointer pointer)
    {
        if (guildMember is null || guildPanel is null) return;
        SelvaneGuild.Instance?.SelectedMember = guildMember;
        if (pointer.Button == 0) guildPanel.ShowMemberPopup(guildMember);
        else guildPanel.HideMemberPopup();
    }
}
