using Selvane;

namespace Qel;

/// <summary>The rules of an arena, whom it admits and when, and the words for them.</summary>
public static class ArenaFacts
{
    const int Deathmatch = 1;
    const string Dash = "  -  ";

    /// <summary>Several facts in a line, each in the player's language.</summary>
    public static string Facts(params string[] facts) => string.Join(Dash, facts.Select(QelLocalize.T));

    /// <summary>The chip that says whether an arena is open, or the player waits for it.</summary>
    public static void PaintStatus(Label chip, bool isQueued, bool isOpen, string whileQueued)
    {
        chip.Text = isQueued ? whileQueued : isOpen ? QelLocalize.T("OPEN", "State") : "CLOSED";
        chip.Classes.Set("st--queue", isQueued);
        chip.Classes.Set("st--open", !isQueued && isOpen);
        chip.Classes.Set("st--closed", !isQueued && !isOpen);
    }

    extension(ArenaEntry arena)
    {
        public bool AlwaysOpen => arena is { StartHour: 0, StartMin: 0, EndHour: 0, EndMin: 0 };
        public bool IsDeathmatch => arena.ArenaType == Deathmatch;
        public int Side => arena.teamSize.FirstOrDefault(1);

        public string Title => arena.ArenaName.ToUpperInvariant();
        public string TypeName => arena.IsDeathmatch ? "DEATHMATCH" : "CAPTURE THE FLAG";
        public string SizeChip => string.Join(" v ", arena.teamSize);

        public string Doors =>
            arena.AlwaysOpen ? "open all day" : $"{arena.StartHour}:{arena.StartMin:00} - {arena.EndHour}:{arena.EndMin:00} server time";

        public string Band(bool upper) => QelLevel.Band(arena.ReqLeval, arena.MaxLeval, upper);

        /// <summary>A band that is shown without an upper end has none.</summary>
        public bool InBand(int level) => level >= arena.ReqLeval && (level <= arena.MaxLeval || arena.MaxLeval < Math.Max(1, arena.ReqLeval));

        /// <summary>The first and the last minute are shut, unless they are asked for. The hours may run past midnight.</summary>
        public bool IsOpenAt(int hour, int minute, bool withEnds = false)
        {
            var now = hour * 60L + minute;
            var start = arena.StartHour * 60L + arena.StartMin;
            var end = arena.EndHour * 60L + arena.EndMin;
            return arena.AlwaysOpen || withEnds && (now == start || now == end)
                || (start <= end ? now > start && now < end : now > start || now < end);
        }
    }
}
