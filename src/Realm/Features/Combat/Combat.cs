namespace Realm;

/// <summary>Health, mana and the moves of a fight.</summary>
[Feature]
public sealed class Combat(World world) : Feature(world)
{
    readonly int dodge = world.Book.Sheet("settings").Link("dodge", "abilities");
    readonly Dictionary<long, long> struck = [];

    [On]
    static void Rest(Arriving arriving)
    {
        var facts = arriving.Player.Properties;
        (facts["health"], facts["health-max"], facts["mana"], facts["mana-max"]) = (100, 100, 50, 50);
    }

    /// <summary>Whom a player has asked to strike, and not yet to stop; 0 for nobody.</summary>
    public long StruckBy(Player player) => struck.GetValueOrDefault(player.Id);

    [On]
    void Engage(Attack attack) => struck[attack.Player.Id] = attack.Starts ? attack.Target : 0;

    [On]
    void TellSettings(Entered entered) => entered.Player.Tell("combatSettings", new() { ["DevMode"] = true, ["dodge"] = dodge });

    /// <summary>Clients tell this by themselves. Nothing here depends on it.</summary>
    [Request("sv.SET_BLOCK")]
    static void Overhear() { }
}
