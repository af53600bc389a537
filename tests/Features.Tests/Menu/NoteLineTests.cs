/*
 * Checks how the entries of a release become the rows of the notes sheet, grouped under headings
 * and cut to a fixed number.
 */
using Qel;

namespace Tests.Menu;

public class NoteLineTests
{
    /// <summary>
    /// A null here makes a null entry, not an entry without a kind.
    /// </summary>
    static List<NoteLine> LinesOf(IEnumerable<string?> kinds) =>
        NoteLine.Of(new() { entries = [.. kinds.Select(kind => kind is null ? null : new QelPatchNotes.Entry { kind = kind, text = kind })] });

    /// <summary>
    /// Headings keep their own order: CHANGED precedes FIXED although the fixed entry came first.
    /// The null entry leaves no row.
    /// </summary>
    [Fact]
    public void Changes_stand_under_their_headings_and_an_unknown_kind_is_a_change() => Assert.Equal(
        [new("CHANGED"), new(Text: "removed", Kind: "changed"), new("FIXED"), new(Text: "fixed", Kind: "fixed")],
        LinesOf(["fixed", null, "removed"]));

    /// <summary>
    /// A heading and 21 entries just fill 22 rows. With one more, the last row counts the two that
    /// are left out.
    /// </summary>
    [Theory]
    [InlineData(21, "added")]
    [InlineData(22, "and 2 more in this release")]
    [InlineData(10_000, "and 9980 more in this release")]
    public void The_last_row_counts_what_finds_no_room(int entries, string last)
    {
        var lines = LinesOf(Enumerable.Repeat("added", entries));
        Assert.Equal((22, last), (lines.Count, lines[^1].Text));
    }
}
