namespace Realm;

/// <summary>A character's standing before the gods. It rises with the level, and each of its ranks is worth a god point.</summary>
[Feature]
public sealed class Castes(World world) : Feature(world)
{
    const string Property = "pvpRankName";

    /// <summary>Counted through all castes; 0 before the first.</summary>
    public int RankOf(Player player) =>
        Math.Min(player.Level / Data.Int("levels for a rank"), Data.Texts("castes").Length * Data.Int("ranks of a caste"));

    /// <summary>"Seeker Level 2", which clients split at " Level "; empty without a rank.</summary>
    string NameOf(Player player)
    {
        if (RankOf(player) is not (> 0 and var rank)) return "";
        var (caste, within) = Math.DivRem(rank - 1, Data.Int("ranks of a caste"));
        return $"{Data.Texts("castes")[caste]} Level {within + 1}";
    }

    [On] void Introduce(Arriving arriving) => arriving.Player.Properties[Property] = NameOf(arriving.Player);

    [On]
    void Rise(Levelled deed)
    {
        var player = deed.Player;
        var name = NameOf(deed.Player);
        if (name == player.Properties.Find<string>(Property)) return;
        player.Set(Property, name);
        if (deed.Count > 0) player.Inform($"Your caste is now {name}. The gods will teach you a skill.");
    }
}
