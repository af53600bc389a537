using System.Text.RegularExpressions;

/// <summary>Texts that cannot be read whole, and keys that were never turned into texts.</summary>
static partial class TextFlaws
{
    /// <summary>In font sizes: a line is higher than its letters, and they keep a little away from its ends.</summary>
    const float BlankAbove = 0.3f, BlankBeside = 0.1f;
    /// <summary>In font sizes: how far a text may stand out of its element before it runs into its neighbours.</summary>
    public const float Overhang = 0.5f;

    public static IEnumerable<Finding> In(Shown[] all)
    {
        foreach (var shown in all)
        {
            if (shown.Element is not TextElement label || string.IsNullOrWhiteSpace(label.ShownText) || IsInField(label)) continue;
            var letters = LettersOf(label);
            var area = label.ToPanelArea(letters);
            if (!Rect.Intersect(area, shown.View).Overlaps(shown.ScreenArea)) continue;
            var quote = Quote(label.ShownText);
            var leavesScreen = !shown.ScreenArea.Holds(Rect.Intersect(area, shown.View));
            var isCut = (leavesScreen || !shown.Reach.Holds(area)) && !MayBeCut(label);
            if (isCut) yield return new(Flaw.CutText, label, $"has its text cut off: {quote}");
            else if (RunsOut(label, letters)) yield return new(Flaw.CutText, label, $"is too narrow for its text: {quote}");
            if (IsKey(label.Text, label.ShownText)) yield return new(Flaw.RawKey, label, $"shows a key: {quote}");
        }
    }

    /// <summary>It stays above its thing, also while that crosses the edge of the screen, or is read as it passes by.</summary>
    static bool MayBeCut(Element label) =>
        label.SelfAndAncestors.Any(static element => element.Classes.Has("qel-in-world") || element.Classes.Has("qel-passing"));

    /// <summary>What is typed there scrolls, and is the player's own.</summary>
    static bool IsInField(Element element) => element.Parent is { } parent && (parent is TextInput || IsInField(parent));

    /// <summary>In the label's own units.</summary>
    public static Rect LettersOf(TextElement label)
    {
        var room = label.ContentArea;
        var font = label.Resolved.FontSize;
        var anchor = (int)label.Resolved.TextAnchor;
        var size = label.MeasureText(room.Width);
        var (left, top) = (room.X + (room.Width - size.X) * (anchor % 3) / 2, room.Y + (room.Height - size.Y) * (anchor / 3) / 2);
        return WithoutBlanks(new(left, top, size.X, size.Y), font);
    }

    public static Rect WithoutBlanks(Rect lines, float font)
    {
        var (beside, above) = (BlankBeside * font, BlankAbove * font);
        return new(lines.X + beside, lines.Y + above, lines.Width - 2 * beside, lines.Height - 2 * above);
    }

    public static string Quote(string text) => $"\"{(text.Length > 60 ? text[..60] + "…" : text)}\"";

    // An element without any width is only the point that its text hangs on.
    static bool RunsOut(TextElement label, Rect letters) =>
        label.Box.Width > 0 && MathF.Max(-letters.X, letters.Right - label.Box.Width) > Overhang * label.Resolved.FontSize;

    public static bool IsKey(string written, string shown) => Unfilled().IsMatch(shown)
        || shown.Equals(written, StringComparison.OrdinalIgnoreCase) && (LooksLikeCode().IsMatch(written) || IsTerm(written));

    // In other languages every English text is a term.
    static bool IsTerm(string text) =>
        Translations.Current == Translations.English && !Translations.Say(text).Equals(text, StringComparison.OrdinalIgnoreCase);

    [GeneratedRegex(@"\{\w+(\|[^}]*)?\}")]
    private static partial Regex Unfilled();

    /// <summary>"no_room", "NO_ROOM", "noRoom" and "ErrorNoRoom"; "NoRoom" could be somebody's name.</summary>
    [GeneratedRegex(@"^([a-z]+(_[a-z0-9]+)+|[A-Z]+(_[A-Z0-9]+)+|[a-z]{2,}([A-Z][a-z]+)+|([A-Z][a-z]+){3,})$")]
    private static partial Regex LooksLikeCode();
}
