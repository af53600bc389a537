using Selvane;

namespace Qel;

// What is known of one title. Names of currencies are in capitals.
public sealed partial class QelLedgerWindow
{
    public enum State { Locked, Progress, Earned, Worn }

    /// <param name="order">Its place within its chapter.</param>
    public sealed record Entry(SelvaneAchievement a, int chapter, int order, TitleCategories.TitleMetadata? meta, State state)
    {
        public bool IsHeld => a.active;
        public bool IsConqueror => chapter == LedgerTitles.ConquerorChapter;
        public string Description => string.IsNullOrEmpty(meta?.description) ? a.desc : meta.description;
        public float Pct => a.max < 1 ? (a.active ? 1 : 0) : Maths.Clamp01((float)a.value / a.max);
    }

    /// <summary>The quest that ends in a title.</summary>
    public sealed class Offer
    {
        public string questTitle = "", currencyName = "";
        public int currencyId, minLevel;
        public long price;
        /// <summary>Empty when nothing stands in the way.</summary>
        public string refusal = "";
        public bool alreadyRunning, alreadyDone;
        /// <summary>The god whose followers alone may take it.</summary>
        public int faction = -1;

        public bool IsRefused => refusal.Length > 0;
        public bool CanBegin => !IsRefused && !alreadyRunning && !alreadyDone;
        public string Cost => $"{price:N0} {currencyName}";
    }

    /// <summary>The condition and the reward of a conqueror's title.</summary>
    public sealed class Prize
    {
        public int achievementId, tier, level, currencyId;
        /// <summary>The creatures that this title takes, and those of the whole chain up to it.</summary>
        public int kills, total;
        /// <summary>The title that must be earned first.</summary>
        public int prereq = -1;
        public long amount;
        public string group = "", mob = "", face = "", currencyName = "";
        public bool paid;

        public Reward AsReward => new() { currencyId = currencyId, currencyName = currencyName, amount = amount, paid = paid };
    }

    /// <summary>So many of an item, or an amount of a currency.</summary>
    public sealed class Reward
    {
        public const string ItemKind = "item", ByMail = "mail", Failed = "failed";

        public int id, achievementId, item, count, currencyId;
        public long amount;
        public string kind = "", itemName = "", currencyName = "", delivered = "";
        public bool paid;

        public bool IsItem => kind == ItemKind;
        public bool WasMailed => delivered == ByMail;
    }
}
