using System.Buffers;

namespace Selvane;

// Where the player's settings outlive the game: in a file of their own, or among the preferences.
public sealed partial class SelvaneSettings
{
    const string AudioDefaultsKey = "qel_audio_defaults";
    const int AudioDefaultsVersion = 2;
    /// <summary>In seconds. Nobody tells of a change, and a crash should cost no more.</summary>
    const float SaveEvery = 3;

    bool isOutOfReach;
    /// <summary>The file's content, and the content that was last meant for it: a disk may refuse.</summary>
    byte[] written = [], meant = [];
    readonly ArrayBufferWriter<byte> draft = new();
    /// <summary>Goes on beside the frame.</summary>
    Task writing = Task.CompletedTask;

    static string FilePath => Files.DataPath("user.settings");

    /// <summary>
    /// Reads what the player has set, and applies it. What cannot be read is left aside, and the game starts with what it comes with.
    /// </summary>
    public void Load()
    {
        if (!saveInFile) ReadPreferences();
        else if (File.Exists(FilePath)) ReadFile();
        else BeginFile();
        settings.credential.SealOld();
        MigrateAudioDefaults();
        applySettings();
        SelvaneEventSystem.DispatchEvent(EVENTS.SETTINGS_LOADED);
    }

    public void Save()
    {
        if (Instance != this) return;
        if (saveInFile)
        {
            writing.Wait();
            if (!isOutOfReach && !Text().SequenceEqual(written)) Write(meant = Text().ToArray());
            return;
        }
        WritePreferences();
        Preferences.Save();
    }

    /// <summary>
    /// No frame waits for the disk while a slider is drawn. What the disk has refused is tried again with the next change, and at the end.
    /// </summary>
    void SaveInPassing()
    {
        if (Instance != this || isOutOfReach || !writing.IsCompleted) return;
        if (!saveInFile)
        {
            WritePreferences();
            return;
        }
        if (!Text().SequenceEqual(meant)) WriteBesideTheFrame();
    }

    void WriteBesideTheFrame()
    {
        var text = meant = Text().ToArray();
        writing = Task.Run(() => Write(text));
    }

    /// <summary>The record and the preferences: what a settings window has changed lies in both.</summary>
    public static void SaveAll()
    {
        Instance?.Save();
        Preferences.Save();
    }

    void BeginFile()
    {
        // What designers have in mind is too much for a machine without a graphics processor.
        if (Quality.IsSoftware) (settings.videoSettings.quality, settings.videoSettings.antialiasing) = (1, 0);
        Save();
    }

    void ReadFile()
    {
        try
        {
            settings = StoredSettings.Read(File.ReadAllText(FilePath), settings);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The file may be whole, so nothing is written over it.
            isOutOfReach = true;
            Log.Error($"The settings in \"{FilePath}\" are out of reach; changes will not be kept", exception);
        }
        catch (InvalidDataException exception)
        {
            Log.Warning($"The settings could not be read and start anew; the old ones are kept as \"{Files.SetAside(FilePath)}\"", exception);
        }
    }

    /// <summary>The settings as they are now. It is looked at every few seconds, so it always lies in the same memory.</summary>
    ReadOnlySpan<byte> Text()
    {
        draft.ResetWrittenCount();
        Json.Write(settings, draft);
        return draft.WrittenSpan;
    }

    void Write(byte[] text)
    {
        try
        {
            Files.Replace(FilePath, text);
            written = text;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error("Failed to serialize", exception);
        }
    }

    /// <summary>Early versions were too quiet. Whoever still has their volumes gets today's, once.</summary>
    public void MigrateAudioDefaults()
    {
        if (Preferences.GetInt(AudioDefaultsKey) >= AudioDefaultsVersion) return;
        var audio = settings.audioSettings;
        audio.masterLevel = UpgradeLevel(audio.masterLevel, -20, SelvaneAudioSettings.DefaultMaster);
        audio.sfxLevel = UpgradeLevel(audio.sfxLevel, -20, SelvaneAudioSettings.DefaultSfx);
        audio.uiLevel = UpgradeLevel(audio.uiLevel, -20, SelvaneAudioSettings.DefaultUi);
        audio.ambientLevel = UpgradeLevel(audio.ambientLevel, -20, SelvaneAudioSettings.DefaultAmbient);
        audio.footstepsLevel = UpgradeLevel(audio.footstepsLevel, -20, SelvaneAudioSettings.DefaultFootsteps);
        audio.musicLevel = UpgradeLevel(audio.musicLevel, -15, SelvaneAudioSettings.DefaultMusic);
        Save();
        Preferences.Set(AudioDefaultsKey, AudioDefaultsVersion);
    }

    /// <summary>The new default in place of either old one.</summary>
    public static float UpgradeLevel(float level, float resetDefault, float newDefault) =>
        Math.Abs(level + 3) <= 0.01f || Math.Abs(level - resetDefault) <= 0.01f ? newDefault : level;
}
