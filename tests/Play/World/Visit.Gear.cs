using Qel;
using Selvane;

namespace Tests;

// Weapons that glow.
public sealed partial class Visit
{
    /// <summary>Puts something on until it has lost so many hundredths of its durability, and takes it off again.</summary>
    public async Task WearDown(string name, int percent)
    {
        Carried(name).Activate();
        await Answered();
        await Try($"wear {percent}");
        Inventory.EquippedItems.Values.First(item => item.name == name).Activate();
        await Answered();
    }

    /// <summary>The materials of the shells that show on somebody.</summary>
    public static string[] GlowsOn(SelvaneObjectNode who) => [.. ShellsOn(who).Select(shell => shell.Material!.Name)];

    public static Renderer[] ShellsOn(SelvaneObjectNode who) =>
        [.. who.SceneObject!.GetAllInChildren<Renderer>().Where(renderer => renderer.Name == QelWeaponGlow.ShellName)];

    /// <summary>Waits until just these rows of the table show, in any order.</summary>
    public Task Glows(SelvaneObjectNode who, params int[] rows) => Game.Until(
        () => GlowsOn(who).Select(name => int.Parse(name.Split('_')[1], provider: null)).Distinct().Order().SequenceEqual(rows.Order()),
        what: $"{who.Name} glows as [{string.Join(", ", rows)}]");

    public async Task Wield(string weapon, int enchanted = 0)
    {
        (await Receive(weapon)).Activate();
        await Answered();
        await Try($"enchant {enchanted}");
    }

    /// <summary>Another player, who holds a weapon.</summary>
    public async Task<SelvaneObjectNode> BringArmed(string name, Vector3 away, string weapon, int enchanted, int patron = 0)
    {
        var armed = await Bring(name, away, (world, companion) =>
        {
            world.Try(companion, "level 120");
            world.Try(companion, $"patron {patron}");
            world.Try(companion, "give " + weapon);
            companion.Use(companion.Belongings.Items.Last(item => world.Ledger.DefinitionOf(item).Name == weapon));
            world.Try(companion, $"enchant {enchanted}");
        });
        // The body may be there before all that it wears.
        await Answered();
        return armed;
    }

    /// <summary>What another player's client would send when one of the patron's switches is used.</summary>
    public Task Switch(string name, string verb, bool on)
    {
        InRealm(world => world.Companion(name).Ask(QelPatronState.Subtype, new() { ["verb"] = verb, ["data"] = on ? "1" : "0" }));
        return Answered();
    }
}
