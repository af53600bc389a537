namespace Realm;

// Crafts and what is gathered take no points: whoever works at one gets better at it.
public sealed partial class Skills
{
    const int HighestCraftLevel = 10, PiecesOfALevel = 10;

    [Saved("crafts")]
    sealed record Practice
    {
        /// <summary>By craft: how many pieces the player has made.</summary>
        public Dictionary<int, int> Pieces { get; init; } = [];
    }

    Definition[] Crafts => field ??= [.. World.Book["skills"].Where(IsCraft)];

    static bool IsCraft(Definition skill) => skill.Text("type") is "craft" or "gathering";

    /// <summary>Everybody begins with the first.</summary>
    public int CraftLevelOf(Player player, Definition craft) => Progress(player, craft).Level;

    public void Practise(Player player, Definition craft)
    {
        var pieces = player.State<Practice>().Pieces;
        pieces[craft.Id] = pieces.GetValueOrDefault(craft.Id) + 1;
        Tell(player);
    }

    /// <summary>Each level takes more pieces than the one before.</summary>
    static (int Level, int Pieces, int Most) Progress(Player player, Definition craft)
    {
        var level = 1;
        var pieces = player.State<Practice>().Pieces.GetValueOrDefault(craft.Id);
        for (; level < HighestCraftLevel && pieces >= level * PiecesOfALevel; level++) pieces -= level * PiecesOfALevel;
        return (level, Math.Min(pieces, level * PiecesOfALevel), level * PiecesOfALevel);
    }

    static Properties Describe(Player player, Definition craft)
    {
        var (level, pieces, most) = Progress(player, craft);
        return new() { ["ID"] = craft.Id, ["Current"] = level, ["Level"] = level, ["Max"] = HighestCraftLevel, ["Xp"] = pieces, ["XpMax"] = most };
    }
}
