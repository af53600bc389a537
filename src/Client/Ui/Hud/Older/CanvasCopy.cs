/*
 * Turns one canvas box into one styled element, while QelHudContext.Copy walks the tree and adds
 * each result to its parent's copy. Place sets where the element lies, ArrangeChildren how its
 * children will be laid out, Write and Paint how it looks. Place and ArrangeChildren are two
 * halves of one layout: a child of an arranger gets a size but no position, and relies on the flex
 * settings of its parent's copy. No link to the canvas is kept, so later changes reach the copy
 * through QelHudContext.FollowCanvas or a module.
 */
namespace Qel;

/// <summary>
/// Makes elements of a document from those of a canvas: each in the same place, with the same look, and moving with the same edge of its
/// parent.
/// </summary>
static class CanvasCopy
{
    /// <summary>On whatever does something at a click; nothing else takes the pointer.</summary>
    public const string ButtonClass = "btn";

    /// <summary>Where something lies along one side of its parent. What is null follows from the others.</summary>
    readonly record struct Span(Length? Near, Length? Far, Length? Size, float Shift = 0, float ShiftInSizes = 0);

    public static Element Of(CanvasBox original)
    {
        var label = original.Get<CanvasLabel>();
        var copy = label is null ? new Element() : new Label(label.Text);
        copy.Name = original.Name;
        copy.IgnoresPointer = true;
        // FollowCanvas acts only when Active differs from what it was at the time of copying, so
        // the copy has to start out in that same state.
        copy.Displayed = original.Object.Active;
        copy.Tooltip = original.Get<Selvane.CanvasMiniTooltipEvent>()?.dectName ?? "";
        Place(original, copy.Style);
        ArrangeChildren(original, copy.Style);
        // There a turn goes the other way round.
        if (original.Object.LocalAngles.Z is not 0 and var turn) copy.Style.Rotate = -turn;
        if (label is not null) Write(label, copy.Style);
        if (original.Get<CanvasPicture>() is { } picture) Paint(picture, copy.Style);
        if (original.Get<CanvasMask>() is not null) copy.Style.Overflow = Overflow.Hidden;
        if (original.Get<CanvasButton>() is not null) TakePointer(copy);
        return copy;
    }

    /// <summary>
    /// QelHudContext.Claim calls this as well, for elements whose original need not be a button. It
    /// only lets the pointer in; the caller wires the click.
    /// </summary>
    public static void TakePointer(Element copy)
    {
        copy.IgnoresPointer = false;
        copy.Classes.Add(ButtonClass);
    }

    static void Place(CanvasBox box, Style style)
    {
        var (fitsWidth, fitsHeight) = ((box.Fit & BoxFit.Width) != 0, (box.Fit & BoxFit.Height) != 0);
        // A loose box is placed by its anchors even when its parent has an arranger.
        if (!box.IsLoose && box.Parent?.Get<CanvasArranger>() is { } arranger)
        {
            var size = arranger is CanvasGrid grid ? grid.Cell : box.SizeOffset;
            var stack = arranger as CanvasStack;
            // Flex layout may squeeze items when room is short; with no shrinking, the sizes set
            // below hold.
            style.Shrink = 0;
            style.Grow = box.Grow;
            // A side stays unset when the content decides it (fit) or the stack does. In a row, a
            // box with Grow above 0 gets no width, and one in a stretching stack gets no height
            // unless the parent itself fits its height. A grid is no stack, so its cell size
            // counts unless the box fits.
            if (!fitsWidth && !IsGivenBy(stack, isAlong: stack is { IsRow: true }, BoxFit.Width, box)) style.Width = size.X;
            if (!fitsHeight && !IsGivenBy(stack, isAlong: stack is { IsRow: false }, BoxFit.Height, box)) style.Height = size.Y;
            return;
        }
        style.Position = Placement.Absolute;
        var lower = box.LowerAnchor;
        var upper = box.UpperAnchor;
        var pivot = box.Pivot;
        var at = box.AnchoredPosition;
        var offset = box.SizeOffset;
        // With anchors apart, size is what the box adds to the distance between them: anchors 0
        // and 1, pivot 0.5, at 0 and size -20 leave 10 free on both sides. With both anchors at
        // 0.5 and size 40, it starts at 50% with a shift of -20. The vertical call swaps and
        // mirrors the anchors and turns the sign: anchors and pivot at 1 with a position of -12
        // become a top of 12.
        var across = Along(lower.X, upper.X, pivot.X, at.X, fitsWidth ? null : offset.X);
        // A document counts from its top.
        var down = Along(1 - upper.Y, 1 - lower.Y, 1 - pivot.Y, -at.Y, fitsHeight ? null : offset.Y);
        style.Left = across.Near;
        style.Right = across.Far;
        style.Width = across.Size;
        style.Top = down.Near;
        style.Bottom = down.Far;
        style.Height = down.Size;
        // The near edge is a percentage here, so the shift in units goes into the margin. Where
        // the content sets the size, the pivot's share is unknown until layout; a translation in
        // percent of the element itself covers it, -50% for a pivot of 0.5.
        if (across.Shift != 0) style.MarginLeft = across.Shift;
        if (down.Shift != 0) style.MarginTop = down.Shift;
        if (across.ShiftInSizes != 0 || down.ShiftInSizes != 0)
            style.Translate = new(Length.Percent(across.ShiftInSizes * 100), Length.Percent(down.ShiftInSizes * 100));
    }

