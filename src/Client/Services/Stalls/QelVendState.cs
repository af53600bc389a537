using Selvane;

namespace Qel;

/// <summary>
/// The player's own stall: the one that is being laid out, those that stand, and what the market asks for them. It has no window;
/// the inventory's stall page edits the draft, and <see cref="StallHost"/> brings the news. All of it ends with the character's stay.
/// </summary>
public static partial class QelVendState
{
    public const string VendMessage = "sv.QEL_VEND", ClassicSkin = "classic";
    public const float WatchSeconds = 8;
    public const int BaseSlots = 6, MaxSlots = 20, SlotPack = 2;
    /// <summary>Dovoz, in which fees are paid until the server names another currency.</summary>
    public const int ShopCurrency = CurrencyIds.Dovoz;
    /// <summary>The purse and the worth of the whole counter together may not pass this.</summary>
    public const long PurseCeiling = 2_000_000_000;

    /// <summary>One ware on a counter.</summary>
    public sealed class Listing
    {
        public long itemOid;
        public int templateId;
        public string name = "";
        public Picture? icon;
        public int quality, count, enchantLevel;
        /// <summary>For one piece.</summary>
        public long price;
        public int currencyId = 1;

        public string EnchantedName => SelvaneInventoryItem.WithLevel(name, enchantLevel);

        /// <summary>The price of the whole stack.</summary>
        public long Worth => price * Math.Max(1, count);
    }

    sealed partial class Keeper
    {
        public readonly List<Listing> Draft = [];
        public string DraftName = "", DraftSkin = ClassicSkin;
        public int DraftHours = 16;
        public List<(long Oid, string Sign)> MyStalls = [];
        public long RunningStallOid
        {
            get;
            set
            {
                if (value != field) OnCounter = null;
                field = value;
            }
        }
        /// <summary>Null until the server has told what is on it.</summary>
        public List<Listing>? OnCounter;
    }

    static readonly PerCharacter<Keeper> keeper = new();
    static readonly InFlight<long> lookingAt = new(WatchSeconds);

    public static event Action? Changed;

    /// <summary>A status line, a refusal or an answer for the player.</summary>
    public static event Action<string>? Said;

    static Keeper Mine => keeper.Value;

    /// <summary>The wares of the stall that is being laid out, in the order they were put down.</summary>
    public static List<Listing> Draft => Mine.Draft;
    public static string DraftName { get => Mine.DraftName; set => Mine.DraftName = value; }
    public static int DraftHours { get => Mine.DraftHours; set => Mine.DraftHours = value; }
    public static string DraftSkin { get => Mine.DraftSkin; set => Mine.DraftSkin = value; }

    public static IReadOnlyList<(long Oid, string Sign)> MyStalls => Mine.MyStalls;

    /// <summary>The stall whose counter is shown; 0 for none.</summary>
    public static long RunningStallOid => Mine.RunningStallOid;
    public static bool HasRunning => RunningStallOid != 0 || MyStalls.Count > 0;
    /// <summary>No other may be set up until one of them is closed.</summary>
    public static bool HasAllStalls => HasRunning && Math.Max(1, MyStalls.Count) >= MaxShops;
    public static IReadOnlyList<Listing> OnCounter => Mine.OnCounter ?? [];
    public static bool OnCounterKnown => Mine.OnCounter is not null;

    public static Listing? Find(long itemOid) => Draft.Find(listing => listing.itemOid == itemOid);

    public static bool IsMine(long oid) => oid != 0 && (oid == RunningStallOid || Mine.MyStalls.Exists(stall => stall.Oid == oid));

    public static void OnMyStalls(IEnumerable<(long Oid, string Sign)>? stalls)
    {
        Mine.MyStalls = [.. stalls ?? []];
        Mine.RunningStallOid = Mine.MyStalls.LastOrDefault().Oid;
        if (HasRunning && State == Phase.Submitting) Opened();
        Raise();
    }

    /// <summary>Buyers come while nobody looks, so whoever shows the counter has it told anew.</summary>
    public static void AskForCounter()
    {
        if (RunningStallOid == 0 || !QelSafeClient.HasPlayer || lookingAt.IsHeldUp || !lookingAt.Begin(RunningStallOid)) return;
        SelvanePlayerShop.Look(RunningStallOid, OID.fromLong(RunningStallOid));
    }

    /// <summary>True once when what has come of a stall was asked for here, and not by using its box.</summary>
    public static bool TakeAnswer(long oid) => lookingAt.LandIf(asked => asked == oid);

    public static void OnMyWares(long oid, IEnumerable<Listing>? wares)
    {
        // One that stood before is not the one that is being opened.
        var isNew = !Mine.MyStalls.Exists(stall => stall.Oid == oid);
        if (oid != 0) Mine.RunningStallOid = oid;
        if (State == Phase.Submitting && isNew) Opened();
        Mine.OnCounter = [.. wares ?? []];
        Raise();
    }

    public static void OnMyStallClosed(long oid)
    {
        Mine.MyStalls.RemoveAll(stall => oid != 0 && stall.Oid == oid);
        if (oid == RunningStallOid || MyStalls.Count == 0) Mine.RunningStallOid = Mine.MyStalls.FirstOrDefault().Oid;
        Raise();
    }

    /// <summary>Asks the server to pack a stall up. False when the request could not go out.</summary>
    public static bool CloseMyStall(long oid)
    {
        if (oid == 0 || !QelSafeClient.HasPlayer || SelvanePlayerShop.Instance is not { } shops) return false;
        shops.CloseShopConfirmed(OID.fromLong(oid), true);
        return true;
    }

    /// <summary>Gives up on what the server has not answered in time. To be called in every frame.</summary>
    public static void Tick() => WatchOpening();

    public static void Raise() => Guarded.Raise(Changed);

    public static void Say(string text) => Guarded.Raise(Said, text);

    static void Announce(string text)
    {
        Say(text);
        Raise();
    }

    static void Fail(string text)
    {
        QelUIAudio.Error();
        Announce(text);
    }
}
