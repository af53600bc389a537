namespace Tests.Gear;

/// <summary>The game with all that it can make, but without a scene or a server.</summary>
static class Workbench
{
    public static void Play(Func<Game, Task> body) => Game.Play(body, Visit.AtTheLogin() with { FirstScene = null, Screen = ScreenKind.None });
}
