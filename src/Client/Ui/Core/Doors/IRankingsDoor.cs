namespace Qel;

/// <summary>The lists of the best players and guilds.</summary>
public interface IRankingsDoor
{
    void OpenRankings();
}
