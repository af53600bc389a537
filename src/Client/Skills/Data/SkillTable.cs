using System.Text.Json;

namespace Qel;

/// <summary>Reads the small tables that lie beside the skill database as text.</summary>
static class SkillTable
{
    /// <summary>Null for a table that is missing or empty, and after a warning for one that is broken.</summary>
    public static T? Read<T>(string path, string tag) where T : class
    {
        if (Resources.Load<string>(path) is not { Length: > 0 } text) return null;
        try
        {
            return Json.Read<T>(text);
        }
        catch (Exception failure) when (failure is JsonException or ArgumentException)
        {
            Log.Warning($"{tag} {path} did not parse", failure);
            return null;
        }
    }
}
