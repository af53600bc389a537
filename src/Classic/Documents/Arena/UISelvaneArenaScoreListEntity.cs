namespace Selvane;

/// <summary>A player's line on the board of a match.</summary>
public sealed class UISelvaneArenaScoreListEntity
{
    readonly Label PlyName, PlyScore, PlyKills, PlyDeaths, PlyDamageTaken, PlyDamageDealt;

    public UISelvaneArenaScoreListEntity(Element root)
    {
        (uiRoot, root.UserData) = (root, this);
        (PlyName, PlyScore, PlyKills) = (root.Need<Label>("name"), root.Need<Label>("score"), root.Need<Label>("kills"));
        (PlyDeaths, PlyDamageTaken) = (root.Need<Label>("deaths"), root.Need<Label>("damage-taken"));
        PlyDamageDealt = root.Need<Label>("damage-dealth");
    }

    public Element uiRoot { get; }

    public void Show(ArenaTeamPlayerEntry player)
    {
        PlyName.Plain = player.playerName;
        (PlyScore.Text, PlyKills.Text, PlyDeaths.Text) = ($"{player.score}", $"{player.kills}", $"{player.deaths}");
        (PlyDamageTaken.Text, PlyDamageDealt.Text) = ($"{player.damageTaken:N0}", $"{player.damageDealt:N0}");
    }
}
