using System.Text.Json.Serialization;

namespace Selvane;

/// <summary>The keys for one action, and what the player may change about them.</summary>
public sealed class SelvaneKeyDefinition
{
    public string name = "";
    [JsonConverter(typeof(NumberOf<Key>))]
    public Key key;
    [JsonConverter(typeof(NumberOf<Key>))]
    public Key altKey;

    // What has to be held with the key, and with the alternative one.
    public bool useKeyAlt, useKeyShift, useKeyControl;
    public bool useAltKeyAlt, useAltKeyShift, useAltKeyControl;
    public bool useCommand;

    // What may be held with the keys that the player picks.
    public bool defAlt, defControl, defShift, defCommand;

    public bool canChange = true;
    /// <summary>Whether the list of keys shows it.</summary>
    public bool show = true;
    public int type;
}
