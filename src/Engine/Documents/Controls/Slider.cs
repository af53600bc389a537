namespace Diya;

/// <summary>A number between two bounds, set by pulling a knob, by a press on the track or by keys.</summary>
public class Slider : SliderOf<float>
{
    public Slider() : base(0, 0, 1) { }

    /// <summary>How far one key press goes; a twentieth of the range when 0.</summary>
    public float Step { get; set; }

    protected override float ToFloat(float value) => value;
    protected override float FromFloat(float value) => value;
    protected override float KeyStep => Step > 0 ? Step : (High - Low) / 20;
}

/// <summary>A whole number between two bounds.</summary>
public class IntegerSlider : SliderOf<int>
{
    public IntegerSlider() : base(0, 0, 10) { }

    protected override float ToFloat(int value) => value;
    protected override int FromFloat(float value) => (int)MathF.Round(value);
    protected override float KeyStep => 1;
}
