namespace Selvane;

/// <summary>A slider of the creation: it chooses one of a body's parts, or sets one of its shapes.</summary>
public sealed class ModularCharacterSlider : CanvasPart, ICreationSlider
{
    public CanvasLabel label = null!;
    public CanvasSlider slider = null!;

    public string dna { get; set; } = "";
    public string morphObjName { get; set; } = "";
    /// <summary>The shape's name in the body. The label has words for it.</summary>
    public string Label { get; set; } = "";

    public event Action<float> Changed { add => slider.Changed += value; remove => slider.Changed -= value; }

    /// <summary>Where there is nothing to choose there is no slider.</summary>
    public void SetRange(float lowest, float highest)
    {
        (slider.Low, slider.High) = (lowest, highest);
        Object.Active = highest > lowest;
    }

    public void Show(float value) => slider.SetSilently(value);

    public void Assign() => CharacterSelectionCreationManager.Instance?.RegisterModularCharacterSlider(this);

    protected override void OnDestroyed() => CharacterSelectionCreationManager.Instance?.ForgetModularCharacterSlider(this);
}
