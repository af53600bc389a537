/*
 * Routes the store's reads of player, level, currency, items, icons and mail through one
 * interface, so the pages can be fed by something other than the running game. SelvaneSource
 * answers from the game's singletons, and its members are virtual so that a subclass can replace
 * single answers. Src is what the rest of the window asks.
 */
using Selvane;

namespace Qel;

// The store's one road to the rest of the game.
public sealed partial class QelBazaarWindow
{
    public interface ISource
    {
        bool WorldReady { get; }
        string PlayerName { get; }
        /// <summary>-1 while it is not known.</summary>
        int Level { get; }
        long Currency(int id);
        Picture? CurrencyIcon(int id);
        SelvaneInventoryItem? Item(int templateId);
        Picture? ItemIcon(SelvaneInventoryItem? item);
        IReadOnlyList<MailEntry>? Mails { get; }
        void OpenUrl(string url);
    }

    public class SelvaneSource : ISource
    {
        public virtual bool WorldReady => GameWindow.IsWorldReady;
        public virtual string PlayerName => QelSafeClient.Player?.Name ?? "";
        /// <summary>
        /// A stat below 1 is turned into -1, so callers have one value to test for an unknown
        /// level.
        /// </summary>
        public virtual int Level => QelSafeClient.Stat(QelSafeClient.Player, "level") is >= 1 and var level ? level : -1;
        public virtual IReadOnlyList<MailEntry>? Mails => Mailing.Instance?.MailList;

        /// <summary>
        /// A missing inventory or currency entry reads as 0, the same as owning none.
        /// </summary>
        public virtual long Currency(int id) => Inventory.Instance?.GetCurrency(id)?.current ?? 0;
        public virtual Picture? CurrencyIcon(int id) => Inventory.Instance?.GetCurrency(id)?.Icon;
        /// <summary>
        /// Ids below 1 give null without a load being tried.
        /// </summary>
        public virtual SelvaneInventoryItem? Item(int templateId) => templateId > 0 ? SelvanePrefabManager.Instance?.LoadItem(templateId) : null;
        public virtual Picture? ItemIcon(SelvaneInventoryItem? item) => item?.Icon;
        public virtual void OpenUrl(string url) => Browser.Open(url);
    }

    static readonly SelvaneSource live = new();

    public static ISource? MockSource { get; set; }

    /// <summary>
    /// Chosen again at each read, so setting or clearing MockSource takes effect from the next read
    /// on.
    /// </summary>
    static ISource Src => MockSource ?? live;
}
