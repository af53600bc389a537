using static System.FormattableString;
using Qel;

namespace Selvane;

// What the map wears in each of its sizes, and the lines that go with it.
public sealed partial class OndaraMinimap
{
    /// <summary>They follow the map's size by their anchors.</summary>
    public List<SceneObject> compactDress = [], fullDress = [];
    public CanvasLabel? titleLabel, journeyLabel, autoPathLabel;
    public CanvasButton? autoPathButton;
    public CanvasPicture? dayNightBadge;
    public Picture? dayIcon, nightIcon;

    OndaraDayNightCycle? sky;

    public void Close()
    {
        if (IsFullMap) ToggleFullMap();
    }

    void Dress()
    {
        foreach (var part in compactDress) part.Active = !IsFullMap;
        foreach (var part in fullDress) part.Active = IsFullMap;
        circleMask?.IsRound = !IsFullMap;
        face.IsRadar = !IsFullMap;
        titleLabel?.Text = MapChart.DisplayName;
        marksAt = 0;
    }

    void WriteJourney(Vector3 here)
    {
        autoPathButton?.Interactable = Pinned is not null;
        autoPathLabel?.Text = Pinned is null ? "Select a destination" : "Auto-path here";
        journeyLabel?.Object.Active = Pinned is not null && !IsFullMap;
        if (Pinned is not null) journeyLabel?.Plain = Invariant($"{Pinned.Name}   {MathF.Round((Pinned.World - here).Flat.Length)}m");
        sky = sky.Live() ?? Scenes.FindComponent<OndaraDayNightCycle>(inactive: true);
        // No sun stands over a cave.
        dayNightBadge?.Picture = (sky is null ? null : sky.IsDaytime ? dayIcon : nightIcon) ?? Picture.None;
    }
}
