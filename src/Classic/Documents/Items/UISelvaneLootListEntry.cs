using Qel;

namespace Selvane;

/// <summary>A row with one thing to take. A click takes it, and under the pointer its card opens.</summary>
public sealed class UISelvaneLootListEntry : Element
{
    FoundThing? shown;

    public UISelvaneLootListEntry()
    {
        On<Click>(_ => shown?.Take());
        On<MouseEnter>(_ => shown?.Item?.ShowUITooltip(this));
        On<MouseLeave>(_ => UISelvaneTooltip.Instance?.Hide());
    }

    /// <summary>Whether the name has the colour of the quality as well.</summary>
    public bool NamesItsQuality { get; set; }

    public void Show(FoundThing thing)
    {
        shown = thing;
        var colour = SelvaneSettings.Instance?.ItemQualityColor(thing.Quality);
        var name = Need<Label>("item-name");
        name.Plain = thing.Name;
        name.Style.Colour = NamesItsQuality ? colour : null;
        Need<Label>("count-label").Text = thing.Count > 1 ? $"{thing.Count}" : "";
        var frame = Need("item-quality");
        frame.Style.Tint = frame.Style.BorderColour = colour;
        LateIcon.Show(Need("item-icon"), thing.Icon);
    }
}
