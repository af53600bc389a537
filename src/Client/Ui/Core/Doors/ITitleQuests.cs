namespace Qel;

/// <summary>The service of the titles, as the quest book needs it.</summary>
public interface ITitleQuests
{
    /// <summary>The server's ids of all the quests that a title can begin.</summary>
    IEnumerable<int> ChainQuests();
}
