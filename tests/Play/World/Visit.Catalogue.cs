using Qel;
using Selvane;

namespace Tests;

// The catalogued windows.
public sealed partial class Visit
{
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

    /// <summary>What the two audits find in a window that is laid out.</summary>
    public static List<string> FlawsOf(QelWindowView view)
    {
        List<string> flaws = [];
        QelWindowAudit.Audit(view, flaws);
        QelLayoutAudit.Walk(view.Root, flaws, 0);
        return flaws.ConvertAll(flaw => $"{view.Id}: {flaw}");
    }
}
