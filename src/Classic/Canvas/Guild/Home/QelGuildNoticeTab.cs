namespace Selvane;

/// <summary>The message to everybody in the ashram.</summary>
public sealed class QelGuildNoticeTab : GuildPage
{
    public CanvasLabel motdText = null!;
    public CanvasField motdInput = null!;

    /// <summary>Holds the field and its button.</summary>
    public SceneObject motdEditGroup = null!;

    /// <summary>The message that the field last began with. Other news leaves what the player writes there.</summary>
    string? begunWith;

    protected override string[] News => [EVENTS.GUILD_UPDATE];

    protected override void Ask() => begunWith = null;

    public override void Fill()
    {
        motdText.Plain = Guild.Motd.Length > 0 ? Guild.Motd : "No message of the day set.";
        motdEditGroup.Active = May(SelvaneGuildRankPermission.setmotd);
        if (begunWith == Guild.Motd) return;
        begunWith = Guild.Motd;
        if (!motdInput.IsFocused) motdInput.SetSilently(Guild.Motd);
    }

    public void SaveMotd()
    {
        Guild.Command("setmotd", data: motdInput.Text);
        Home.Status("MOTD saved.");
    }
}
