namespace Selvane;

/// <summary>A slider with a title, for one part of a new character's body.</summary>
public sealed class UICustomizerSliderPropertyController : Element
{
    Label? title;
    IntegerSlider? slider;

    public event Action<int, string>? OnValueChanged;

    public string LabelClassSheet { get; set; } = "CustomizerProperty__displayTitle";
    public string SliderClassSheet { get; set; } = "CustomizerProperty__slider";
    /// <summary>A term to translate.</summary>
    public string DisplayName { get; private set; } = "Slider";
    /// <summary>Told with every change.</summary>
    public string PropertyName { get; private set; } = "";

    public int Min { get; private set; }
    public int Max { get; private set; }
    public int Value { get; private set; }

    public void SetDisplayName(string text) => DisplayName = text;
    public void SetPropertyName(string text) => PropertyName = text;

    /// <summary>Shown with the next <see cref="UpdateData"/>.</summary>
    public void SetRange(int min, int max) => (Min, Max) = (min, max);

    public void UpdateData()
    {
        createBaseLayout();
        title!.Text = Translations.Say(DisplayName);
        slider!.Low = Min;
        slider.High = Max;
        slider.SetSilently(Value);
    }

    public void SetValue(int value, bool notify)
    {
        Value = value;
        slider?.SetSilently(value);
        if (notify) OnValueChanged?.Invoke(value, PropertyName);
    }

    /// <summary>The last one is never drawn, unless it is the only one. A slider that is hidden keeps its value.</summary>
    public void SetRandomValue()
    {
        if (Displayed) SetValue(Min == Max ? Min : Chance.Range(Min, Max), notify: true);
    }

    protected override void OnLoaded() => UpdateData();

    void createBaseLayout()
    {
        if (title is null && (title = Find<Label>("display-title")) is null)
            Add(title = new() { Name = "display-title", Classes = { LabelClassSheet }, IgnoresPointer = true });
        if (slider is not null) return;
        if ((slider = Find<IntegerSlider>("item-slider")) is null) Add(slider = new() { Name = "item-slider", Classes = { SliderClassSheet } });
        slider.On<ValueChange<int>>(change => SetValue(change.Value, notify: true));
    }
}
