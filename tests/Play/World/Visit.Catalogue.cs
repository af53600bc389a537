using Qel;
using Selvane;

namespace Tests;

// The catalogued windows.
public sealed partial class Visit
{
    /// <summary>The catalogue's vaults ask for the bank, and the answer would open the game's own vault over them.</summary>
    public static void DoWithoutTheVault() => QelVaultWindow.Instance?.Enabled = false;

    /// <summary>Gives the player some levels, a purse and things to carry, and has each piece of gear put on.</summary>
    public async Task Outfit(params string[] gear)
    {
        await Try("level 30");
        foreach (var kit in (string[])["money", "materials", "weapons"]) await Try($"kit {kit}");
        foreach (var name in gear)
        {
            await Try($"give {name}");
            await Answered();
            Inventory.Instance!.CarriedItems.First(item => item.name == name).Activate();
        }
        await Answered();
    }

    public async Task Befriend(params string[] companions)
    {
        foreach (var name in companions)
        {
            InRealm(world => world.Companion(name));
            await Answered();
            await Try($"as {name} befriend");
            await Agree();
        }
    }

    /// <summary>Begins quests of the realm, and marks them as the log's check box does.</summary>
    public async Task Track(params string[] titles)
    {
        foreach (var title in titles)
        {
            await Try($"quest {title}");
            await Game.Until(() => Quests.Instance!.questLogEntries.Exists(quest => quest.Title == title));
            var id = Quests.Instance!.questLogEntries.First(quest => quest.Title == title).QuestId!.ToLong();
            var lists = SelvaneSettings.Instance!.GetQuestListSelected();
            lists[Player.Oid] = [.. lists.GetValueOrDefault(Player.Oid) ?? [], id];
        }
    }

    /// <summary>What the two audits find in a window that is laid out.</summary>
    public static List<string> FlawsOf(QelWindowView view)
    {
        List<string> flaws = [];
        QelWindowAudit.Audit(view, flaws);
        QelLayoutAudit.Walk(view.Root, flaws, 0);
        return flaws.ConvertAll(flaw => $"{view.Id}: {flaw}");
    }
}
