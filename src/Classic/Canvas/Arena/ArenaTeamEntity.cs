/*
 * Fills one row of the score board from a player's entry, with the two damage numbers grouped by
 * thousands, so that 12345 reads 12,345 in an English culture.
 */
namespace Selvane;

/// <summary>A player's line on the board of a match.</summary>
public sealed class ArenaTeamEntity : CanvasPart
{
    public CanvasLabel PlyName = null!, PlyScore = null!, PlyKills = null!, PlyDeaths = null!, PlyDamageTaken = null!, PlyDamageDealt = null!;

    public void Show(ArenaTeamPlayerEntry player)
    {
        PlyName.Plain = player.playerName;
        PlyScore.Text = $"{player.score}";
        PlyKills.Text = $"{player.kills}";
        PlyDeaths.Text = $"{player.deaths}";
        PlyDamageTaken.Text = $"{player.damageTaken:N0}";
        PlyDamageDealt.Text = $"{player.damageDealt:N0}";
    }
}
