namespace Selvane;

/// <summary>The boons that last so many days of the calendar, whatever time the server gives their effects.</summary>
public sealed class WallClockEffectConfig
{
    public sealed class Entry
    {
        /// <summary>Above 0, nothing but this id matches.</summary>
        public int effectID;
        /// <summary>A part of the effect's name, in any case.</summary>
        public string nameKeyword = "";
        public string displayName = "Consumable";
        public string? note;
        public int wallClockDurationDays = 30;
        public List<StatLine> statBonuses = [];
    }

    public sealed class StatLine
    {
        public Picture? icon;
        public string label = "Stat", value = "+0";
    }

    /// <summary>The first that matches counts.</summary>
    public List<Entry?> trackedEffects = [];

    public static bool Matches(SelvaneEffect effect, int effectID, string? nameKeyword) => effectID > 0
        ? effect.id == effectID
        : !string.IsNullOrEmpty(nameKeyword) && effect.name?.Contains(nameKeyword, StringComparison.OrdinalIgnoreCase) is true;

    public Entry? FindMatch(SelvaneEffect? effect) =>
        effect is null ? null : trackedEffects.Find(entry => entry is not null && Matches(effect, entry.effectID, entry.nameKeyword));
}
