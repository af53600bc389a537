using SkiaSharp;

namespace Diya;

public sealed partial class TextInput
{
    const float CaretWidth = 3;
    static readonly List<Rect> marks = [];

    readonly TextBlock block = new();
    // How far the text is moved to keep the caret in sight.
    Vector2 scrolled;

    /// <summary>Another text stands here, or it is shown in another way.</summary>
    internal void Changed()
    {
        if (owner.PlaceholderLabel is { } placeholder) placeholder.Style.Display = Text.Length + composed.Length > 0 ? Display.None : null;
        block.Text = ShownText;
        ShowCaret();
    }

    /// <summary>Moves the text until the caret is in sight.</summary>
    void ShowCaret()
    {
        var room = Arrange();
        if (room.IsEmpty) return;
        var caret = block.CaretAt(ShownCaret);
        var whole = block.Measure(room.Width);
        scrolled = new(
            Follow(scrolled.X, caret.X - block.Area.X, caret.X - block.Area.X + CaretWidth, whole.X + CaretWidth, room.Width),
            Follow(scrolled.Y, caret.Y - block.Area.Y, caret.Bottom - block.Area.Y, whole.Y, room.Height));
        owner.Scroller?.Show(scrolled.Y, whole.Y, room.Height);
        Arrange();
        if (HasFocus) TextEntry.Move(CaretOnScreen);
        Repaint();
    }

    /// <summary>The player looks at another part of a long text.</summary>
    internal void ScrollTo(float top)
    {
        scrolled.Y = top;
        Arrange();
        Repaint();
    }

    internal static float Follow(float scrolled, float start, float end, float whole, float room)
    {
        if (whole <= room) return 0;
        return Math.Clamp(start < scrolled ? start : end > scrolled + room ? end - room : scrolled, 0, whole - room);
    }

    /// <summary>Gives the text its place and style; returns the room there is.</summary>
    Rect Arrange()
    {
        var room = ContentArea;
        block.Area = new(room.X - scrolled.X, room.Y - scrolled.Y, room.Width, room.Height);
        return room;
    }

    int IndexAt(Vector2 local)
    {
        Arrange();
        return block.IndexAt(local);
    }

    void MoveLine(int lines, bool select)
    {
        Arrange();
        var caret = block.CaretAt(editor.Caret);
        var x = column ?? caret.X;
        var target = block.IndexAt(new(x, caret.Y + caret.Height * (0.5f + lines * 1.2f)));
        // From the first line up to the beginning, from the last one down to the end.
        if (block.CaretAt(target).Y == caret.Y) target = lines < 0 ? 0 : Text.Length;
        MoveCaret(target, select);
        column = x;
    }

    int LineEdge(float x)
    {
        Arrange();
        var caret = block.CaretAt(editor.Caret);
        return block.IndexAt(new(x, caret.Y + caret.Height / 2));
    }

    Rect CaretOnScreen
    {
        get
        {
            if (Panel is not { } panel) return default;
            var caret = ToPanelArea(block.CaretAt(ShownCaret));
            Vector2 foot = panel.ToScreen(new(caret.X, caret.Bottom)), top = panel.ToScreen(caret.Position);
            return new(foot.X, foot.Y, CaretWidth * panel.PixelsPerUnit, top.Y - foot.Y);
        }
    }

    void StartTyping()
    {
        if (WritesText) TextEntry.Start(CaretOnScreen, owner.Password, owner.Keypad == Keypad.Numbers);
        // Who comes by Tab means to write anew.
        if (IsWrittenAnew || !owner.MultiLine && (owner.States & ElementStates.FocusRing) != 0) editor.SelectAll();
        ShowCaret();
    }

    void StopTyping()
    {
        KeepComposed();
        TextEntry.Stop();
        editor.MoveTo(editor.Caret);
        Changed();
    }

    private protected override void RefreshText(Affects effects)
    {
        block.Style = TextLook with { RichText = false, Wrap = owner.MultiLine, Case = TextCase.None };
        ShowCaret();
    }

    /// <summary>Long texts scroll: the field's own size does not follow what is written.</summary>
    protected internal override Vector2 MeasureContent(float width) => new(0, block.CaretAt(0).Height);

    private protected override Rect ContentReach => Box.Grown(CaretWidth);

    private protected override void PaintContent(SKCanvas canvas, float opacity)
    {
        var room = Arrange();
        canvas.Save();
        canvas.ClipRect(new(room.X - CaretWidth, room.Y, room.Right + CaretWidth, room.Bottom));
        if (HasFocus && editor.HasSelection) Fill(canvas, editor.SelectionStart, editor.SelectionEnd, SelectionColour, opacity);
        block.Paint(canvas, opacity);
        if (HasFocus)
        {
            Underline(canvas);
            if (WritesText) PaintCaret(canvas, opacity);
        }
        canvas.Restore();
    }

    void PaintCaret(SKCanvas canvas, float opacity)
    {
        var grid = PixelGrid.Of(canvas);
        var caret = block.CaretAt(ShownCaret);
        var place = grid.Snap(new(caret.X, caret.Y, CaretWidth, caret.Height));
        canvas.DrawRect(place.X, place.Y, grid.Line(CaretWidth), place.Height, Paints.FillWith(CaretColour, opacity));
    }

    // Sheets say these as custom properties; a caret without colour is hidden.
    Colour CaretColour => Resolved.TryGet("--caret-color", out Colour colour) ? colour : block.Style.Colour;
    Colour SelectionColour => Resolved.TryGet("--selection-color", out Colour colour) ? colour : block.Style.Colour.WithAlpha(0.3f);

    void Fill(SKCanvas canvas, int from, int to, Colour colour, float opacity)
    {
        marks.Clear();
        block.AddSelection(from, to, marks);
        foreach (var area in marks) canvas.DrawRect(area.X, area.Y, area.Width, area.Height, Paints.FillWith(colour, opacity));
    }

    /// <summary>Draws a thin line below the text that is being composed, and a thick one below the part that is being chosen.</summary>
    void Underline(SKCanvas canvas)
    {
        if (composed.Length == 0) return;
        Underline(canvas, editor.Caret, editor.Caret + composed.Length, 1.5f);
        if (composedMarked > 0) Underline(canvas, ShownCaret, ShownCaret + composedMarked, 4);
    }

    void Underline(SKCanvas canvas, int from, int to, float width)
    {
        marks.Clear();
        block.AddSelection(from, to, marks);
        var thickness = PixelGrid.Of(canvas).Line(width);
        foreach (var area in marks) canvas.DrawRect(area.X, area.Bottom - thickness, area.Width, thickness, Paints.FillWith(block.Style.Colour));
    }
}
