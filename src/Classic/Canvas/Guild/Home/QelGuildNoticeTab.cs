namespace Selvane;

/// <summary>What everybody in the ashram should know.</summary>
public sealed class QelGuildNoticeTab : GuildPage
{
    public CanvasLabel motdText = null!;
    public CanvasField motdInput = null!;

    /// <summary>Holds the field and its button.</summary>
    public SceneObject motdEditGroup = null!;

    protected override string[] News => [EVENTS.GUILD_UPDATE];

    public override void Fill()
    {
        motdText.Plain = Guild.Motd.Length > 0 ? Guild.Motd : "No message of the day set.";
        motdEditGroup.Active = May(SelvaneGuildRankPermission.setmotd);
        // News must not take the pen out of the player's hand.
        if (!motdInput.IsFocused) motdInput.SetSilently(Guild.Motd);
    }

    public void SaveMotd()
    {
        Guild.Command("setmotd", data: motdInput.Text);
        Home.Status("MOTD saved.");
    }
}
