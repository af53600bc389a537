using SkiaSharp;

namespace Diya;

/// <summary>
/// An element that shows a text. What is shown comes from <see cref="Text"/> through translation and letter case, so code reads back what it wrote.
/// </summary>
public abstract class TextElement : Element
{
    readonly TextBlock block = new();
    string text = "";

    protected TextElement() => SetState(ElementStates.Empty, true);

    public string Text
    {
        get => text;
        set
        {
            // Records from elsewhere may hold nothing where a text belongs.
            value ??= "";
            IsPlain = false;
            if (ReferenceEquals(text, value) || text == value) return;
            var before = text;
            SetTextSilently(value);
            TextChanged(before);
        }
    }

    /// <summary>
    /// Sets a text that shows letter for letter, without tags and untranslated: every name, note or subject that somebody else has written.
    /// </summary>
    public string Plain
    {
        get => text;
        set
        {
            var before = text;
            text = value ?? "";
            IsPlain = true;
            if (text == before) return;
            RefreshShownText();
            TextChanged(before);
        }
    }

    /// <summary>Whether the text was last set through <see cref="Plain"/>.</summary>
    public bool IsPlain
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            RefreshText(Affects.Text);
            RefreshShownText();
        }
    }

    bool ReadsTags => RichText && !IsPlain;

    /// <summary>The text as it stands on the screen, without tags.</summary>
    public string ShownText => block.Shown;

    /// <summary>Reads tags such as <c>&lt;b&gt;</c> in the text.</summary>
    public bool RichText
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            RefreshText(Affects.Text);
        }
    } = true;

    /// <summary>Sets the text without telling anyone.</summary>
    public void SetTextSilently(string value)
    {
        text = value;
        RefreshShownText();
    }

    /// <summary>Called after <see cref="Text"/> was changed.</summary>
    protected virtual void TextChanged(string before)
    {
        if (Panel is null && !IsHeard<TextChange>()) return;
        var change = UiEvent.Take<TextChange>();
        change.Previous = before;
        change.Text = text;
        Send(change);
    }

    /// <summary>Turns a text into the player's language. Asked when a text is set or comes into a panel, and by <see cref="RefreshAll"/>.</summary>
    public static Func<TextElement, string, string>? Translate { get; set; }

    /// <summary>Turns a translated text into its final letter case.</summary>
    public static Func<TextElement, string, string>? SetCase { get; set; }

    /// <summary>
    /// The classes that translation and letter case look for: when an element gains or loses one, the texts in it are asked for again.
    /// </summary>
    public static HashSet<string> WordingClasses { get; } = [];

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        Translate = SetCase = null;
        WordingClasses.Clear();
    }

    /// <summary>Asks for the translation and letter case of every text again.</summary>
    public static void RefreshAll()
    {
        foreach (var panel in Panel.TopDown) RefreshFrom(panel.Root);
    }

    internal static void RefreshFrom(Element top)
    {
        (top as TextElement)?.RefreshShownText();
        foreach (var child in top.Inner) RefreshFrom(child);
    }

    // Which language and case a text has depends on where it stands.
    private protected override void EnterPanel() => RefreshShownText();

    void RefreshShownText()
    {
        var shown = text;
        if (Panel is not null && !IsPlain)
        {
            shown = Translate?.Invoke(this, shown) ?? shown;
            shown = SetCase?.Invoke(this, shown) ?? shown;
        }
        if (shown == block.Text) return;
        Repaint();
        block.Text = shown;
        SetState(ElementStates.Empty, shown.Length == 0);
        MarkLayout();
    }

    /// <summary>The text as it is set, in this element's local units.</summary>
    internal TextBlock Block
    {
        get
        {
            block.Area = ContentArea;
            return block;
        }
    }

    /// <summary>How large the text is when it may be so wide; wrapped, if the style wraps.</summary>
    public Vector2 MeasureText(float width = float.PositiveInfinity) => block.Measure(width);

    internal override float NarrowestContent => text.Length == 0 ? 0 : block.NarrowestWidth;

    protected internal override Vector2 MeasureContent(float width) => text.Length == 0 ? default : block.Measure(width);

    private protected override void RefreshText(Affects effects)
    {
        var look = TextLook;
        var before = block.Style.Case;
        block.Style = look with { RichText = ReadsTags, Case = look.Case.For(IsPlain) };
        // A title is translated in other letters than a caption.
        if (block.Style.Case != before) RefreshShownText();
        if ((effects & Affects.Text) != 0) MarkLayout();
    }

    protected internal override void Respond(UiEvent happened)
    {
        if (happened is not Click click || !ReadsTags || Block.LinkAt(click.LocalPosition) is not { } link) return;
        var tapped = UiEvent.Take<LinkClick>();
        tapped.Link = link;
        Send(tapped);
    }

    private protected override void PaintContent(SKCanvas canvas, float opacity)
    {
        if (block.Text.Length > 0) Block.Paint(canvas, opacity);
    }

    /// <summary>A text may be larger than its element, and its shadow and outline larger still.</summary>
    private protected override Rect ContentReach => block.Text.Length == 0 ? default : Letters.Grown(block.Style.Reach);

    internal override Rect Letters
    {
        get
        {
            if (block.Text.Length == 0) return default;
            var area = ContentArea;
            var size = block.Measure(area.Width);
            int column = (int)Now.TextAnchor % 3, row = (int)Now.TextAnchor / 3;
            return new(area.X + (area.Width - size.X) * column / 2, area.Y + (area.Height - size.Y) * row / 2, size.X, size.Y);
        }
    }
}
