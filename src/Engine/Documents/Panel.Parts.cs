namespace Diya;

/// <summary>The role of a part of a document, as the player sees it.</summary>
public enum PartKind
{
    /// <summary>A ground or a picture.</summary>
    Ground,
    Text, Control,
    /// <summary>More than half as wide and high as the screen: it lies behind the rest.</summary>
    Backdrop,
}

/// <param name="Area">Pixels from the top left.</param>
/// <param name="IsBlank">A control without a ground, such as an empty slot: it can be pressed, and what lies behind it is seen.</param>
public readonly record struct ShownPart(Rect Area, PartKind Kind, Element Element, bool IsBlank);

public sealed partial class Panel
{
    /// <summary>Fainter parts are on their way out, or a mere tint.</summary>
    const float FaintestPart = 0.25f;

    /// <summary>
    /// Adds all that the panel shows on the screen, from the back to the front: controls whole, texts as far as their letters reach. Allocates
    /// nothing once the list is as long as it gets.
    /// </summary>
    /// <param name="except">Leaves out what bears one of these classes, with all that is in it.</param>
    public void FindParts(List<ShownPart> into, params ReadOnlySpan<string> except)
    {
        if (Target is null) FindParts(Root, Affine.Move(0, 0), 1, new(0, 0, Pixels.X / PixelsPerUnit, Pixels.Y / PixelsPerUnit), into, except);
    }

    void FindParts(Element element, in Affine above, float opacity, Rect view, List<ShownPart> into, ReadOnlySpan<string> except)
    {
        var look = element.Now;
        opacity *= look.Opacity;
        if (look.Display == Display.None || !element.HasPlace || opacity < FaintestPart) return;
        foreach (var name in except)
            if (element.Classes.Has(name)) return;

        var inPanel = above * element.InParent;
        var area = Rect.Intersect(inPanel.Around(element.Box), view);
        if (look.Overflow != Overflow.Visible)
        {
            if (area.IsEmpty) return;
            view = area;
        }
        if (look.Visibility != Visibility.Hidden)
        {
            var isControl = IsControl(element) && !IsBackdrop(area);
            var hasGround = HasGround(look, opacity);
            if (isControl) Add(area, PartKind.Control, isBlank: !hasGround);
            // A field may have its label above it; all that belongs to a button is on it.
            if (isControl && hasGround && element is Button) return;
            if (element is TextElement { ShownText.Length: > 0 } text) Add(Rect.Intersect(inPanel.Around(text.Letters), view), PartKind.Text);
            else if (hasGround && !isControl) Add(area, PartKind.Ground);
        }
        foreach (var child in element.Inner) FindParts(child, inPanel, opacity, view, into, except);

        void Add(Rect part, PartKind kind, bool isBlank = false)
        {
            if (part is not { Width: > 1, Height: > 1 }) return;
            var scale = PixelsPerUnit;
            var pixels = new Rect(part.X * scale, part.Y * scale, part.Width * scale, part.Height * scale);
            into.Add(new(pixels, IsBackdrop(part) ? PartKind.Backdrop : kind, element, isBlank));
        }
    }

    static bool HasGround(StyleData look, float opacity) =>
        look.BackgroundColour.A * opacity >= FaintestPart || look.BackgroundImage != Diya.Picture.None && !look.BackgroundImage.IsGlow;

    bool IsBackdrop(Rect area) => area.Width * PixelsPerUnit > Pixels.X / 2 && area.Height * PixelsPerUnit > Pixels.Y / 2;

    static bool IsControl(Element element) =>
        !element.IgnoresPointer && element is Button or Toggle or TextField or DropDown or SliderOf<float> or SliderOf<int> or Dial;
}
