/*
 * Offers ready swatches and an optional picker for the body colour that dna names.
 * ModularCharacterDnaPanel sets dna and the picker before it calls Assign, which registers the
 * panel with the manager.
 */
namespace Selvane;

/// <summary>A panel of the creation for one of a body's colours.</summary>
public sealed class ModularCharacterColor : CanvasPart, ICreationColourPanel
{
    public CanvasLabel label = null!;
    /// <summary>Their pictures bear the colours.</summary>
    public List<CanvasButton> colors = [];
    public SceneObject? pickerCanvas;
    public CanvasColourPicker? picker;

    public string dna { get; set; } = "";

    /// <summary>
    /// Passed straight on to the picker; subscribing while there is none has no effect, so the
    /// picker must be set first.
    /// </summary>
    public event Action<Colour> Picked { add => picker?.Changed += value; remove => picker?.Changed -= value; }

    public void Assign() => CharacterSelectionCreationManager.Instance?.RegisterModularCharacterPicker(this);
    public void AdjustColor(Colour colour) => CharacterSelectionCreationManager.Instance?.ModularCharacterSetColor(dna, colour);

    public void PickerClicked()
    {
        // The picker may lie where the button was.
        Router.CountOnce();
        pickerCanvas?.Active = !pickerCanvas.Active;
    }

    public void ShowInPicker(Colour colour) => picker?.SetSilently(colour);

    public void ShowSwatches(IReadOnlyList<ByteColour> palette)
    {
        foreach (var (place, swatch) in colors.Index())
        {
            // With five buttons and a palette of three, the last two are hidden.
            swatch.Object.Active = place < palette.Count;
            if (place < palette.Count) swatch.Target!.Colour = palette[place];
        }
    }
}
