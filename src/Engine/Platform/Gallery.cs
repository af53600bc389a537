using System.Globalization;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Diya;

/// <summary>The player's own pictures, outside of the game.</summary>
public static unsafe class Gallery
{
    static TaskCompletionSource<string?>? choosing;
    static SDL_DialogFileFilter* filter;
    static readonly Queue<string?> fed = [];

    /// <summary>The player's own folder of pictures; a game that was given a data folder writes nowhere else, so it has one there.</summary>
    public static string Folder => Engine.Options.DataFolder is null
        ? Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.Create)
        : Path.Combine(Files.DataFolder, "Pictures");

    /// <summary>Lets the next choice end with this file, or with none, as if the player had made it.</summary>
    public static void Feed(string? path) => fed.Enqueue(path);

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => fed.Clear();

    /// <summary>
    /// Saves a picture's file in an album, a folder among the player's pictures, and gives its path; null when that failed, which is
    /// logged.
    /// </summary>
    public static string? Save(string album, string fileName, ReadOnlySpan<byte> file)
    {
        try
        {
            // Only the last part of each name counts, so that no name leads out of the folder.
            var folder = Path.Combine(Folder, Path.GetFileName(album).Trim('.'));
            var path = Path.Combine(Directory.CreateDirectory(folder).FullName, Path.GetFileName(fileName));
            File.WriteAllBytes(path, file);
            return path;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Warning($"The picture \"{fileName}\" could not be saved", exception);
            return null;
        }
    }

    /// <summary>A name for a new picture in an album, with the moment in it. Further ones of the same second are numbered.</summary>
    public static string FreeName(string album, string prefix)
    {
        var stem = prefix + Clock.Now.ToString("yyyyMMdd_HHmmss", CultureInfo.InvariantCulture);
        var name = $"{stem}.png";
        for (var number = 2; File.Exists(Path.Combine(Folder, album, name)); number++) name = $"{stem}_{number}.png";
        return name;
    }

    /// <summary>Lets the player choose a picture; gives its path, or null when none was chosen.</summary>
    public static Task<string?> Choose(string title)
    {
        choosing?.TrySetResult(null);
        if (fed.TryDequeue(out var chosen)) return Task.FromResult(chosen);
        choosing = new(TaskCreationOptions.RunContinuationsAsynchronously);
        if (!Window.IsOpen || Engine.Options.Screen != ScreenKind.Window) return Task.FromResult<string?>(null);
        var properties = SDL_CreateProperties();
        SDL_SetStringProperty(properties, SDL_PROP_FILE_DIALOG_TITLE_STRING, title);
        SDL_SetPointerProperty(properties, SDL_PROP_FILE_DIALOG_WINDOW_POINTER, (nint)Window.Handle);
        SDL_SetPointerProperty(properties, SDL_PROP_FILE_DIALOG_FILTERS_POINTER, (nint)(filter is null ? filter = MakeFilter() : filter));
        SDL_SetNumberProperty(properties, SDL_PROP_FILE_DIALOG_NFILTERS_NUMBER, 1);
        SDL_ShowFileDialogWithProperties(SDL_FileDialogType.SDL_FILEDIALOG_OPENFILE, &Chosen, 0, properties);
        SDL_DestroyProperties(properties);
        return choosing.Task;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Chosen(nint data, byte** files, int ofFilter) =>
        choosing?.TrySetResult(files is null || *files is null ? null : Marshal.PtrToStringUTF8((nint)(*files)));

    /// <summary>The dialog reads it as long as it is open, so it is never freed.</summary>
    static SDL_DialogFileFilter* MakeFilter()
    {
        var made = (SDL_DialogFileFilter*)NativeMemory.AllocZeroed((nuint)sizeof(SDL_DialogFileFilter));
        made->name = (byte*)Marshal.StringToCoTaskMemUTF8("Pictures");
        made->pattern = (byte*)Marshal.StringToCoTaskMemUTF8("png;jpg;jpeg;webp");
        return made;
    }
}
