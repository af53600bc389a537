/*
 * Reads a sheet's text in one forward pass over a shared position and line, so an instance serves
 * for one Read. Read takes the text before a brace as selectors, ReadRule gathers what the braces
 * hold, and ReadDeclaration takes one name and value at a time. Faults go to the callback and
 * reading goes on behind them.
 */
namespace Diya;

/// <summary>Reads style sheets. It goes on after a fault with the next declaration or rule.</summary>
sealed class SheetReader(string text, string file, Action<Fault> report)
{
    readonly List<Rule> rules = [];
    readonly Dictionary<string, string> global = [];
    /// <summary>
    /// Whatever moves the position past a line break must count it, or later faults name the wrong
    /// line.
    /// </summary>
    int at, line = 1;

    public StyleSheet Read()
    {
        while (SkipSpace())
        {
            var started = line;
            var selectors = Until("{};");
            if (at >= text.Length || text[at] != '{')
            {
                report(new(file, started, $"\"{selectors}\" is followed by no rule"));
                // Without this step a stray ";" or "}" would stop the loop at the same place
                // forever.
                at++;
                continue;
            }
            at++;
            ReadRule(selectors, started);
        }
        return new(file, [.. rules], global);
    }

    void ReadRule(string selectors, int started)
    {
        var declarations = new List<Declaration>();
        var variables = new Dictionary<string, string>();
        while (true)
        {
            if (!SkipSpace())
            {
                // What was read before the text ended still becomes a rule.
                report(new(file, started, $"the rule for \"{selectors}\" is not closed"));
                break;
            }
            if (text[at] == '}')
            {
                at++;
                break;
            }
            ReadDeclaration(declarations, variables);
        }
        if (selectors == ":root")
        {
            foreach (var (name, value) in variables) global[name] = value;
            if (declarations.Count > 0) report(new(file, started, ":root only defines variables"));
            return;
        }
        // "a, b" becomes two rules with the same declarations, each with its own exactness; an
        // unreadable selector drops only itself.
        foreach (var one in selectors.Split(','))
        {
            try
            {
                rules.Add(new(SelectorText.Read(one), [.. declarations], variables.Count > 0 ? variables : null));
            }
            catch (FormatException exception)
            {
                report(new(file, started, exception.Message));
            }
        }
    }

    void ReadDeclaration(List<Declaration> declarations, Dictionary<string, string> variables)
    {
        var started = line;
        var name = Until(":;{}");
        if (at >= text.Length || text[at] != ':')
        {
            report(new(file, started, $"\"{name}\" has no value"));
            // A brace belongs to the rule, not to this declaration.
            if (at < text.Length && text[at] != '}') at++;
            return;
        }
        at++;
        // The last value may lack its ";": the "}" is left for ReadRule to see.
        var value = Until(";}");
        if (at < text.Length && text[at] == ';') at++;
        if (name.StartsWith("--")) variables[name] = value;
        else if (Properties.Named(name) is null && !Shorthands.Has(name)) report(new(file, started, $"there is no property \"{name}\""));
        else declarations.Add(new(name, value, file, started));
    }

    /// <summary>The text up to the next of these characters, without comments.</summary>
    string Until(string ends)
    {
        // Stops on the end character without taking it, or at the text's end, so callers test the
        // position first. End characters inside comments do not count.
        var start = at;
        var read = "";
        while (at < text.Length && !ends.Contains(text[at]))
        {
            if (AtComment())
            {
                read += text[start..at];
                SkipComment();
                start = at;
                continue;
            }
            if (text[at++] == '\n') line++;
        }
        return (read + text[start..at]).Trim();
    }

    /// <summary>
    /// True means that there is a character to read at the position.
    /// </summary>
    bool SkipSpace()
    {
        while (at < text.Length)
        {
            if (AtComment()) SkipComment();
            else if (!char.IsWhiteSpace(text[at])) return true;
            else if (text[at++] == '\n') line++;
        }
        return false;
    }

    bool AtComment() => text[at] == '/' && at + 1 < text.Length && text[at + 1] == '*';

    void SkipComment()
    {
        var end = text.IndexOf("*/", at + 2, StringComparison.Ordinal);
        end = end < 0 ? text.Length : end + 2;
        line += text.AsSpan(at, end - at).Count('\n');
        at = end;
    }
}
