namespace Realm;

/// <summary>Health, mana and the moves of a fight.</summary>
[Feature]
public sealed class Combat(World world) : Feature(world)
{
    readonly int dodge = world.Book.Sheet("settings").Link("dodge", "abilities");

    [On]
    static void Rest(Arriving arriving)
    {
        var facts = arriving.Player.Properties;
        (facts["health"], facts["health-max"], facts["mana"], facts["mana-max"]) = (100, 100, 50, 50);
    }

    [On]
    void TellSettings(Entered entered) => entered.Player.Tell("combatSettings", new() { ["DevMode"] = true, ["dodge"] = dodge });

    /// <summary>Clients tell this by themselves. Nothing here depends on it.</summary>
    [Request("sv.SET_BLOCK")]
    static void Overhear() { }
}
