using Selvane;

namespace Qel;

// Crafting passes: each crafts one recipe, out of those that the server names for it, at no cost.
public static partial class QelStarterPacks
{
    public const int CraftPassI = 508875, CraftPassII = 508876;

    const int MostCraftPasses = 8;
    /// <summary>Seconds between two questions, before the first answer and after it.</summary>
    const float AskScopeEvery = 5, RenewScopeEvery = 300;

    static readonly int[] craftPasses = [CraftPassI, CraftPassII];
    static double lastScopeAsk = double.NegativeInfinity;

    public static event Action? CraftScopeChanged;

    /// <summary>The recipes of each pass.</summary>
    public static Dictionary<int, HashSet<string>> CraftScope { get; private set; } = [];
    public static Dictionary<int, string> CraftPassName { get; private set; } = [];
    public static bool ScopeHeard { get; private set; }

    /// <summary>The passes that can craft a recipe, the lesser first.</summary>
    public static List<int> PassesFor(string? rid) => [.. craftPasses.Where(pass => CraftScope.GetValueOrDefault(pass)?.Contains(rid ?? "") is true)];

    /// <summary>May be called as often as one likes.</summary>
    public static void AskCraftScope()
    {
        if (Clock.UnscaledTime - lastScopeAsk < (ScopeHeard ? RenewScopeEvery : AskScopeEvery)) return;
        lastScopeAsk = Clock.UnscaledTime;
        Send("craftscope");
    }

    /// <summary><see cref="Answered"/> follows with the verb "craftpass". False while an earlier pass may still be used.</summary>
    public static bool CraftPass(string rid, int passItem) => Send("craftpass", $"{rid}|{passItem}");

    static void ReadCraftScope(ReplyReader reply)
    {
        CraftScope = [];
        CraftPassName = [];
        ScopeHeard = true;
        foreach (var i in reply.Rows("n").Take(MostCraftPasses))
        {
            var pass = reply.Int($"item{i}");
            CraftScope[pass] = [.. reply.Text($"rids{i}").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)];
            CraftPassName[pass] = reply.Text($"name{i}");
        }
        Listeners.Tell($"{Tag} scope listener", CraftScopeChanged);
    }
}
