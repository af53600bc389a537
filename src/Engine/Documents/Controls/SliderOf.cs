/*
 * Turns presses, drags and keys into a value between two bounds, shown by the place of a knob and
 * the length of a fill. The arithmetic runs in float; derived classes convert with ToFloat and
 * FromFloat. A press captures the pointer and stores the grip that later moves subtract, while
 * keys step from the current value. Both ways end in setting Value.
 */
namespace Diya;

/// <summary>The base of sliders, for whichever kind of number.</summary>
public abstract class SliderOf<T> : Control<T> where T : struct
{
    public const string ClassName = "slider";
    T low, high;
    bool vertical;
    Vector2 grip;

    protected SliderOf(T value, T low, T high) : base(value)
    {
        (this.low, this.high) = (low, high);
        Classes.Add(ClassName);
        Focusable = true;
        Track.Add(Fill);
        Track.Add(Knob);
        AddInner(Track);
        // Reads the bounds, so they are set first. It calls the derived ToFloat before the derived
        // constructor's body has run, so that conversion must not need anything set there.
        ShowValue();
        On<PointerDown>(Grab);
        On<PointerMove>(Pull);
    }

    public Element Track { get; } = Part(new Element(), "slider__track");
    public Element Fill { get; } = Part(new Element(), "slider__fill");
    public Element Knob { get; } = Part(new Element(), "slider__knob");

    public T Low
    {
        get => low;
        set
        {
            low = value;
            SetSilently(Value);
        }
    }

    public T High
    {
        get => high;
        set
        {
            high = value;
            SetSilently(Value);
        }
    }

    // Comes after the bounds, since layout documents set attributes in this order.
    public override T Value { get => base.Value; set => base.Value = value; }

    /// <summary>Stands upright, with the high end at the top.</summary>
    public bool Vertical
    {
        get => vertical;
        set
        {
            vertical = value;
            Classes.Set("slider--vertical", value);
            // ShowValue writes only the pair for the current direction, so the other pair would
            // keep its old percentage after a turn.
            Fill.Style.Width = Fill.Style.Height = Knob.Style.Left = Knob.Style.Bottom = null;
            ShowValue();
        }
    }

    protected abstract float ToFloat(T value);
    protected abstract T FromFloat(float value);
    protected abstract float KeyStep { get; }

    /// <summary>
    /// Low wins when the bounds are crossed: with low 5 and high 3, everything becomes 5.
    /// </summary>
    protected override T Limit(T value) => FromFloat(MathF.Max(ToFloat(low), MathF.Min(ToFloat(high), ToFloat(value))));

    protected override void ShowValue()
    {
        float from = ToFloat(low), to = ToFloat(high);
        // With bounds 0 and 10, a value of 3 gives 30 percent; an empty or crossed range gives 0
        // instead of dividing by zero.
        var place = Length.Percent(to > from ? (ToFloat(Value) - from) / (to - from) * 100 : 0);
        if (vertical) Fill.Style.Height = Knob.Style.Bottom = place;
        else Fill.Style.Width = Knob.Style.Left = place;
    }

    void Grab(PointerDown press)
    {
        if (press.Button != 0) return;
        Capture(press.Pointer);
        // The knob stays under the hand where it was taken; a press beside it brings it there.
        var knob = Knob.PanelArea;
        grip = knob.Contains(press.Position) ? press.Position - knob.Centre : default;
        MoveTo(press.Position);
    }

    void Pull(PointerMove move)
    {
        if (HasCapture(move.Pointer)) MoveTo(move.Position);
    }

    void MoveTo(Vector2 position)
    {
        var track = Track.ToLocal(position - grip);
        // Y grows downwards, so a press 50 down a track 200 high gives 0.75.
        var share = vertical ? 1 - track.Y / Track.Place.Height : track.X / Track.Place.Width;
        // A track without size gives no finite share, and the value stays. Beyond the ends, the
        // share is held to 0 or 1.
        if (float.IsFinite(share)) Value = FromFloat(ToFloat(low) + (ToFloat(high) - ToFloat(low)) * Maths.Clamp01(share));
    }

    protected internal override void Respond(UiEvent happened)
    {
        if (happened is not KeyDown { Modifiers: Modifiers.None } key) return;
        var now = ToFloat(Value);
        float? next = key.Key switch
        {
            Key.LeftArrow or Key.DownArrow => now - KeyStep,
            Key.RightArrow or Key.UpArrow => now + KeyStep,
            Key.PageDown => now - KeyStep * 4,
            Key.PageUp => now + KeyStep * 4,
            Key.Home => ToFloat(low),
            Key.End => ToFloat(high),
            _ => null,
        };
        // Other keys leave before Prevent, so the event stays unmarked.
        if (next is null) return;
        Value = FromFloat(next.Value);
        happened.Prevent();
    }
}
