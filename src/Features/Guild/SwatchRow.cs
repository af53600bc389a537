/*
 * Shows colours as a row of buttons, keyed by their index, and hands the index of a tapped one to
 * the callback. A tap does not move the mark by itself; that takes another Show with the new
 * index.
 */
namespace Qel;

/// <summary>Colours to choose from.</summary>
public sealed class SwatchRow(Element host, Action<int> choose)
{
    sealed record Swatch(int Index, Colour Colour, string Hint, bool IsOn);

    readonly KeyedList<int, Swatch> swatches = new(host, "guild/swatch", static one => one.Index, static (button, shown) =>
    {
        button.Tooltip = shown.Hint;
        button.Classes.Set("gl__sw--on", shown.IsOn);
        button.Need("colour").Style.BackgroundColour = shown.Colour;
    })
    {
        SelectedClass = null,
        Clicked = (chosen, _) =>
        {
            QelUIAudio.Tick();
            choose(chosen.Index);
        },
    };

    /// <summary>
    /// The key is the place in the sequence. An index that no colour has, such as -1, marks none.
    /// </summary>
    public void Show(IEnumerable<(Colour Colour, string Hint)> colours, int chosen) =>
        swatches.Show(colours.Select((one, index) => new Swatch(index, one.Colour, one.Hint, index == chosen)));

    /// <summary>The shades in which a guild's mark can be painted.</summary>
    public void ShowShades(IEnumerable<Colour> palette, int chosen) =>
        Show(palette.Select(static (colour, index) => (colour, index == 0 ? "As painted" : $"Shade {index}")), chosen);
}
