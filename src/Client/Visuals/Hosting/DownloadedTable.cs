using System.Text.Json;

namespace Qel;

/// <summary>A table of effects that is downloaded once there is a player. One that is missing or unreadable is not asked for again.</summary>
/// <param name="missing">The warning for that case.</param>
/// <param name="arrived">Hears of the table before anybody else can ask for it.</param>
public sealed class DownloadedTable<T>(string key, string missing, Action<T>? arrived = null) where T : class
{
    bool isAsked;

    /// <summary>Null until it has come.</summary>
    public T? Value { get; private set; }

    public bool HasFailed { get; private set; }

    /// <summary>Whether it is there. Starts the download when that is due.</summary>
    public bool Ready()
    {
        if (isAsked || !QelSafeClient.HasPlayer) return Value is not null;
        isAsked = true;
        var load = Bundles.Load<string>(key);
        load.Completed += _ =>
        {
            Take(load.Result);
            load.Release();
        };
        return false;
    }

    void Take(string? text)
    {
        if (EffectTable.Read<T>(text) is { } table)
        {
            arrived?.Invoke(table);
            Value = table;
            return;
        }
        HasFailed = true;
        Log.Warning(missing);
    }
}

/// <summary>Tables of effects are content, and nothing in them may stop the game.</summary>
public static class EffectTable
{
    /// <summary>Null for a text that is no such table.</summary>
    public static T? Read<T>(string? text) where T : class
    {
        try
        {
            return text is null ? null : Json.Read<T>(text);
        }
        catch (Exception fault) when (fault is JsonException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>The rows of a list without its holes, which JSON allows.</summary>
    public static T[] Rows<T>(T[] list) where T : class => [.. list.OfType<T>()];
}
