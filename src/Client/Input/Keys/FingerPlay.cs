namespace Selvane;

/// <summary>Whether the game is played with fingers, which a start option asks for.</summary>
public static class FingerPlay
{
    public const string Switch = "--touch";

    public static bool IsOn => Engine.Options.Arguments.Contains(Switch);
}
