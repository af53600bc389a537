/*
 * Shows what the next level still takes beside what the player carries, and passes on gifts and
 * the wish to level up. Each use builds a GuildLevelling from the current guild, so no figures are
 * kept here between calls.
 */
namespace Selvane;

/// <summary>The goods that the ashram gathers for its next level.</summary>
public sealed class QelGuildTributeTab : GuildPage
{
    public SceneObject resourceContent = null!;
    public CanvasGuildTributeRow resourceRowTemplate = null!;
    public CanvasButton levelUpButton = null!;

    /// <summary>Shown while there is nothing to gather.</summary>
    public SceneObject nothing = null!;

    readonly List<CanvasGuildTributeRow> rows = [];

    protected override string[] News => [EVENTS.GUILD_UPDATE, EVENTS.GUILD_RES_UPDATE, EVENTS.INVENTORY_UPDATE];

    static GuildLevelling Levelling => new(Guild);

    public override void Fill()
    {
        var levelling = Levelling;
        rows.Fit(resourceContent, resourceRowTemplate, levelling.Lines.Length);
        foreach (var (row, line) in rows.Zip(levelling.Lines)) row.Show(line, Guild.BagCount(line.Item));
        nothing.Active = levelling.Lines.Length == 0;
        levelUpButton.Object.Active = May(SelvaneGuildRankPermission.levelUp);
        // The right to level up decides whether the button is there, complete goods whether it can
        // be pressed.
        levelUpButton.Interactable = levelling.IsComplete;
    }

    public void Give(int item, long count)
    {
        // The message names the clamped count, not the one asked for, and appears only if Give
        // returns true.
        if (Levelling.Give(item, count)) Home.Status($"Donated {Levelling.Clamp(item, count)}× {Guild.ItemName(item)} (server verifies your bags).");
    }

    public void LevelUpClicked()
    {
        if (Guild.LevelUp()) Home.Status("Level up requested.");
    }
}
