/*
 * Works out the weight a player carries and may carry, on arrival and again after each deal or new
 * level.
 */
namespace Realm;

/// <summary>Tells players what they carry, and what they could.</summary>
[Feature]
public sealed class Burden(World world) : Feature(world)
{
    /// <summary>
    /// A player of level 5 may carry 400 + 5 * 10 = 450.
    /// </summary>
    const int Back = 400, BackOfALevel = 10;

    [On]
    void Weigh(Arriving arriving) => arriving.Player.Properties.AddRow("", LoadOf(arriving.Player));

    [On]
    void Weigh(Dealt deal)
    {
        // A deal may concern a character who is away; the load is then worked out on arrival.
        if (World.FindPlayer(deal.Character.Id) is { } player) Tell(player);
    }

    [On]
    void Weigh(Levelled deed) => Tell(deed.Player);

    void Tell(Player player)
    {
        var load = LoadOf(player);
        // Sends nothing while both values are unchanged.
        if (load.Any(entry => !Equals(entry.Value, player.Properties.GetValueOrDefault(entry.Key)))) player.Set(load);
    }

    Properties LoadOf(Player player)
    {
        var carried = player.Belongings.Items.Where(static item => item.Spot.Area is Area.Bags or Area.Worn or Area.BagRow);
        return new()
        {
            ["weight"] = carried.Sum(item => (Ledger.FindDefinition(item)?.Int("weight") ?? 0) * item.Count),
            ["weight-max"] = Back + BackOfALevel * player.Level,
        };
    }
}
