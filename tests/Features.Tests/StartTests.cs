/*
 * Runs three frames with no screen and no first scene, then looks for the Features assembly among
 * the engine's assemblies.
 */
namespace Tests;

public class StartTests
{
    [Fact]
    public void The_game_loads_its_features() => Play(async game =>
    {
        await game.Frames(3);
        Assert.Contains(Engine.Options.Assemblies, assembly => assembly.GetName().Name == "Features");
    }, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = null });
}
