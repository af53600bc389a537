using System.Globalization;
using System.Text.Json;

namespace Diya;

/// <summary>
/// Small values that outlive a run: numbers and texts by key. They are written some seconds after a change, and at once when <see
/// cref="Save"/> is called, when the window is minimised, and when the game ends.
/// </summary>
public static class Preferences
{
    /// <summary>In seconds: what a crash can cost at most, and how long a disk that refuses is left alone.</summary>
    const double LongestWait = 0.5, AfterFailure = 2;

    // int, float or string.
    static readonly Dictionary<string, object> values = [];
    static bool changed, isUnreadable;
    /// <summary>The log has been told that the disk refuses.</summary>
    static volatile bool hasFailed;
    static double saveAt;
    /// <summary>A save that goes on beside the frame. It gives whether it has failed.</summary>
    static Task<bool> saving = Task.FromResult(false);

    static string FilePath => Files.DataPath("preferences.json");

    public static int GetInt(string key, int otherwise = 0) => values.GetValueOrDefault(key) is int value ? value : otherwise;
    public static float GetFloat(string key, float otherwise = 0) => values.GetValueOrDefault(key) is float value ? value : otherwise;
    public static string GetText(string key, string otherwise = "") => values.GetValueOrDefault(key) as string ?? otherwise;

    public static void Set(string key, int value) => Store(key, value);
    public static void Set(string key, float value) => Store(key, float.IsFinite(value) ? value : 0f);
    public static void Set(string key, string value) => Store(key, value);

    public static bool Has(string key) => values.ContainsKey(key);

    public static void Remove(string key)
    {
        if (values.Remove(key)) Change();
    }

    /// <summary>Moves a value to another key, for what has got a new name. One that stands there already stays.</summary>
    public static void Rename(string from, string to)
    {
        if (from == to || !values.Remove(from, out var value)) return;
        values.TryAdd(to, value);
        Change();
    }

    /// <summary>Writes what changed to the disk. A failure is logged, and tried again with the next call.</summary>
    public static void Save()
    {
        changed |= saving.Result;
        saving = Task.FromResult(false);
        if (changed && !isUnreadable) changed = !Replace(Text());
    }

    /// <summary>Saves beside the frame, and not at once: nobody is to wait for the disk in the middle of a fight.</summary>
    static void SaveWhenDue()
    {
        if (!saving.IsCompleted) return;
        if (saving.Result)
        {
            changed = true;
            saveAt = Clock.RealTime + AfterFailure;
            saving = Task.FromResult(false);
        }
        if (changed && !isUnreadable && Clock.RealTime >= saveAt) SaveBesideTheFrame();
    }

    static void SaveBesideTheFrame()
    {
        var text = Text();
        changed = false;
        saving = Task.Run(() => !Replace(text));
    }

    static bool Replace(byte[] text)
    {
        try
        {
            Files.Replace(FilePath, text);
            hasFailed = false;
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            if (!hasFailed) Log.Error($"The preferences could not be written to \"{FilePath}\"", exception);
            hasFailed = true;
            return false;
        }
    }

    static void Store(string key, object value)
    {
        if (values.TryGetValue(key, out var old) && old.Equals(value)) return;
        values[key] = value;
        Change();
    }

    static void Change()
    {
        if (!changed) saveAt = Math.Max(saveAt, Clock.RealTime + LongestWait);
        changed = true;
    }

    static byte[] Text()
    {
        using var text = new MemoryStream();
        using (var json = new Utf8JsonWriter(text, new() { Indented = true })) Write(json);
        return text.ToArray();
    }

    static void Write(Utf8JsonWriter json)
    {
        json.WriteStartObject();
        foreach (var (key, value) in values.OrderBy(entry => entry.Key, StringComparer.Ordinal))
        {
            json.WritePropertyName(key);
            if (value is int whole) json.WriteNumberValue(whole);
            // The point tells a float that is whole from an int.
            else if (value is float number)
                json.WriteRawValue(number.ToString("R", CultureInfo.InvariantCulture) is var text && text.AsSpan().IndexOfAny('.', 'E') < 0
                    ? text + ".0"
                    : text);
            else json.WriteStringValue((string)value);
        }
        json.WriteEndObject();
    }

    static void Read()
    {
        values.Clear();
        changed = isUnreadable = hasFailed = false;
        try
        {
            using var json = JsonDocument.Parse(File.ReadAllBytes(FilePath));
            foreach (var entry in json.RootElement.EnumerateObject())
            {
                if (entry.Value.ValueKind == JsonValueKind.String) values[entry.Name] = entry.Value.GetString()!;
                else if (entry.Value.TryGetInt32(out var whole)) values[entry.Name] = whole;
                else values[entry.Name] = entry.Value.GetSingle();
            }
        }
        catch (FileNotFoundException)
        {
            // Asking for it first would take one on a failing disk for gone, and write over it.
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or FormatException)
        {
            values.Clear();
            var aside = Files.SetAside(FilePath);
            Log.Warning($"The preferences could not be read and start anew; the old ones are kept as \"{aside}\"", exception);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // They may be whole, so nothing is written over them.
            isUnreadable = true;
            Log.Error($"The preferences in \"{FilePath}\" are out of reach; changes will not be kept", exception);
        }
    }

    [OnLoad(StartStep.Preferences)]
    static void Reset()
    {
        Engine.AtStop(Save);
        saveAt = 0;
        saving = Task.FromResult(false);
        if (!Engine.Options.DataIsThrownAway) Engine.Each(FrameStep.Saving, SaveWhenDue);
        Read();
    }
}
