using SkiaSharp;

namespace Diya;

/// <summary>A text on a canvas, plain or rich. It is translated as it is shown, so code reads back what it wrote.</summary>
public class CanvasLabel : CanvasGraphic, IBoxContent
{
    readonly TextBlock block = new();
    string text = "";
    bool isWorded;

    // The room for which the size of the letters was chosen.
    Vector2? fittedTo;
    float fittedSize;

    public CanvasLabel() => TakesPointer = false;

    /// <summary>Turns a text into the player's language.</summary>
    public static Func<string, string>? Translate { get; set; }

    public string Text { get => text; set => Write(value, isPlain: false); }

    /// <summary>Sets a text that shows letter for letter, without tags and untranslated: whatever somebody else has written.</summary>
    public string Plain { get => text; set => Write(value, isPlain: true); }

    public bool IsPlain { get; private set; }

    /// <summary>Everything but the colour, which is <see cref="CanvasGraphic.Colour"/>.</summary>
    public TextStyle Style { get; set => Reshape(ref field, value); } = new() { Size = 20, RichText = true };

    public Sides<float> Margin { get; set => Reshape(ref field, value); }

    /// <summary>When set, the letters shrink down to this size until the text has room.</summary>
    public float LeastFontSize { get; set => Reshape(ref field, value); }

    public string Font { get => Style.Family; set => Style = Style with { Family = value }; }
    public float FontSize { get => Style.Size; set => Style = Style with { Size = value > 0 ? MathF.Min(value, 1000) : Style.Size }; }
    public int Weight { get => Style.Weight; set => Style = Style with { Weight = value }; }
    public bool Italic { get => Style.Italic; set => Style = Style with { Italic = value }; }
    public TextAnchor Align { get => Style.Anchor; set => Style = Style with { Anchor = value }; }
    public bool Wrap { get => Style.Wrap; set => Style = Style with { Wrap = value }; }
    public bool Ellipsis { get => Style.Ellipsis; set => Style = Style with { Ellipsis = value }; }
    public bool Rich { get => Style.RichText; set => Style = Style with { RichText = value }; }
    public TextCase Case { get => Style.Case; set => Style = Style with { Case = value }; }
    public bool EqualFigures { get => Style.EqualFigures; set => Style = Style with { EqualFigures = value }; }
    public float LetterSpacing { get => Style.LetterSpacing; set => Style = Style with { LetterSpacing = value }; }
    public float LineHeight { get => Style.LineHeight; set => Style = Style with { LineHeight = value }; }
    public TextOutline Outline { get => Style.Outline; set => Style = Style with { Outline = value }; }
    public TextShadow Shadow { get => Style.Shadow; set => Style = Style with { Shadow = value }; }
    public Colour? FootColour { get => Style.FootColour; set => Style = Style with { FootColour = value }; }

    /// <summary>The text as it stands on the screen, without tags.</summary>
    public string ShownText => Block.Shown;

    /// <summary>How wide the text is in one line, with its margins.</summary>
    public float PreferredWidth => MathF.Ceiling(Sized(FontSize).Measure().X) + Margin.Along(BoxFit.Width);

    /// <summary>How high the text is at the width that the box has.</summary>
    public float PreferredHeight => MathF.Ceiling(Sized(FontSize).Measure(Room(Box.Size).Width).Y) + Margin.Along(BoxFit.Height);

    /// <summary>Where the letters stand, in the box's units.</summary>
    public Rect Letters
    {
        get
        {
            var box = Box.Rect;
            var letters = LettersFromTop;
            return new(box.X + letters.X, box.Bottom - letters.Bottom, letters.Width, letters.Height);
        }
    }

    /// <summary>The text in its place, from the upper left corner of the box.</summary>
    internal TextBlock Block
    {
        get
        {
            var room = Room(Box.Area.Size);
            if (LeastFontSize > 0 && fittedTo != room.Size) (fittedTo, fittedSize) = (room.Size, BestSize(room.Size));
            block.Area = room;
            return Sized(LeastFontSize > 0 ? fittedSize : FontSize);
        }
    }

    Rect LettersFromTop
    {
        get
        {
            var room = Block.Area;
            var size = block.Measure(room.Width);
            int column = (int)Align % 3, row = (int)Align / 3;
            return new(room.X + (room.Width - size.X) * column / 2, room.Y + (room.Height - size.Y) * row / 2, size.X, size.Y);
        }
    }

    /// <summary>Asks for the translation of every label again.</summary>
    public static void RefreshAll()
    {
        foreach (var label in Scenes.FindComponents<CanvasLabel>(inactive: true)) label.Reword();
    }

    float IBoxContent.Wanted(BoxFit side) => side == BoxFit.Width ? PreferredWidth : PreferredHeight;

    internal override Rect Reach(Rect area, float pictureScale) => text.Length == 0 ? default : LettersFromTop.Grown(Style.Reach);
    internal override void Paint(SKCanvas canvas, Rect area, float opacity, float pictureScale) => Block.Paint(canvas, opacity * ShownColour.A);

    private protected Vector2 FromTop(Vector2 local) => new(local.X - Box.Area.X, Box.Area.Bottom - local.Y);

    protected internal override void OnEnabled() => AskForRoom();
    protected internal override void OnDisabled() => AskForRoom();
    protected internal override void OnCopied(Component original) => Write(((CanvasLabel)original).text, ((CanvasLabel)original).IsPlain);

    void Write(string? value, bool isPlain)
    {
        value ??= "";
        if (text == value && IsPlain == isPlain) return;
        text = value;
        IsPlain = isPlain;
        Reword();
    }

    void Reshape<T>(ref T setting, T value)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value)) return;
        setting = value;
        Reword();
    }

    void Reword()
    {
        isWorded = false;
        fittedTo = null;
        Repaint();
        AskForRoom();
    }

    void AskForRoom()
    {
        if (Object?.Box is { Fit: not BoxFit.None } box) box.Unsettle();
    }

    Rect Room(Vector2 size) => Rect.FromEdges(Margin.Left, Margin.Top, size.X - Margin.Right, size.Y - Margin.Bottom);

    TextBlock Sized(float size)
    {
        if (!isWorded) block.Text = IsPlain || Translate is null ? text : Translate(text);
        isWorded = true;
        block.Style = Style with { Size = size, Colour = ShownColour.WithAlpha(1), RichText = Rich && !IsPlain, Case = Case.For(IsPlain) };
        return block;
    }

    float BestSize(Vector2 room)
    {
        var size = FontSize;
        for (; size > LeastFontSize; size--)
        {
            var needed = Sized(size).Measure(Wrap ? room.X : float.PositiveInfinity);
            if (needed.X <= room.X && needed.Y <= room.Y) break;
        }
        return MathF.Max(size, LeastFontSize);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => Translate = null;
}
