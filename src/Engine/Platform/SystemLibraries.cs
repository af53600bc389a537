using System.Runtime.InteropServices;

namespace Diya;

/// <summary>Libraries that the game cannot bring along, with the advice for a player who lacks one.</summary>
static class SystemLibraries
{
    public static string NoDisplay => "There is no display to open a window on." + OnLinux(
        " Start the game from a desktop, where DISPLAY or WAYLAND_DISPLAY is set and the libraries of X11 or Wayland are installed.");

    public static string NoOpenGl => "The game needs OpenGL 3.3: install the driver of your graphics card." + OnLinux(
        " On Debian and Ubuntu: sudo apt install libgl1 libegl1 libgl1-mesa-dri");

    /// <summary>
    /// Ends the start without the library of typefaces: Skia could not be loaded, and would say so in words that name only itself.
    /// </summary>
    public static void NeedFonts()
    {
        if (OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libfontconfig.so.1", out _))
            throw new StartFailure("The font library libfontconfig.so.1 is missing. On Debian and Ubuntu: sudo apt install libfontconfig1");
    }

    static string OnLinux(string advice) => OperatingSystem.IsLinux() ? advice : "";
}
