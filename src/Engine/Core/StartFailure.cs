namespace Diya;

/// <summary>Why the game cannot start at all, in words for whoever started it. Thrown by a load hook, it ends the start.</summary>
public sealed class StartFailure(string message) : Exception(message)
{
    /// <summary>For a start that a file or a folder has ended.</summary>
    /// <param name="what">A sentence that says what the game could not do.</param>
    public static StartFailure Of(string what, Exception fault) => new($"{what} {fault.Message}{(IsForeign(fault) ? Advice : "")}");

    static bool IsForeign(Exception? fault) => fault is not null && (fault is UnauthorizedAccessException || IsForeign(fault.InnerException));

    static string Advice => OperatingSystem.IsWindows() ? ""
        : $" If the game was once started by another user, or with sudo, take its files back: sudo chown -R \"$USER\" \"{Files.DataFolder}\"";
}
