using System.Runtime.InteropServices;

namespace Diya;

/// <summary>What the game cannot bring along, and what a player is told to do when it is missing.</summary>
static class SystemLibraries
{
    public static string NoDisplay => "There is no display to open a window on." + OnLinux(
        " Start the game from a desktop, where DISPLAY or WAYLAND_DISPLAY is set and the libraries of X11 or Wayland are installed.");

    public static string NoOpenGl => "The game needs OpenGL 3.3: install the driver of your graphics card." + OnLinux(
        " On Debian and Ubuntu: sudo apt install libgl1 libegl1 libgl1-mesa-dri");

    /// <summary>Without it Skia cannot be loaded, and says so in words that name only itself.</summary>
    public static void NeedFonts()
    {
        if (OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libfontconfig.so.1", out _))
            throw new StartFailure("The font library libfontconfig.so.1 is missing. On Debian and Ubuntu: sudo apt install libfontconfig1");
    }

    static string OnLinux(string advice) => OperatingSystem.IsLinux() ? advice : "";
}
