using Qel;

namespace Tests;

public sealed partial class Visit
{
    /// <summary>
    /// Takes the player to a place of a map and waits until they play there. <see cref="Try"/> gets no answer while a scene loads.
    /// </summary>
    public async Task GoTo(string scene, string place = "Gate")
    {
        InRealm(world => world.Try(Guest, $"go {scene} {place}"));
        await Game.Until(() => Scenes.Active.Name == scene && IsConnected && GameWindow.IsWorldReady);
        await Answered();
    }
}
