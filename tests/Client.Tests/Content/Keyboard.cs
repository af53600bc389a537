namespace Tests.Contents;

static class Keyboard
{
    /// <summary>Presses a button as a player without a mouse does.</summary>
    public static async Task Press(Game game, Element button)
    {
        button.Focus();
        Input.Feed(new(InputKind.KeyDown) { Key = Key.Return });
        await game.Frames();
        Input.Feed(new(InputKind.KeyUp) { Key = Key.Return });
        await game.Frames();
    }
}
