namespace Qel;

/// <summary>Playing with keyboard and mouse instead of fingers.</summary>
public static partial class QelDesktopMode
{
    /// <summary>Set by a build for keyboard and mouse, and by a tool that previews its layout.</summary>
    public static bool on, ProbeDesktop;

    public static bool On => on || ProbeDesktop;
}
