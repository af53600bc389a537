namespace Realm;

/// <summary>The halls that the realm offers, and the board on which players find company for them.</summary>
[Feature]
public sealed partial class Dungeons(World world) : Feature(world)
{
    const string Ext = "sv.QEL_DUNGEON";

    [Request(Ext, "verb", "status")]
    void TellOffer(Player player)
    {
        var halls = Data.Parts("halls");
        var offer = new Properties { ["enabled"] = true, ["n"] = halls.Length };
        foreach (var (d, hall) in halls.Index())
        {
            var tiers = hall.Parts("tiers");
            (offer[$"d{d}_key"], offer[$"d{d}_name"], offer[$"d{d}_mode"]) = (hall.Text("key"), hall.Name, "RUN");
            (offer[$"d{d}_min"], offer[$"d{d}_roster"], offer[$"d{d}_tiers"]) = (hall.Int("least level"), Party.MostMembers, tiers.Length);
            foreach (var (t, tier) in tiers.Index())
                (offer[$"d{d}_t{t}_tier"], offer[$"d{d}_t{t}_name"], offer[$"d{d}_t{t}_min"]) = (t, tier.Name, tier.Int("least level"));
        }
        player.Tell("qelDungeon.snapshot", offer);
    }

    /// <summary>A region of the world has the one tier 0.</summary>
    bool IsPlace(string key, int tier) => key.StartsWith("MAP_", StringComparison.Ordinal)
        ? tier == 0
        : Array.Exists(Data.Parts("halls"), hall => hall.Text("key") == key && tier >= 0 && tier < hall.Parts("tiers").Length);
}
