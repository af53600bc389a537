namespace Qel;

/// <summary>The channels under which lines are filed. Their names are also those of style classes and of stored filters.</summary>
public static class ChatChannels
{
    public static readonly string[] Chans =
        ["say", "instance", "global", "party", "ashram", "whisper", "system", "combat", "pvp", "events"];

    /// <summary>From the server's number.</summary>
    public static string ChanOf(int number) => number switch
    {
        > 9 => "instance",
        6 => "whisper",
        5 => "ashram",
        4 => "party",
        1 => "say",
        0 or -2 => "events",
        -1 => "global",
        < -9 => "pvp",
        _ => "system",
    };

    public static string ChanTag(string chan) => chan switch
    {
        "instance" => "INST",
        "global" => "GLB",
        "party" => "PT",
        "ashram" => "ASH",
        "system" => "SYS",
        "combat" => "CBT",
        "events" => "EVT",
        _ => chan.ToUpperInvariant(),
    };

    /// <summary>Whether players speak there.</summary>
    public static bool IsTalk(string chan) => chan is "say" or "party" or "ashram" or "whisper" or "instance" or "global";

    /// <summary>Gives an element the class of one channel, such as "c--party", in place of the one that it had.</summary>
    public static void Colour(Element element, string prefix, string chan)
    {
        var wanted = prefix + chan;
        if (element.Classes.Has(wanted)) return;
        if (element.Classes.FirstOrDefault(name => name.StartsWith(prefix, StringComparison.Ordinal)) is { } last)
            element.Classes.Remove(last);
        element.Classes.Add(wanted);
    }
}
