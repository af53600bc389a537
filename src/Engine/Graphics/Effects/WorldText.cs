namespace Diya;

/// <summary>
/// A text that stands in the world like a sign. It shows to whoever looks along its forward direction, so a label that copies the camera's
/// rotation can always be read.
/// </summary>
public sealed class WorldText : Renderer
{
    /// <summary>Letters are laid out this many units high, whatever size they have in the world.</summary>
    const float LayoutSize = 48;

    static readonly ShaderProperty picture = "_MainTex";
    static readonly Colour dark = new(0.03f, 0.02f, 0.02f);
    static Material? plain;

    readonly TextBlock block = new() { Style = new() { Size = LayoutSize, RichText = true, Weight = 700, Anchor = TextAnchor.MiddleCentre } };
    readonly MeshWriter writer = new();
    readonly TextAtlas.Place place = new();

    /// <summary>May hold the tags of <see cref="RichText"/>.</summary>
    public string Text
    {
        get => block.Text;
        set
        {
            if (block.Text != value) place.Forget();
            block.Text = value;
        }
    }

    /// <summary>The height of the letters in tenths of a metre.</summary>
    public float Size { get; set; } = 2;

    /// <summary>Fading it costs nothing; another hue paints it anew.</summary>
    public Colour Colour
    {
        get;
        set
        {
            if (field.WithAlpha(1) != value.WithAlpha(1)) place.Forget();
            field = value;
        }
    } = Colour.White;

    public string Family { get => block.Style.Family; set => Restyle(block.Style with { Family = value }); }
    public int Weight { get => block.Style.Weight; set => Restyle(block.Style with { Weight = value }); }
    public bool Italic { get => block.Style.Italic; set => Restyle(block.Style with { Italic = value }); }
    /// <summary>From one line to the next, as a share of the letters' height; 0 for the typeface's own.</summary>
    public float LineHeight { get => block.Style.LineHeight / LayoutSize; set => Restyle(block.Style with { LineHeight = value * LayoutSize }); }
    /// <summary>Which part of the text stands at the object's place.</summary>
    public TextAnchor Anchor { get => block.Style.Anchor; set => Restyle(block.Style with { Anchor = value }); }

    /// <summary>The width of the dark line around the letters, from 0 to 1.</summary>
    public float Outline { get; set => Change(ref field, value); }
    /// <summary>Letters of one colour may have a line of another around them.</summary>
    public (Colour Letters, Colour Line) OtherOutline { get; set => Change(ref field, value); }

    /// <summary>Room at the left, top, right and foot, in metres, by which the text is shifted.</summary>
    public Vector4 Margin { get; set; }
    /// <summary>Lines are broken at this width, in metres; 0 for never.</summary>
    public float WrapWidth { get; set => Change(ref field, value); }

    /// <summary>In metres: it is drawn so much before its place, no larger than there. What stands as near to it does not cover it then.</summary>
    public float Ahead { get; set; }

    /// <summary>Metres for one unit of the layout.</summary>
    float Unit => Size * 0.1f / LayoutSize;

    /// <summary>How wide and high the text is, in metres below the object's scale.</summary>
    public Vector2 TextSize
    {
        get
        {
            if (Text.Length == 0) return default;
            Prepare();
            return block.Measure(Width) * Unit;
        }
    }

    float Width => WrapWidth > 0 && Unit > 0 ? WrapWidth / Unit : float.PositiveInfinity;

    /// <summary>Where the text lies, around the object's place.</summary>
    Rect Area
    {
        get
        {
            var size = TextSize;
            int column = (int)Anchor % 3, row = (int)Anchor / 3;
            return new(-size.X * column / 2 + (Margin.X - Margin.Z) / 2, -size.Y * (2 - row) / 2 + (Margin.W - Margin.Y) / 2, size.X, size.Y);
        }
    }

    public override Bounds Bounds
    {
        get
        {
            if (Text.Length == 0) return new(Object.Position, Vector3.Zero);
            var area = Area;
            return new Bounds(area.Centre, new(area.Width, area.Height, 0.01f)).Transformed(Object.ToWorld);
        }
    }

    void Change<T>(ref T setting, T value) where T : IEquatable<T>
    {
        if (!setting.Equals(value)) place.Forget();
        setting = value;
    }

    void Restyle(in TextStyle style)
    {
        if (style != block.Style) place.Forget();
        block.Style = style;
    }

    void Prepare() => block.Style = block.Style with
    {
        Colour = Colour.WithAlpha(1),
        Wrap = WrapWidth > 0,
        Outline = Outline > 0 ? new(Outline * LayoutSize * 0.4f, dark, OtherOutline) : default,
    };

    protected internal override void OnCreated() => Material ??= plain.Live() ?? (plain = new("Label"));

    /// <summary>Paints the letters large enough for how near the camera is. Called before anything is drawn.</summary>
    internal void PaintFor(Camera camera, in Frustum view)
    {
        // What stands beside or behind the camera would be painted as large as can be, and crowd out the rest.
        if (Text.Length == 0 || Colour.A <= 0 || !view.Meets(Bounds)) return;
        var away = MathF.Max(camera.Near, Vector3.Dot(Object.Position - camera.Object.Position, camera.Object.Forward));
        var height = camera.IsOrthographic ? camera.OrthographicSize : away * MathF.Tan(camera.FieldOfView * Maths.Radians / 2);
        var pixels = Size * 0.1f * MathF.Abs(Object.Scale.Y) / (2 * height) * camera.PixelArea.Height;
        if (place.Fits(pixels / LayoutSize)) return;
        Prepare();
        var size = block.Measure(Width);
        TextAtlas.Paint(place, block, size, pixels / LayoutSize);
    }

    internal override void Collect(DrawList list, in Viewpoint from)
    {
        if (Text.Length == 0 || !place.IsPainted || from.IsMirrored) return;
        var area = Area.Grown(block.Style.Reach * Unit);
        var tint = new Colour(Colour.A, Colour.A, Colour.A, Colour.A);
        writer.Begin();
        writer.Quad(new(area.X, area.Y), new(area.X, area.Bottom), new(area.Right, area.Bottom), new(area.Right, area.Y),
            place.InTexture, tint, tint);
        Overrides.Set(picture, TextAtlas.Texture);
        list.Add(this, writer.End(), Ahead > 0 ? Before(from.Eye) * Object.ToWorld : Object.ToWorld);
    }

    Matrix Before(Vector3 eye)
    {
        var nearness = MathF.Min(Ahead / MathF.Max(Vector3.Distance(eye, Object.Position), 0.01f), 0.5f);
        return Matrix.From(eye * nearness, Quaternion.Identity, Vector3.One * (1 - nearness));
    }
}
