using System.Globalization;
using System.Text.Json;

namespace Diya;

public enum ParameterKind { Bool, Int, Float, Trigger }

/// <summary>A value that the game sets and the transitions of a <see cref="StateTable"/> look at.</summary>
public sealed record StateParameter(string Name, ParameterKind Kind, float Start);

/// <summary>
/// The states of a body that an <see cref="Animator"/> plays, and what leads from one to the next. Written as data: see
/// content/animation/person.json. A table can stand over another and put clips of its own in place of some of the other's.
/// </summary>
public sealed class StateTable : EngineObject
{
    internal sealed record State(string Name, string Tag, (string Clip, float At)[] Clips, string? Blend, float Speed, string? SpeedFrom);

    internal readonly record struct Condition(int Parameter, char Compare, float Value);

    /// <summary>Leads away from the states in <c>From</c>, or from every one; <c>At</c> is the share of the clip that must have passed.</summary>
    internal sealed record Transition(int[]? From, int To, Condition[] When, float At, float Fade);

    readonly Dictionary<string, Clip> clips = new(StringComparer.Ordinal);
    readonly Dictionary<Clip, Clip> replaced = [];

    internal readonly State[] States;
    internal readonly Transition[] Transitions;

    /// <summary>The table beneath, when this one only replaces clips.</summary>
    public StateTable? Base { get; }

    public IReadOnlyList<StateParameter> Parameters { get; }

    StateTable(string name, StateParameter[] parameters, State[] states, Transition[] transitions)
    {
        Name = name;
        Parameters = parameters;
        States = states;
        Transitions = transitions;
    }

    /// <summary>
    /// A table that plays what another does until clips are replaced. It always stands on the lowest one, never on another replacement.
    /// </summary>
    public StateTable(StateTable over)
    {
        Base = over.Base ?? over;
        Name = Base.Name;
        Parameters = Base.Parameters;
        States = Base.States;
        Transitions = Base.Transitions;
        clips = Base.clips;
    }

    /// <summary>The clips that the states play, before any replacement.</summary>
    public IReadOnlyList<Clip> Clips => [.. States.SelectMany(state => state.Clips).Select(entry => Original(entry.Clip)).Distinct()];

    /// <summary>Puts a clip in the place of one of <see cref="Clips"/>; null brings the old one back.</summary>
    public void Replace(Clip original, Clip? by)
    {
        if (Base is null)
            throw new InvalidOperationException($"The table \"{Name}\" is shared by all bodies: make one over it and replace clips there.");
        if (by is null) replaced.Remove(original);
        else replaced[original] = by;
    }

    /// <summary>The clip that plays where this name is asked for, with replacements.</summary>
    internal Clip ClipOf(string name) => Original(name) is var original && replaced.TryGetValue(original, out var other) ? other : original;

    Clip Original(string name)
    {
        if (clips.TryGetValue(name, out var clip)) return clip;
        clip = Resources.Load<Clip>("Clips/" + name);
        if (clip is null)
        {
            // Names that begin so are places to be filled: they show the body at rest until they are.
            if (!name.StartsWith("__", StringComparison.Ordinal))
                Log.Warning($"The state table \"{Name}\" wants a clip \"{name}\", which nobody makes.");
            clip = new(name, 1, 2, loops: false);
        }
        return clips[name] = clip;
    }

    internal int IndexOf(StateName name)
    {
        for (var i = 0; i < States.Length; i++)
            if (new StateName(States[i].Name) == name) return i;
        return -1;
    }

    internal int ParameterOf(string name)
    {
        for (var i = 0; i < Parameters.Count; i++)
            if (Parameters[i].Name == name) return i;
        return -1;
    }

