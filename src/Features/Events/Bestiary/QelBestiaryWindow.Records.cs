using System.Globalization;
using Selvane;

namespace Qel;

// What the book says of each creature, and where it has that from.
public sealed partial class QelBestiaryWindow
{
    const string DataResource = "QelBestiary";

    /// <summary>The book as it was printed: what the server knew on that day.</summary>
    public sealed class Doc
    {
        public string generated = "";
        public List<Boss?> bosses = [];
    }

    public sealed class Boss
    {
        public int template, level, hp, exp;
        /// <summary>In how many places it rises.</summary>
        public int spawns;
        /// <summary>The creatures whose drops make up this entry; empty for itself alone.</summary>
        public List<int> tids = [];
        public string name = "", title = "";
        /// <summary>"world", "mob", or else a miniboss.</summary>
        public string kind = "";
        /// <summary>The scene in which it rises.</summary>
        public string scene = "";
        /// <summary>Said where no drops are listed.</summary>
        public string note = "";
        /// <summary>Nobody fells it alone.</summary>
        public bool guard;
        /// <summary>One that is not is kept back.</summary>
        public bool active;
        public bool nodrop;
        public List<Drop> drops = [];

        public bool IsWorld => kind.Equals("world", StringComparison.OrdinalIgnoreCase);
        public bool IsMob => kind.Equals("mob", StringComparison.OrdinalIgnoreCase);
    }

    public sealed class Drop
    {
        public int item, quality, min, max;
        public string name = "";
        /// <summary>Of each kill, from 0 to 1.</summary>
        public float chance;
    }

    public interface ISource
    {
        bool WorldReady { get; }
        IReadOnlyList<Boss> Bosses { get; }
        /// <summary>The day of the drops: "7 Mar 2025"; empty when nobody knows it.</summary>
        string AsOf { get; }
        Picture? ItemIcon(int id);
        SelvaneInventoryItem? Item(int id);
    }

    /// <summary>Read once, at the first look into the book.</summary>
    sealed class Snapshot : ISource
    {
        readonly Doc doc = Read();

        public Snapshot() => Bosses = [.. doc.bosses.OfType<Boss>().Where(static boss => boss.active)];

        public bool WorldReady => IsWorldReady;
        public IReadOnlyList<Boss> Bosses { get; }
        public string AsOf => doc.generated.Length >= 10 && DateTime.TryParse(doc.generated[..10], CultureInfo.InvariantCulture, out var day)
            ? DateText.Whole(day, "d MMM yyyy") : "";

        public Picture? ItemIcon(int id) => id > 0 ? SelvanePrefabManager.Instance?.GetItemIconByID(id) : null;
        public SelvaneInventoryItem? Item(int id) => id > 0 ? SelvanePrefabManager.Instance?.LoadItem(id) : null;

        static Doc Read()
        {
            if (GameSite.TryRead(Resources.Load<string>(DataResource) ?? "", out Doc? doc, out var fault)) return doc;
            Log.Warning($"[QEL Bestiary] the snapshot did not load: {fault}");
            return new();
        }
    }
}
