using static System.FormattableString;
using Qel;

namespace Selvane;

/// <summary>The panel beside the full map: the tabs and the search of its list, and the facts about the pinned destination.</summary>
public sealed class OndaraMandalaPanel : CanvasPart
{
    public OndaraMinimap minimap = null!;
    public OndaraMapListPanel list = null!;
    public CanvasField? search;
    /// <summary>For places, people and prey.</summary>
    public List<CanvasToggle> tabs = [];
    public int initialTab = 1;
    public CanvasLabel? destName, destMeta, destHint, destDistance;
    public CanvasPicture? selectionPortrait;
    /// <summary>Holds the distance, and leaves its room to the others while there is none.</summary>
    public SceneObject? reach;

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
        list.PortraitAdded += () => Describe(shown.Goal, shown.Metres);
        Describe(null, 0);
    }

    /// <summary>The map opens with all that it knows, whatever was looked for the last time.</summary>
    protected override void OnEnabled() => search?.Text = "";

    protected override void OnFrame()
    {
        var goal = minimap.Pinned;
        var player = QelSafeClient.Player;
        var metres = goal is null || player is null ? 0 : (int)MathF.Round((goal.World - player.Position).Flat.Length);
        if ((goal, metres) != shown) Describe(goal, metres);
    }

    void Describe(Destination? goal, int metres)
    {
        shown = (goal, metres);
        selectionPortrait?.Object.Active = goal is not null;
        reach?.Active = goal is not null;
        selectionPortrait?.Picture = (goal is null ? null : list.PortraitOf(goal)) ?? Picture.None;
        if (goal is null)
        {
            destName?.Text = "No destination selected";
            destMeta?.Text = "Choose a place, person, or creature";
            return;
        }
        destName?.Plain = goal.Name;
        destMeta?.Text = RichText.Escape(OndaraMapWords.Describe(goal));
        destHint?.Text = "Pinned to your map";
        destDistance?.Text = Invariant($"{metres} m");
    }
}
