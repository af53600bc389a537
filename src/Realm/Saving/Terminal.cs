namespace Realm;

/// <summary>The realm's own lines. One that cannot be written is dropped: the terminal may be closed by now, or the disk full.</summary>
static class Terminal
{
    public static void Say(string text) => Write(Console.Out, text);
    public static void Complain(string text) => Write(Console.Error, text);

    static void Write(TextWriter terminal, string text)
    {
        try
        {
            terminal.WriteLine(text);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or ObjectDisposedException) { }
    }
}