    /// <summary>Reads a table. What is wrong in it is named in the exception, with its place.</summary>
    public static StateTable Parse(string name, string json)
    {
        using var document = JsonDocument.Parse(json, new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        var root = document.RootElement;
        var parameters = new List<StateParameter>();
        foreach (var group in root.GetProperty("parameters").EnumerateObject())
        {
            if (!Enum.TryParse<ParameterKind>(group.Name, ignoreCase: true, out var kind))
                throw new FormatException($"{name}: there are no parameters of the kind \"{group.Name}\".");
            if (group.Value.ValueKind == JsonValueKind.Array)
                parameters.AddRange(group.Value.EnumerateArray().Select(item => new StateParameter(item.GetString()!, kind, 0)));
            else parameters.AddRange(group.Value.EnumerateObject().Select(item => new StateParameter(item.Name, kind,
                item.Value.ValueKind == JsonValueKind.True ? 1
                    : item.Value.ValueKind == JsonValueKind.Number ? item.Value.GetSingle()
                    : 0)));
        }
        var states = root.GetProperty("states").EnumerateObject().Select(entry =>
        {
            var state = entry.Value;
            var speed = state.TryGetProperty("speed", out var given) ? given : default;
            (string, float)[] clips = state.TryGetProperty("clip", out var clip) ? [(clip.GetString()!, 0)]
                : [.. state.GetProperty("clips").EnumerateObject().Select(item => (item.Name, item.Value.GetSingle()))];
            return new State(entry.Name, Text(state, "tag") ?? "", clips, Text(state, "along"),
                speed.ValueKind == JsonValueKind.Number ? speed.GetSingle() : 1, speed.ValueKind == JsonValueKind.String ? speed.GetString() : null);
        }).ToArray();
        if (states.Length == 0) throw new FormatException($"{name}: a table needs a state.");
        int StateOf(string text) =>
            Array.FindIndex(states, state => state.Name == text) is >= 0 and var at
                ? at
                : throw new FormatException($"{name}: a transition names the state \"{text}\", which is not there.");
        int ParameterOf(string text) =>
            parameters.FindIndex(parameter => parameter.Name == text) is >= 0 and var at
                ? at
                : throw new FormatException($"{name}: \"{text}\" is no parameter.");
        foreach (var state in states)
            foreach (var used in new[] { state.Blend, state.SpeedFrom })
                if (used is not null) ParameterOf(used);
        var transitions = root.GetProperty("transitions").EnumerateArray().Select(entry => new Transition(
            entry.GetProperty("from") is { ValueKind: JsonValueKind.Array } list
                ? [.. list.EnumerateArray().Select(item => StateOf(item.GetString()!))]
                : Text(entry, "from") is { } from and not "*" ? [StateOf(from)] : null,
            StateOf(Text(entry, "to") ?? ""),
            [.. (Text(entry, "when") ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
                .Select(text => Read(text, ParameterOf, name))],
            entry.TryGetProperty("at", out var at) ? at.GetSingle() : 0,
            entry.TryGetProperty("fade", out var fade) ? fade.GetSingle() : 0.2f)).ToArray();
        return new(name, [.. parameters], states, transitions);
    }

    /// <summary>
    /// Tables of the content folder are there as "Animation/NAME". A name is only compared with the files' names, never made into a path.
    /// </summary>
    [OnLoad(StartStep.EngineParts)]
    static void Reset() => Resources.AddMaker<StateTable>("Animation/", static path =>
    {
        var folder = Path.Combine(Engine.Options.ContentFolder, "animation");
        if (!Directory.Exists(folder)) return null;
        foreach (var file in Directory.EnumerateFiles(folder, "*.json"))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            if (!path[(path.IndexOf('/') + 1)..].Equals(name, StringComparison.OrdinalIgnoreCase)) continue;
            try
            {
                return Parse(name, File.ReadAllText(file));
            }
            catch (Exception exception)
                when (exception is JsonException or FormatException or InvalidOperationException or KeyNotFoundException or IOException)
            {
                Log.Error($"The state table content/animation/{name}.json cannot be read: {exception.Message}");
            }
        }
        return null;
    });

    static string? Text(JsonElement element, string name) => element.TryGetProperty(name, out var value) ? value.GetString() : null;

    /// <summary>"Jump", "!Dead", "Speed > 0.1", "MovementState = 2".</summary>
    static Condition Read(string text, Func<string, int> parameterOf, string table)
    {
        if (text[0] == '!') return new(parameterOf(text[1..].Trim()), '=', 0);
        var sign = text.IndexOfAny(['>', '<', '=']);
        if (sign < 0) return new(parameterOf(text), '!', 0);
        if (!float.TryParse(text.AsSpan(sign + 1), CultureInfo.InvariantCulture, out var value))
            throw new FormatException($"{table}: \"{text}\" compares with no number.");
        return new(parameterOf(text[..sign].Trim()), text[sign], value);
    }
}

/// <summary>A state's name as a number, for code that asks often. A text turns into it by itself.</summary>
public readonly record struct StateName(int Hash)
{
    public StateName(string name) : this(HashOf(name)) { }

    public static implicit operator StateName(string name) => new(name);

    static int HashOf(string name)
    {
        var hash = 2166136261;
        foreach (var letter in name) hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }
}
