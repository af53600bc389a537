using System.Text.Json;
using System.Text.Json.Nodes;

namespace Selvane;

/// <summary>Reads the stored settings of whatever version, and brings their keys up to date.</summary>
static class StoredSettings
{
    /// <summary>Throws an <see cref="InvalidDataException"/> when the text makes no sense.</summary>
    public static SelvaneAllSettings Read(string text, SelvaneAllSettings defaults)
    {
        try
        {
            var stored = JsonNode.Parse(text) as JsonObject ?? throw new JsonException("This is no record.");
            var keys = stored["keySettings"] as JsonObject;
            var hasKeyedActions = keys?["additionalActions"] is JsonObject;
            if (hasKeyedActions) keys!.Remove("additionalActions");
            var settings = Json.Read<SelvaneAllSettings>(stored.ToJsonString());
            if (keys?["switchWeapon"] is null)
            {
                settings.keySettings = defaults.keySettings;
                Log.Warning("Replaced key settings by default settings");
                return settings;
            }
            if (hasKeyedActions)
            {
                SelvaneLogger.LogWarning("isDictionary");
                settings.keySettings.additionalActions = defaults.keySettings.additionalActions;
            }
            Update(settings.keySettings, defaults.keySettings, keys);
            return settings;
        }
        // Besides what is no JSON: a member that is there twice, an action that is null, and whatever else a hand or a disk can do to a file.
        catch (Exception exception)
        {
            throw new InvalidDataException(exception.Message, exception);
        }
    }

    /// <summary>The player's keys stay; designers say which of them can be changed and are shown.</summary>
    static void Update(SelvaneKeySettings keys, SelvaneKeySettings defaults, JsonObject stored)
    {
        foreach (var name in SelvaneKeySettings.Names)
        {
            if (stored[name] is null) keys.Bind(name, defaults.Binding(name));
            else Update(keys.Binding(name), defaults.Binding(name));
        }
        foreach (var action in keys.additionalActions)
            if (defaults.AdditionalActions(action.name) is { } designed) Update(action, designed);
    }

    static void Update(SelvaneKeyDefinition key, SelvaneKeyDefinition designed)
    {
        key.canChange = designed.canChange;
        key.show = designed.show;
    }
}
