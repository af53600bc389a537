using System.Text.RegularExpressions;
using Selvane;

namespace Tests.Guards;

/// <summary>Whatever a server counts is one, and no window speaks of "1 days".</summary>
public sealed partial class CountsOfOne : Guard
{
    protected override Arrival Arrival => new() { Inhabited = true };

    /// <summary>The keys under which the servers tell how many there are, or how long something lasts.</summary>
    [GeneratedRegex(
        "^num|num$|count$|amount|qty|total|days|hours|minutes|left$|size|seats|members|spawns|kills|deaths|streak|points|stock|need|have|max$",
        RegexOptions.IgnoreCase)]
    static partial Regex Counting { get; }

    /// <summary>"1 days", "Only 1 free bag slots", but not "Level 1 skills", "1 of 3 slots" and "1 needs repair".</summary>
    [GeneratedRegex(
        @"(?<![\w.,:/×+–-]|(level|lv|rank|tier|step|page|slot|bag|chapter|exam|set|ridez|row) )1 ((free|more|new|bag|stall|other|paid|chakra|skill) )*(?!\w*(ss|us|is|as|\bhas|\bneeds|\bstays|\bfits|\bwaits)\b)\w+s\b"
        + @"|(?<![\w.,:/×+–-])1 (need|stay|fit|wait|are|remain)\b",
        RegexOptions.IgnoreCase)]
    static partial Regex Several { get; }

    protected override void BeforeLogin() =>
        MessageDispatcher.Instance.RegisterPreHandler(WorldMessageType.Extension, message => Reduce(((ExtensionMessage)message).Properties));

    static void Reduce(Dictionary<string, EncodedValue> values)
    {
        foreach (var (key, value) in values.ToArray())
        {
            if (value.Is(out Dictionary<string, EncodedValue>? inner)) Reduce(inner);
            if (!Counting.IsMatch(key)) continue;
            if (value.Is(out int whole) && whole > 1) values[key] = 1;
            if (value.Is(out long wide) && wide > 1) values[key] = 1L;
        }
    }

    protected override async Task Check()
    {
        // So that most windows have something to count.
        await Visit.Arrange("level 60", "kit market", "kit dailies", "kit events", "kit forge", "kit pass", "kit crafting",
            "quest Warden of the Shore", "letters", "topup 300", "patron 1");
        await LookEverywhere(() =>
        {
            foreach (var text in Texts)
                if (Several.Match(text.Text) is { Success: true } match) Fault(text.Panel!.Name, $"says \"{match.Value}\" in {text}");
        });
    }
}
