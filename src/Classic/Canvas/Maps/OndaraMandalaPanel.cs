using static System.FormattableString;
using Qel;

namespace Selvane;

/// <summary>What stands beside the full map: the tabs and the search of its list, and what is known of the pinned destination.</summary>
public sealed class OndaraMandalaPanel : CanvasPart
{
    public OndaraMinimap minimap = null!;
    public OndaraMapListPanel list = null!;
    /// <summary>For places, people and prey.</summary>
    public List<CanvasToggle> tabs = [];
    public int initialTab = 1;
    public CanvasLabel? destName, destMeta, destHint, destDistance;
    public CanvasPicture? selectionPortrait;

    (Destination? Goal, int Metres) shown = (null, -1);

    protected override void OnStarted()
    {
        foreach (var (place, tab) in tabs.Index())
        {
            tab.Changed += isOn =>
            {
                if (isOn) list.SetFilter((QelWayfinderWindow.Tab)place);
            };
        }
        tabs[initialTab].IsOn = true;
        Describe(null, 0);
    }

    protected override void OnFrame()
    {
        var (goal, player) = (minimap.Pinned, QelSafeClient.Player);
        var metres = goal is null || player is null ? 0 : (int)MathF.Round((goal.World - player.Position).Flat.Length);
        if ((goal, metres) != shown) Describe(goal, metres);
    }

    void Describe(Destination? goal, int metres)
    {
        shown = (goal, metres);
        selectionPortrait?.Enabled = goal is not null;
        selectionPortrait?.Picture = (goal is null ? null : list.PortraitOf(goal)) ?? Picture.None;
        destName?.Plain = goal?.Name ?? "No destination selected";
        destMeta?.Plain = goal?.Sub ?? "Choose a place, person, or creature";
        destHint?.Text = goal is null ? "" : "Pinned to your map";
        destDistance?.Text = goal is null ? "" : Invariant($"{metres} m");
    }
}
