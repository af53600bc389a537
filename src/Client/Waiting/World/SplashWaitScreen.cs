namespace Selvane;

/// <summary>Shows its scene for a while, and then the login.</summary>
public sealed class SplashWaitScreen : Component
{
    const string Next = "Login";

    /// <summary>In seconds.</summary>
    public float wait_time = 15;

    protected override void OnStarted() => After(wait_time, static () => Scenes.Load(Next));
}
