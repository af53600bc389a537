/*
 * Turns a typed line into the arguments of a handler and calls it. Call goes through the
 * parameters in order: Player and Target come from the caller and use up no word, and for the
 * others Split cuts off a word that Read converts. Usage describes the same typed parameters, for
 * the line that tells a player how to write a command.
 */
using System.Globalization;
using System.Reflection;

namespace Realm;

/// <summary>Reads the words of a typed line into the parameters of a command.</summary>
static class Wording
{
    /// <summary>
    /// Registration accepts only these types. A new one also needs its branch in Read, which
    /// otherwise hands over the bare word as a string.
    /// </summary>
    public static readonly Type[] Understood =
        [typeof(Player), typeof(Target), typeof(int), typeof(long), typeof(float), typeof(string), typeof(Companion)];

    /// <summary>The first word, or what stands in double quotes, and the rest.</summary>
    public static (string Word, string After) Split(string line)
    {
        line = line.Trim();
        // The line "Old Mill" 3, quotes included, gives Old Mill and 3. A quote that is never
        // closed counts as an ordinary character, and the line is cut at its first space.
        if (line.StartsWith('"') && line.IndexOf('"', 1) is > 0 and var closing) return (line[1..closing], line[(closing + 1)..].TrimStart());
        return line.IndexOf(' ') is > 0 and var blank ? (line[..blank], line[blank..].TrimStart()) : (line, "");
    }

    /// <summary>Calls the handler with the words of the line; false when they do not fit.</summary>
    public static bool Call(Handler handler, Player player, Target target, string line)
    {
        var arguments = new List<object?>();
        foreach (var parameter in handler.Parameters)
        {
            var type = parameter.ParameterType;
            if (!IsTyped(parameter)) arguments.Add(type == typeof(Player) ? player : target);
            else if (line.Length == 0 && parameter.HasDefaultValue) arguments.Add(parameter.DefaultValue);
            else
            {
                // A string in the last place takes the rest unsplit, with any quotes still in it.
                var takesAll = type == typeof(string) && parameter == handler.Parameters[^1];
                (var word, line) = takesAll ? (line, "") : Split(line);
                // Returning here, before Invoke, means that a line with a missing or unreadable
                // word has not run any of the command.
                if (word.Length == 0 || Read(type, word, player.World) is not { } value) return false;
                arguments.Add(value);
            }
        }
        handler.Invoke(arguments.ToArray());
        return true;
    }

    /// <summary>"MAP [PLACE]".</summary>
    public static string Usage(Handler handler) => string.Join(' ', handler.Parameters.Where(IsTyped)
        .Select(static parameter => (parameter.HasDefaultValue ? $"[{parameter.Name}]" : parameter.Name!).ToUpperInvariant()));

    static bool IsTyped(ParameterInfo parameter) => parameter.ParameterType != typeof(Player) && parameter.ParameterType != typeof(Target);

    static object? Read(Type type, string word, World world)
    {
        var culture = CultureInfo.InvariantCulture;
        if (type == typeof(int)) return int.TryParse(word, culture, out var number) ? number : null;
        if (type == typeof(long)) return long.TryParse(word, culture, out var number) ? number : null;
        // TryParse also accepts "NaN" and "Infinity", which the second test turns away.
        if (type == typeof(float)) return float.TryParse(word, culture, out var number) && float.IsFinite(number) ? number : null;
        // This refusal has its own sentence, so the player does not get the usage line that a null
        // would lead to.
        if (type == typeof(Companion)) return world.FindPlayer(word) as Companion ?? throw new Refusal($"No companion {word} is about.");
        return word;
    }
}
