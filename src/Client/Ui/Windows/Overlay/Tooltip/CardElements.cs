/*
 * Builds cards from small elements that are named by their look. Piece and Words go through Adopt,
 * which sets the style class, adds the child to its parent and returns it, so calls can be chained
 * inwards; Section, Row, Gauge and SocketRow are put together from these. A block may be begun
 * early and taken away by DropIfBare if it stayed empty.
 */
namespace Qel;

/// <summary>Makes the pieces of which every card consists. A look is a style class without its "qel-tt__".</summary>
static class CardElements
{
    const string Prefix = "qel-tt__";
    const double LowShare = 0.2;

    extension(Element parent)
    {
        public Element Piece(string look) => parent.Adopt(new Element(), look);

        // Rich text is off, so tags in a text show as plain characters unless the caller turns it
        // on, as CardHead does for the name.
        public Label Words(string look, string text, Colour? colour = null) =>
            parent.Adopt(new Label { RichText = false, Text = text, Style = { Colour = colour } }, look);

        public void Mark(string look, bool on = true) => parent.Classes.Set(Prefix + look, on);

        public Element Section(string title, Colour? colour = null)
        {
            var section = parent.Piece("sect");
            // Without a title there is no head, just the spaced block.
            if (title.Length == 0) return section;
            var head = section.Piece("secthead");
            head.Piece("dia");
            head.Words("secttitle", title.ToUpperInvariant(), colour);
            head.Piece("sectline");
            return section;
        }

        public void Row(string key, string value = "", Colour? colour = null, string enchant = "", Delta? delta = null,
            Colour? keyColour = null)
        {
            var row = parent.Piece("row");
            row.Words("rowk", key, keyColour);
            var right = row.Piece("rowr");
            if (value.Length > 0) right.Words("rowv", value, colour);
            if (enchant.Length > 0) right.Words("rowe", enchant);
            // The delta label is the last piece, so a row without one ends here.
            if (delta is not var (text, sign)) return;
            right.Words("delta", text).Mark(sign switch { > 0 => "delta--up", < 0 => "delta--down", _ => "delta--same" });
        }

        /// <summary>A thin bar of how much is left. It gives its fill.</summary>
        public Element Gauge(int left, int most, bool isLow = false)
        {
            // 15 of 100 gives 0.15, a fill of 15 percent marked low; 20 of 100 is not low, as the
            // share must be below 0.2. A most of 0 counts as empty and avoids dividing by it.
            var share = most < 1 ? 0 : Math.Clamp((double)left / most, 0, 1);
            var fill = parent.Piece("dura").Piece("durafill");
            fill.Style.Width = Length.Percent((float)share * 100);
            fill.Mark("durafill--low", isLow || share < LowShare);
            return fill;
        }

        public void SocketRow(Func<Picture?>? icon, string name, Colour? colour = null, string stats = "")
        {
            var row = parent.Piece("sock");
            var well = row.Piece("sockwell");
            // No icon function means an empty socket. A function may still give no picture, which
            // is left to LateIcon.
            if (icon is null) well.Mark("sockwell--empty");
            else LateIcon.Show(well.Piece("sockico"), icon);
            var column = row.Piece("sockcol");
            column.Words("sockname", name, colour);
            if (stats.Length > 0) column.Words("sockstat", stats);
        }

        /// <summary>For blocks and sections that are begun before it is known whether anything goes into them.</summary>
        public void DropIfBare()
        {
            // True for no children at all and for a section that has only its head, so both go.
            if (parent.Children.All(child => child.Classes.Has(Prefix + "secthead"))) parent.RemoveFromParent();
        }

        T Adopt<T>(T child, string look) where T : Element
        {
            // Pieces let the pointer through, so that a sticky card gets the press itself.
            child.IgnoresPointer = true;
            child.Mark(look);
            parent.Add(child);
            return child;
        }
    }
}
