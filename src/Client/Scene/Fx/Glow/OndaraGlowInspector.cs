using System.Globalization;
using System.Text;

namespace Qel;

/// <summary>
/// Hunts a white glow in the picture. Its key starts a row of trials on the scene as it stands: each takes one suspect away for a frame, looks
/// whether the glow went with it, and puts the suspect back. It leaves a report and nine pictures in <see cref="Dir"/>.
/// </summary>
public sealed partial class OndaraGlowInspector : Component
{
    const string Tag = "[Glow]";

    public Key captureKey = Key.F12;

    readonly StringBuilder log = new();
    string stamp = "";
    float score, baseScore;

    public bool busy { get; private set; }

    /// <summary>Among the player's downloads; a game that was given a data folder writes nowhere else.</summary>
    public static string Dir => Engine.Options.DataFolder is null
        ? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "Downloads", "QEL_glow")
        : Path.Combine(Files.DataFolder, "QEL_glow");

    string LogPath => Path.Combine(Dir, stamp + "_glow.txt");

    // Only for whoever asked for every line of the log: a slip from a neighbouring key must not make the world flicker.
    [OnLoad(StartStep.AfterFirstScene)]
    static void Install()
    {
        if (!QelLogConfig.IsVerbose) return;
        Scenes.Kept.Add("~OndaraGlowInspector", static root => root.Add<OndaraGlowInspector>());
        Log.Info($"{Tag} inspector armed — press F12 while the white glow is on screen");
    }

    protected override void OnFrame()
    {
        if (!busy && Input.WasPressed(captureKey)) StartRoutine(Capture());
    }

    protected override void OnDisabled() => busy = false;

    IEnumerable<Wait?> Capture()
    {
        busy = true;
        try
        {
            stamp = $"{Clock.Now:HHmmss}";
            log.Clear();
            foreach (var trial in Trials())
            {
                var undo = trial.Change?.Invoke();
                try
                {
                    yield return Wait.EndOfFrame;
                    Measure(trial);
                }
                finally
                {
                    undo?.Invoke();
                }
            }
            if (Save() is { } failure) Log.Warning($"{Tag} the report could not be written: {failure}", this);
            else Log.Info($"{Tag} report: {LogPath}, pictures: {Dir}");
        }
        finally
        {
            busy = false;
        }
    }

    void Measure(Trial trial)
    {
        using var picture = new Borrowed(Screen.Capture());
        if (trial.Line is { } line)
        {
            score = GlowScore.Of(picture.Texture);
            log.AppendLine(string.Format(CultureInfo.InvariantCulture, line, score, trial.Told));
        }
        if (trial.Shot is { } name) Shoot(stamp + name, picture.Texture);
    }

    readonly struct Borrowed(Texture texture) : IDisposable
    {
        public Texture Texture => texture;
        public void Dispose() => texture.Destroy();
    }

    void Shoot(string name, Texture picture)
    {
        log.AppendLine(Write(name + ".png", picture.ToPng(quickly: true)) is { } failure
            ? $"shot {name} FAILED: {failure}" : $"shot {name}: {picture.Width}x{picture.Height}");
    }

    /// <summary>Writes the report as far as it has come.</summary>
    string? Save() => Write(Path.GetFileName(LogPath), Encoding.UTF8.GetBytes(log.ToString()));

    /// <summary>Says why a file could not be written.</summary>
    static string? Write(string name, byte[] file)
    {
        try
        {
            File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(Dir).FullName, name), file);
            return null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return exception.Message;
        }
    }
}
