/*
 * Lets the player pick one colour from a row of buttons and moves a selector onto the chosen one.
 * The state behind the colour and its tag is selectedIndex, which OnCreated sets from defaultIndex
 * and SelectIndex changes. Listeners hear of the colour at each change and again whenever the row
 * is enabled.
 */
namespace Selvane;

/// <summary>The colours in which a guild's name can be written.</summary>
public sealed class GuildColorSwatchRow : CanvasPart
{
    /// <summary>Buttons whose pictures bear the colours.</summary>
    public List<CanvasButton> swatches = [];

    /// <summary>Slides to the chosen one.</summary>
    public CanvasBox? selector;

    public int defaultIndex;
    public float slideDuration = 0.18f;

    int selectedIndex;
    Routine? slide;

    public event Action<Colour>? OnColorChanged;

    public Colour SelectedColor => Chosen?.Target?.Colour ?? Colour.White;

    CanvasButton? Chosen => swatches.ElementAtOrDefault(selectedIndex);

    /// <summary>The tag before a name that is to bear the colour.</summary>
    public string GetSelectedColorTag() => Chosen is null ? "" : $"<#{SelectedColor.ToHex().TrimStart('#')[..6]}>";

    public void SelectIndex(int i)
    {
        // Choosing the same colour again, or a place outside the row, neither moves the selector
        // nor raises the event.
        if (i == selectedIndex || i < 0 || i >= swatches.Count) return;
        selectedIndex = i;
        slide?.Stop();
        // While the row is active the selector keeps its place under its new parent, so its
        // AnchoredPosition is the way that Slide still has to go. This must therefore come before
        // the routine starts. An inactive row puts it there at once.
        PutSelector(keepsPlace: IsActive);
        if (IsActive) slide = StartRoutine(Slide());
        OnColorChanged?.Invoke(SelectedColor);
    }

    protected override void OnCreated()
    {
        // With no swatches the upper bound is held at 0, since Math.Clamp throws when it lies
        // below the lower one.
        selectedIndex = Math.Clamp(defaultIndex, 0, Math.Max(0, swatches.Count - 1));
        foreach (var (i, swatch) in swatches.Index()) swatch.Clicked += () => SelectIndex(i);
    }

    protected override void OnEnabled()
    {
        PutSelector(keepsPlace: false);
        OnColorChanged?.Invoke(SelectedColor);
    }

    void PutSelector(bool keepsPlace)
    {
        if (selector is null || Chosen is not { } chosen) return;
        selector.Object.SetParent(chosen.Object, keepsPlace);
        if (!keepsPlace) selector.AnchoredPosition = Vector2.Zero;
    }

    IEnumerator<Wait?> Slide()
    {
        if (selector is null) yield break;
        var from = selector.AnchoredPosition;
        for (var share = 0f; share < 1;)
        {
            // With a duration of 0.18 and frames of 0.045 seconds, share grows by a quarter each
            // time. A duration of 0 ends the slide in one step.
            share = slideDuration > 0 ? Math.Min(1, share + Clock.UnscaledStep / slideDuration) : 1;
            selector.AnchoredPosition = from * (1 - Easing.OutCubic(share));
            yield return null;
        }
    }
}
