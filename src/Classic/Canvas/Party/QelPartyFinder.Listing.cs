using Selvane;

namespace Qel;

public sealed partial class QelPartyFinder
{
    /// <summary>One party: announced by somebody, or put together from those of its members who stand around.</summary>
    public sealed class Listing
    {
        public string leaderName = "", lootRule = "", groupKey = "";
        /// <summary>The numbers of a party that was announced. A <see cref="cap"/> below 1 is none.</summary>
        public int members, cap, minLevel, maxLevel;
        public bool autoAccept;

        public bool nearbyDerived;
        /// <summary>The members around, in the order in which they were met.</summary>
        public readonly List<string> memberNames = [];
        public readonly List<long> memberOids = [];
        /// <summary>Its members' news of the party.</summary>
        public QelPartyLink.Info? info;

        /// <summary>Leaders call themselves "-", and nobody else can be sure of a party's size.</summary>
        QelPartyLink.Info? Confirmed => info is { grouped: true, leaderName: not ("" or "-") } ? info : null;

        public string Title => !nearbyDerived ? $"{leaderName}'s Party"
            : Confirmed is { } told ? $"{told.leaderName}'s Party"
            : memberNames.Count < 2 ? memberNames.FirstOrDefault("Party")
            : $"{memberNames[0]} +{memberNames.Count - 1}";

        public string Details
        {
            get
            {
                if (!nearbyDerived)
                    return $"{members} / {cap}{(minLevel >= 1 ? $" · Lv {minLevel}–{maxLevel}" : "")}{(lootRule.Length > 0 ? $" · {lootRule}" : "")}";
                var size = Confirmed is { } told ? $"{told.count} / {told.cap}" : $"{memberNames.Count} in range";
                var (low, high) = (QelPartyCore.RidezLabel(minLevel), QelPartyCore.RidezLabel(maxLevel));
                return maxLevel < 1 ? size : minLevel == maxLevel ? $"{size} · Lv {low}" : $"{size} · Lv {low}–{high}";
            }
        }

        public bool Accepts => nearbyDerived ? Confirmed is { auto: 1 } : autoAccept;
        public bool IsFull => nearbyDerived ? Confirmed is { } told && told.count >= told.cap : cap >= 1 && members >= cap;

        internal void Add(SelvaneObjectNode node)
        {
            memberNames.Add(node.Name);
            memberOids.Add(node.Oid);
            var level = QelPartyCore.ReadInt(node, "level", -1);
            if (level < 1) return;
            minLevel = minLevel < 1 ? level : Math.Min(minLevel, level);
            maxLevel = Math.Max(maxLevel, level);
        }
    }
}
