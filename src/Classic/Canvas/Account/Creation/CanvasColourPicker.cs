namespace Selvane;

/// <summary>Any colour, out of its hue, its strength and its brightness.</summary>
public sealed class CanvasColourPicker : CanvasPart
{
    public CanvasSlider hue = null!, strength = null!, brightness = null!;
    public CanvasPicture? sample;

    public event Action<Colour>? Changed;

    public Colour Chosen => Colour.FromHsv(hue.Value, strength.Value, brightness.Value);

    public void SetSilently(Colour colour)
    {
        var (h, s, v) = colour.ToHsv();
        hue.SetSilently(h);
        strength.SetSilently(s);
        brightness.SetSilently(v);
        sample?.Colour = Chosen;
    }

    /// <summary>One of the sliders was moved.</summary>
    public void Mix()
    {
        sample?.Colour = Chosen;
        Changed?.Invoke(Chosen);
    }
}
