namespace Selvane;

/// <summary>Whether the game is played with fingers, as on a phone, or where a start option asks for it.</summary>
public static class FingerPlay
{
    public const string Switch = "--touch";

    public static bool IsOn => Device.IsMobile || Engine.Options.Arguments.Contains(Switch);
}
