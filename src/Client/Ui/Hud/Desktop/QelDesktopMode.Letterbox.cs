/*
 * Keeps full-screen pages within a range of aspect ratios by shrinking the document's root and
 * laying dark bars around it. Adopt registers a root once, and Tick then decides afresh for each
 * one whether it shows a page and whether the screen leaves a margin. Apply saves the root's own
 * style before it first changes it, and Release gives that style back. Box.saved tells the two
 * states apart, so both can be called in every frame.
 */
namespace Qel;

public static partial class QelDesktopMode
{
    /// <summary>Frames a page that fills the screen with dark bars, where the screen is wider or narrower than pages are made for.</summary>
    public static class Letterbox
    {
        const float MaxAspect = 13 / 6f, MinAspect = 16 / 9f;
        /// <summary>An element that hides this share of its document is a page.</summary>
        const float Cover = 0.85f;
        /// <summary>
        /// Margins below this count as none, so rounding or a screen that is nearly right brings no
        /// hairline bars.
        /// </summary>
        const float ThinnestBar = 2;

        sealed class Box(Element root)
        {
            public readonly Element root = root, top = Bar("top"), bottom = Bar("bottom"), left = Bar("left"), right = Bar("right");
            /// <summary>Where the root stood by itself; null while it still does.</summary>
            public Stand? saved;

            public Element[] Bars => field ??= [top, bottom, left, right];
        }

        readonly record struct Stand(
            Placement? Position, Length? Left, Length? Top, Length? Right, Length? Bottom, Length? Width, Length? Height)
        {
            public static Stand Of(Style style) =>
                new(style.Position, style.Left, style.Top, style.Right, style.Bottom, style.Width, style.Height);

            /// <summary>
            /// The record is taken apart in the order of its parameters, so the targets must stand
            /// in that same order; two swapped lengths would still compile.
            /// </summary>
            public void GiveTo(Style style) =>
                (style.Position, style.Left, style.Top, style.Right, style.Bottom, style.Width, style.Height) = this;
        }

        static readonly List<Box> boxes = [];

        /// <summary>
        /// A second box for the same root would save the framed style as if it were the root's own,
        /// hence the search.
        /// </summary>
        public static void Adopt(Element root)
        {
            foreach (var box in boxes)
                if (box.root == root) return;
            boxes.Add(new(root));
        }

        public static void Tick()
        {
            // A root that has left its panel is forgotten, and has to be adopted again if it
            // returns.
            boxes.RemoveAll(static box => box.root.Panel is null);
            foreach (var box in boxes)
            {
                var screen = box.root.Parent?.Box.Size ?? default;
                // At most one side shrinks. 2560 by 1080 gives a page 1080 * 13 / 6 = 2340 wide
                // and margins of 110 left and right; 1280 by 1024 gives one 720 high and margins
                // of 152 above and below. Without a parent all is zero, and the box is released.
                var page = new Vector2(MathF.Min(screen.X, screen.Y * MaxAspect), MathF.Min(screen.Y, screen.X / MinAspect));
                var margin = (screen - page) / 2;
                if ((margin.X >= ThinnestBar || margin.Y >= ThinnestBar) && ShowsPage(box)) Apply(box, margin.X, margin.Y, page.X, page.Y);
                else Release(box);
            }
        }

        static bool ShowsPage(Box box) => box.root.Displayed && AreaOf(box.root) is > 1 and var area && Covers(box, box.root, area, 0);

        /// <summary>
        /// Looks three levels deep at the most, always measuring against the root's area. A child
        /// that is too small is passed over with all that it holds, and a large one without a
        /// ground of its own is searched further. The bars have a solid ground themselves and must
        /// not count as a page.
        /// </summary>
        static bool Covers(Box box, Element parent, float area, int depth)
        {
            for (var i = 0; i < parent.Children.Count; i++)
            {
                var child = parent.Children[i];
                if (!child.IsShown || !(AreaOf(child) >= Cover * area) || box.Bars.Contains(child)) continue;
                if (child.Resolved.BackgroundImage is not null || child.Resolved.BackgroundColour.A >= 0.5f) return true;
                if (depth <= 1 && Covers(box, child, area, depth + 1)) return true;
            }
            return false;
        }

        static float AreaOf(Element element) => element.PanelArea.Width * element.PanelArea.Height;

        static void Apply(Box box, float mx, float my, float bw, float bh)
        {
            // Only on the way in: later frames move the root again but must not save the framed
            // style over the real one.
            if (box.saved is null)
            {
                box.saved = Stand.Of(box.root.Style);
                foreach (var bar in box.Bars) box.root.Insert(0, bar);
            }
            new Stand(Placement.Absolute, mx, my, Length.Auto, Length.Auto, bw, bh).GiveTo(box.root.Style);
            // The bars are children of the root, so they reach the screen's edge through negative
            // offsets. With mx 110 and bw 2340, left starts at -110 and right at 2340.
            Seat(box.top, new(-mx, -my, 2 * mx + bw, my), on: my > 0);
            Seat(box.bottom, new(-mx, bh, 2 * mx + bw, my), on: my > 0);
            Seat(box.left, new(-mx, 0, mx, bh), on: mx > 0);
            Seat(box.right, new(bw, 0, mx, bh), on: mx > 0);
        }

        static void Release(Box box)
        {
            if (box.saved is not { } stand) return;
            box.saved = null;
            stand.GiveTo(box.root.Style);
            foreach (var bar in box.Bars) bar.RemoveFromParent();
        }

        static void Seat(Element bar, Rect area, bool on)
        {
            bar.Style.Left = area.X;
            bar.Style.Top = area.Y;
            bar.Style.Width = area.Width;
            bar.Style.Height = area.Height;
            bar.Displayed = on;
        }

        static Element Bar(string side) => new()
        {
            Name = "desk_lbox",
            Classes = { "desk-lbox", $"desk-lbox--{side}" },
            Style = { Position = Placement.Absolute, BackgroundColour = new(0.031f, 0.027f, 0.024f) },
        };
    }
}
