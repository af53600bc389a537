/*
 * Wraps one row of the score board: the constructor finds the labels once, and each Show
 * overwrites them all with a player's present figures.
 */
namespace Selvane;

/// <summary>A player's line on the board of a match.</summary>
public sealed class UISelvaneArenaScoreListEntity
{
    readonly Label PlyName, PlyScore, PlyKills, PlyDeaths, PlyDamageTaken, PlyDamageDealt;

    public UISelvaneArenaScoreListEntity(Element root)
    {
        uiRoot = root;
        // The board is handed only the element when it fills a row, and gets back to this object
        // through here.
        root.UserData = this;
        PlyName = root.Need<Label>("name");
        PlyScore = root.Need<Label>("score");
        PlyKills = root.Need<Label>("kills");
        PlyDeaths = root.Need<Label>("deaths");
        PlyDamageTaken = root.Need<Label>("damage-taken");
        PlyDamageDealt = root.Need<Label>("damage-dealth");
    }

    public Element uiRoot { get; }

    public void Show(ArenaTeamPlayerEntry player)
    {
        PlyName.Plain = player.playerName;
        PlyScore.Text = $"{player.score}";
        PlyKills.Text = $"{player.kills}";
        PlyDeaths.Text = $"{player.deaths}";
        // Damage is written in whole numbers with the culture's group separators: 12345.6 becomes
        // 12,346 in English.
        PlyDamageTaken.Text = $"{player.damageTaken:N0}";
        PlyDamageDealt.Text = $"{player.damageDealt:N0}";
    }
}
