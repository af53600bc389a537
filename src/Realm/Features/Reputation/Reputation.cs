namespace Realm;

/// <summary>How each character stands with the factions.</summary>
[Feature]
public sealed class Reputation(World world) : Feature(world)
{
    [Saved("reputation")]
    sealed record Standing
    {
        /// <summary>By the faction's id.</summary>
        public Dictionary<int, int> Points { get; init; } = [];
    }

    public int Of(Player player, string faction) => player.State<Standing>().Points.GetValueOrDefault(IdOf(faction));

    public void Change(Player player, string faction, int by)
    {
        player.State<Standing>().Points[IdOf(faction)] = Of(player, faction) + by;
        player.Inform($"Your standing with {faction} has {(by < 0 ? "fallen" : "risen")} by {Math.Abs(by)}.");
    }

    int IdOf(string faction) => World.Book.Find("factions", faction)?.Id ?? throw new ArgumentException($"There is no faction \"{faction}\".");
}
