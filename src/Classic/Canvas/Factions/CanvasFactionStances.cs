using Qel;

namespace Selvane;

/// <summary>How the player stands with every faction.</summary>
public sealed class CanvasFactionStances : CanvasWindowBase
{
    public CanvasFactionStancesSlot prefab = null!;
    /// <summary>Holds the rows.</summary>
    public SceneObject list = null!;
    /// <summary>Says that nobody knows the player yet.</summary>
    public SceneObject? nothing;

    readonly List<CanvasFactionStancesSlot> factions = [];
    readonly Wiring watching = new();

    public void UpdateDisplay()
    {
        if (QelSafeClient.Player is not { } player) return;
        var stances = FactionStance.AllOf(player);
        while (factions.Count < stances.Length) factions.Add(prefab.Object.Copy(list).Get<CanvasFactionStancesSlot>()!);
        foreach (var (place, row) in factions.Index())
        {
            row.Object.Active = place < stances.Length;
            if (row.Object.Active) row.UpdateDisplay(stances[place]);
        }
        nothing?.Active = stances.Length == 0;
    }

    protected override void Listen(Wiring wiring) => wiring.AtEnd(watching.Dispose);

    /// <summary>The player may have met another faction since the last time.</summary>
    protected override void Shown()
    {
        watching.Dispose();
        if (QelSafeClient.Player is { } player) watching.Properties(player, FactionStance.PropertiesOf(player), UpdateDisplay);
        UpdateDisplay();
    }

    protected override void Hidden() => watching.Dispose();
}
