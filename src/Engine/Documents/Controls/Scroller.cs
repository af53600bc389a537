namespace Diya;

/// <summary>The bar beside something that scrolls. Its thumb shows which part is seen and can be pulled.</summary>
public class Scroller : Control<float>
{
    public const string ClassName = "scroller";
    float low, high, page = 1, grip;

    public Scroller() : this(false) { }

    public Scroller(bool horizontal) : base(0)
    {
        Horizontal = horizontal;
        Classes.Add(ClassName);
        Classes.Add(horizontal ? "scroller--horizontal" : "scroller--vertical");
        AddInner(Thumb);
        On<PointerDown>(Grab);
        On<PointerMove>(Pull);
    }

    public Element Thumb { get; } = Part(new Element(), "scroller__thumb");
    public bool Horizontal { get; }

    public float Low
    {
        get => low;
        set => SetRange(value, high, page);
    }

    public float High
    {
        get => high;
        set => SetRange(low, value, page);
    }

    /// <summary>How much is seen at once, in the same measure as the value.</summary>
    public float Page
    {
        get => page;
        set => SetRange(low, high, value);
    }

    /// <summary>The length of the whole.</summary>
    float Whole => high - low + page;

    public void SetRange(float low, float high, float page)
    {
        if ((low, high, page) == (this.low, this.high, this.page)) return;
        this.low = low;
        this.high = MathF.Max(low, high);
        this.page = MathF.Max(1e-3f, page);
        // What is seen moves along when the end comes nearer: that is a change like any other.
        if (Limit(Value) != Value) Value = Limit(Value);
        else ShowValue();
    }

    /// <summary>Shows which part of the whole is seen, and hides when that is all of it.</summary>
    internal void Show(float offset, float whole, float seen, ScrollerVisibility visibility = ScrollerVisibility.Auto)
    {
        // Less than a unit more is rounding, not something to scroll to.
        var more = whole - seen >= 1 ? whole - seen : 0;
        SetRange(0, more, seen);
        if (Value != offset) SetSilently(offset);
        Style.Display = visibility == ScrollerVisibility.Always || visibility == ScrollerVisibility.Auto && more > 0 ? Display.Flex : Display.None;
    }

    protected override float Limit(float value) => MathF.Max(low, MathF.Min(high, value));

    protected override void ShowValue()
    {
        // A share of the track, less the same share of the thumb: so it ends with the track however short it may not become.
        var share = high > low ? (Value - low) / (high - low) * 100 : 0;
        Length place = Length.Percent(share), back = Length.Percent(-share), length = Length.Percent(page / Whole * 100);
        if (Horizontal)
        {
            Thumb.Style.Left = place;
            Thumb.Style.Width = length;
            Thumb.Style.Translate = new LengthPair(back, 0);
        }
        else
        {
            Thumb.Style.Top = place;
            Thumb.Style.Height = length;
            Thumb.Style.Translate = new LengthPair(0, back);
        }
    }

    void Grab(PointerDown press)
    {
        if (press.Button != 0) return;
        Capture(press.Pointer);
        var thumb = Along(Thumb.ToLocal(press.Position)) / Along(Thumb.Place.Size);
        // A press beside the thumb brings its middle there.
        grip = thumb is >= 0 and <= 1 ? thumb : 0.5f;
        MoveTo(press.Position);
        press.Stop();
    }

    void Pull(PointerMove move)
    {
        if (HasCapture(move.Pointer)) MoveTo(move.Position);
    }

    void MoveTo(Vector2 position)
    {
        var thumb = Along(Thumb.Place.Size);
        var value = low + (Along(ToLocal(position)) - grip * thumb) / (Along(Place.Size) - thumb) * (high - low);
        if (float.IsFinite(value)) Value = value;
    }

    float Along(Vector2 vector) => Horizontal ? vector.X : vector.Y;
}
