/*
 * Checks TextEditor, which holds a text, its caret, its selection and an undo history, without a
 * game or a screen. Editor builds one in a known state. The tests then call it as a field would
 * and compare text, caret or selection afterwards. Positions count UTF-16 units, so one visible
 * character may span several of them.
 */
namespace Tests.Documents;

public class TextEditorTests
{
    /// <summary>
    /// A caret below zero stands for the end of the text, and a length of 0 sets no limit.
    /// </summary>
    static TextEditor Editor(string text, int caret = -1, bool lines = false, int length = 0)
    {
        var editor = new TextEditor { MultiLine = lines, MaxLength = length };
        editor.SetText(text);
        editor.MoveTo(caret < 0 ? text.Length : caret);
        return editor;
    }

    /// <summary>
    /// Going forward stops at the next word or sign: from 0 in "the old temple" the space is
    /// skipped and 4 reached, while in "ready? go" the question mark halts it at 5.
    /// </summary>
    [Theory]
    [InlineData("the old temple", 14, true, 8)]
    [InlineData("the old temple", 8, true, 4)]
    [InlineData("the old temple", 0, false, 4)]
    [InlineData("ready? go", 0, false, 5)]
    [InlineData("ready? go", 7, true, 5)]
    [InlineData("go   ", 5, true, 0)]
    public void Word_moves_stop_at_words_and_signs(string text, int from, bool back, int to)
    {
        var editor = Editor(text, from);
        editor.Move(back, word: true, select: false);
        Assert.Equal(to, editor.Caret);
    }

    [Theory]
    [InlineData("a👩‍🚀b")]
    [InlineData("ae\u0301b")]
    [InlineData("a🇯🇵b")]
    public void The_caret_never_stands_within_a_character(string text)
    {
        // The woman astronaut takes five units, so two steps back from 7 pass "b" and then the
        // whole picture, down to 1.
        var editor = Editor(text);
        editor.Move(back: true, word: false, select: false);
        editor.Move(back: true, word: false, select: false);
        Assert.Equal(1, editor.Caret);
        editor.Erase(back: false);
        Assert.Equal("ab", editor.Text);
        editor = Editor(text);
        // Position 2 lies inside the character and falls back to its start.
        editor.MoveTo(2);
        Assert.Equal(1, editor.Caret);
    }

    [Fact]
    public void A_word_typed_in_one_go_is_undone_in_one_go()
    {
        var editor = Editor("");
        foreach (var letter in "old temple") editor.Write(letter.ToString());
        // The first undo takes back the six letters of "temple" together but leaves the space
        // typed before them.
        editor.Undo();
        Assert.Equal("old ", editor.Text);
        editor.Undo();
        editor.Undo();
        Assert.Equal("", editor.Text);
        editor.Redo();
        editor.Redo();
        editor.Redo();
        Assert.Equal("old temple", editor.Text);
    }

    [Fact]
    public void Typing_replaces_the_selection_and_undo_brings_it_back()
    {
        var editor = Editor("sword and shield");
        editor.SelectWord(7);
        editor.Write("&");
        Assert.Equal("sword & shield", editor.Text);
        editor.Undo();
        Assert.Equal(("sword and shield", "and"), (editor.Text, editor.Selected));
    }

    /// <summary>
    /// The astronaut needs five units where one is free, so nothing of it goes in. A text already
    /// over the limit is not cut, it just takes no more.
    /// </summary>
    [Theory]
    [InlineData("abc", 5, "defg", "abcde")]
    [InlineData("abcd", 5, "👩‍🚀", "abcd")]
    [InlineData("abcdefgh", 5, "x", "abcdefgh")]
    public void What_does_not_fit_is_left_out_by_whole_characters(string text, int length, string typed, string result)
    {
        var editor = Editor(text, length: length);
        editor.Write(typed);
        Assert.Equal(result, editor.Text);
    }

    [Fact]
    public void Pasted_lines_become_one_where_only_one_is_allowed()
    {
        var editor = Editor("");
        editor.Write("one\r\ntwo\u0007");
        Assert.Equal("one two", editor.Text);
        editor = Editor("", lines: true);
        editor.Write("one\r\ntwo");
        Assert.Equal("one\ntwo", editor.Text);
    }
}