    /// <summary>Whether a box of a stack has no size of its own on that side, but what there is room for.</summary>
    static bool IsGivenBy(CanvasStack? stack, bool isAlong, BoxFit side, CanvasBox box) =>
        stack is not null && (isAlong ? box.Grow > 0 : stack.Align == StackAlign.Stretch && (box.Parent!.Fit & side) == 0);

    /// <param name="size">Null when it is as large as what it holds; then it hangs by its pivot.</param>
    static Span Along(float lower, float upper, float pivot, float at, float? size) => (upper - lower, size) switch
    {
        ( > 0, _) => new(at - pivot * (size ?? 0), -at - (1 - pivot) * (size ?? 0), null),
        (_, { } length) when lower == 0 => new(at - pivot * length, null, length),
        (_, { } length) when lower == 1 => new(null, -at - (1 - pivot) * length, length),
        (_, { } length) => new(Length.Percent(lower * 100), null, length, at - pivot * length),
        _ when lower == 1 && pivot == 1 => new(null, -at, null),
        _ => new(Length.Percent(lower * 100), null, null, at, -pivot),
    };

    /// <summary>
    /// Without an arranger nothing is set, since the children then place themselves by their
    /// anchors. Whatever is not a column stack runs as a row, grids included, which also wrap.
    /// </summary>
    static void ArrangeChildren(CanvasBox box, Style style)
    {
        if (box.Get<CanvasArranger>() is not { Padding: var padding } arranger) return;
        style.PaddingLeft = padding.Left;
        style.PaddingTop = padding.Top;
        style.PaddingRight = padding.Right;
        style.PaddingBottom = padding.Bottom;
        style.Direction = arranger is CanvasStack { IsRow: false } ? FlexDirection.Column : FlexDirection.Row;
        if (arranger is CanvasGrid grid)
        {
            style.Wrap = FlexWrap.Wrap;
            style.ColumnGap = grid.Spacing.X;
            style.RowGap = grid.Spacing.Y;
        }
        else if (arranger is CanvasStack stack)
        {
            style.ColumnGap = style.RowGap = stack.Spacing;
            style.AlignItems = stack.Align switch
            {
                StackAlign.Start => Align.FlexStart, StackAlign.Centre => Align.Center, StackAlign.End => Align.FlexEnd, _ => Align.Stretch,
            };
            style.Justify = stack.Justify switch { StackAlign.Centre => Justify.Center, StackAlign.End => Justify.FlexEnd, _ => Justify.FlexStart };
        }
    }

    static void Paint(CanvasPicture picture, Style style)
    {
        // A disabled picture becomes Picture.None rather than null, and so draws nothing. Null is
        // left for an enabled one without an image, which is a plain area of its colour.
        var shown = picture.Enabled ? picture.Picture : Picture.None;
        if (shown is null) style.BackgroundColour = picture.Colour;
        else (style.BackgroundImage, style.Tint) = (shown, picture.Colour);
        if (picture.Scaling == PictureFit.KeepAspect) style.BackgroundSize = BackgroundSize.Contain;
        // Half of each side as radius makes a square a circle, whatever its size.
        var radius = picture.Effect == PictureEffect.Disc ? Length.Percent(50) : picture.Radius;
        style.RadiusTopLeft = radius;
        style.RadiusTopRight = radius;
        style.RadiusBottomRight = radius;
        style.RadiusBottomLeft = radius;
        // An outline, since a border would make room for itself and move what is within.
        if (picture.LineWidth > 0) style.Outline = new(picture.LineWidth, -picture.LineWidth, picture.LineColour);
        style.Shadows = picture.Shadows;
    }

    /// <summary>
    /// Sets the look alone. The text was given when the label was made, and FollowCanvas does not
    /// renew it, so modules write what changes.
    /// </summary>
    static void Write(CanvasLabel label, Style style)
    {
        var look = label.Style;
        style.Font = look.Family;
        style.FontSize = look.Size;
        style.FontWeight = look.Weight;
        style.LetterSpacing = look.LetterSpacing;
        style.Colour = label.Colour;
        style.TextAnchor = look.Anchor;
        style.TextShadow = look.Shadow;
        style.TextOutline = look.Outline;
        style.WhiteSpace = look.Wrap ? WhiteSpace.Normal : WhiteSpace.Nowrap;
        style.TextOverflow = look.Ellipsis ? TextOverflow.Ellipsis : TextOverflow.Clip;
        style.TextCase = look.Case;
        style.Figures = look.EqualFigures ? Diya.Figures.TabularNums : Diya.Figures.Normal;
    }
}
