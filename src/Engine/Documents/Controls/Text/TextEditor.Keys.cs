namespace Diya;

sealed partial class TextEditor
{
    /// <summary>The action of a key in any field, however its lines are laid out; null for a key that does nothing here.</summary>
    /// <param name="isSecret">A password is never given to the clipboard.</param>
    public Action? DeedOf(Key key, Modifiers modifiers, bool isSecret, bool mayWrite)
    {
        bool shift = (modifiers & Modifiers.Shift) != 0, word = (modifiers & (Modifiers.Control | Modifiers.Alt)) != 0;
        return key switch
        {
            Key.LeftArrow or Key.RightArrow => () => Move(key == Key.LeftArrow, word, shift),
            Key.Backspace or Key.Delete => Writing(() => Erase(key == Key.Backspace, word)),
            _ when !KeyEvent.MakeShortcut(modifiers) => null,
            Key.A => SelectAll,
            Key.C or Key.X => () => Copy(cuts: key == Key.X && mayWrite),
            Key.V => Writing(() => Write(Clipboard.Text)),
            Key.Z when !shift => Writing(Undo),
            Key.Y or Key.Z => Writing(Redo),
            _ => null,
        };

        Action Writing(Action deed) => mayWrite ? deed : static () => { };

        void Copy(bool cuts)
        {
            if (isSecret || !HasSelection) return;
            Clipboard.Text = Selected;
            if (cuts) Erase(back: false);
        }
    }
}
