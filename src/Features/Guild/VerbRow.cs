namespace Qel;

/// <summary>
/// A row of a long list with one button. As rows are used again, that does what <see cref="Element.UserData"/> holds when it is pressed.
/// </summary>
static class VerbRow
{
    public static Element Make(string layout)
    {
        var row = Layout.Need(layout).CreateOne();
        row.Need<Button>("act").Clicked += () =>
        {
            if (row.UserData is not Action verb) return;
            QelUIAudio.Tick();
            verb();
        };
        return row;
    }
}
