using Selvane;

namespace Qel;

/// <summary>
/// Starter packs, which a pass opens on one character and which pay out as it levels, and the free ladder of gifts beside them.
/// The book of packs lasts for the run; what is known of the character ends with its stay.
/// </summary>
public static partial class QelStarterPacks
{
    public const string Subtype = "sv.QEL_STARTER";
    public const int FreePack = 0, CURRENCY_DOVOZ = 4;

    /// <summary>The states of a reward, for <see cref="StateOf"/>.</summary>
    public const int Locked = -1, NotYet = 0, Ready = 1, Claimed = 2;

    const string Tag = "[Qel Starter]";

    /// <param name="mailed">Some of it found no room in the bags.</param>
    public delegate void PaidHandler(List<(int item, int qty, int enchant)> items, List<(int currency, long amount)> amounts, bool mailed);
    public delegate void AnswerHandler(string verb, bool ok, string reason, string detail);

    sealed class Standing
    {
        public int Level = -1, FreeReady;
        public bool Enabled, Heard;
        public HashSet<int> FreeClaimed = [];
        public readonly Throttle Asking = new(seconds: 3);
    }

    static readonly VerbChannel channel = new(Subtype, "qelStarter.", Tag);
    static readonly PerCharacter<Standing> standing = new();
    static List<Pack> packs = [];

    static Standing Mine => standing.Value;

    /// <summary>A state or a book has been taken in.</summary>
    public static event Action? Changed;
    public static event AnswerHandler? Answered;
    public static event PaidHandler? Paid;
    /// <summary>The choices of this pack have their verdicts.</summary>
    public static event Action<int>? PicksArrived;

    public static IReadOnlyList<Pack> Packs => packs;
    public static IReadOnlyList<Reward> Rewards { get; private set; } = [];
    public static IReadOnlyList<Choice> Choices { get; private set; } = [];
    /// <summary>-1 until a book has come.</summary>
    public static int BookRev { get; private set; } = -1;
    /// <summary>Counts how often <see cref="Changed"/> was raised.</summary>
    public static int Version { get; private set; }

    public static bool Heard => Mine.Heard;
    public static bool Enabled => Mine.Enabled;
    /// <summary>The player's level as the server reports it; -1 until it has.</summary>
    public static int Level => Mine.Level;
    public static int FreeReady => Mine.FreeReady;
    public static IReadOnlySet<int> FreeClaimed => Mine.FreeClaimed;

    public static Pack? Find(int id) => packs.Find(pack => pack.id == id);
    public static List<Reward> Of(int pack) => [.. Rewards.Where(reward => reward.pack == pack)];
    public static List<Choice> ChoicesOf(int pack) => [.. Choices.Where(choice => choice.pack == pack)];

    public static int StateOf(Reward reward)
    {
        if (reward.pack == FreePack) return FreeClaimed.Contains(reward.id) ? Claimed : Level >= reward.level ? Ready : NotYet;
        if (Find(reward.pack) is not { active: true } pack) return Locked;
        return pack.claimed.Contains(reward.id) ? Claimed : reward.level > 0 && Level < reward.level ? NotYet : Ready;
    }

    public static void Request()
    {
        if (Mine.Asking.Try()) Send("status");
    }

    public static void Activate(int pack) => Send("activate", $"{pack}");
    public static void AskPicks(int pack) => Send("picks", $"{pack}");
    public static void Pick(int pack, int item) => Send("pick", $"{pack}|{item}");
    public static void Claim(int pack) => Send("claim", $"{pack}");

    public static string Why(string? reason) => reason switch
    {
        "NothingReady" => "Nothing new to claim yet. Rewards unlock as you level.",
        "NotAChoice" => "That item is not one of this pack's choices.",
        "CantEquip" => "Your character can't equip that item. Pick another one.",
        "NotActive" => "Open this pack with its Starter Pass first.",
        "AlreadyPicked" => "You already chose your item for this pack.",
        "Disabled" => "Starter packs are not open yet.",
        "NoPack" => "That pack is not on sale right now.",
        "NoPass" => "You need a Starter Pass for this pack in your bag.",
        "AlreadyActive" => "This character already opened this pack. Your pass was not used.",
        _ => "That did not go through. Nothing was used. Try again.",
    };

    static bool Send(string verb, string data = "") => channel.Send(verb, new() { ["data"] = data });

    static void Announce()
    {
        Version++;
        Listeners.Tell($"{Tag} listener", Changed);
    }
}
