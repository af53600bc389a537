/*
 * Starts the game with no screen or first scene and expects Classic among its assemblies after
 * three frames.
 */
namespace Tests;

public class StartTests
{
    [Fact]
    public void The_game_loads_the_older_windows() => Play(async game =>
    {
        await game.Frames(3);
        Assert.Contains(Engine.Options.Assemblies, assembly => assembly.GetName().Name == "Classic");
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null });
}
