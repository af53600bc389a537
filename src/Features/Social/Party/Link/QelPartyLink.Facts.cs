using Selvane;

namespace Qel;

// What is known of the parties near by, and for how long that counts.
public sealed partial class QelPartyLink
{
    const int InfoFields = 7;
    const double InfoTtl = 45, SuspectTtl = 120;

    /// <summary>How long to wait before a party is asked once more, by how often it has been asked in vain.</summary>
    static readonly double[] queryWaits = [0, QueryThrottle, 60, 180, 600];

    const double QueryThrottle = 20;

    /// <summary>One player's news of his party.</summary>
    /// <param name="auto">1 when it welcomes applications, 0 when it does not, −1 when nothing was said.</param>
    /// <param name="band">How far a newcomer's level may differ; 0 for any.</param>
    public sealed record Info(bool grouped, string leaderName, int count, int cap, int auto, int band, double at);

    readonly Dictionary<long, Info> infoByOid = [];
    readonly Dictionary<string, double> queriedAt = [], suspectUntil = [];
    readonly Dictionary<string, int> askCount = [];

    string? myLiveKey;
    int myLastCount;

    /// <summary>The number that all members of one party share; null for somebody without a party.</summary>
    public static string? GroupKeyOf(SelvaneObjectNode? node) =>
        node?.Properties.GetValueOrDefault("groupOid").ToString() is { } key && key is not ("" or "0" or "null") ? key : null;

    /// <summary>0 when nobody of that name is in sight.</summary>
    public static long OidByName(string name) => name.Length == 0 ? 0
        : ClientAPI.WorldManager?.GetMobNodes().FirstOrDefault(node => IsCalled(node.Name, name))?.Oid ?? 0;

    public static bool IsKnownUngrouped(long oid) => Instance?.FreshInfo(oid) is { grouped: false };

    /// <summary>Whether the player has left that party a moment ago, so that it may be gone.</summary>
    public static bool IsSuspect(string key) => Instance?.suspectUntil.GetValueOrDefault(key) > Now;

    public static void ClearSuspect(string key) => Instance?.suspectUntil.Remove(key);

    /// <summary>The latest word of any of these who say that they are in a party.</summary>
    public Info? InfoFor(IEnumerable<long> memberOids) =>
        memberOids.Select(FreshInfo).Where(info => info is { grouped: true }).MaxBy(info => info!.at);

    /// <summary>Asks a party, ever more seldom while nobody answers.</summary>
    public void EnsureInfo(string? groupKey, string memberName)
    {
        if (groupKey is null || memberName.Length == 0) return;
        var asked = askCount.GetValueOrDefault(groupKey);
        if (queriedAt.TryGetValue(groupKey, out var last) && Now - last < queryWaits[Math.Min(asked, queryWaits.Length - 1)]) return;
        queriedAt[groupKey] = Now;
        askCount[groupKey] = asked + 1;
        Send(memberName, TokenPrefix + "Q");
    }

    public void ResetAsk(string groupKey) => askCount.Remove(groupKey);

    Info? FreshInfo(long oid) => infoByOid.GetValueOrDefault(oid) is { } info && Now - info.at < InfoTtl ? info : null;

    void StoreInfo(string sender, string[] fields)
    {
        var oid = OidByName(sender);
        if (oid == 0)
        {
            if (logTraffic) Log.Info($"[QEL-PARTY-LINK] info from '{sender}' dropped — no visible node by that name.");
            return;
        }
        var info = infoByOid[oid] = new(fields[1] == "1", fields[2], ParseInt(fields[3], 0), Math.Max(1, ParseInt(fields[4], QelPartyCore.PartyCap)),
            ParseInt(fields[5], -1), ParseInt(fields[6], 0), Now);
        if (GroupKeyOf(ClientAPI.GetObjectNode(oid)) is not { } key) return;
        ResetAsk(key);
        if (info.grouped) ClearSuspect(key);
    }

    void WatchOwnParty()
    {
        var count = QelPartyCore.SizeOf(Group);
        if (count > 0) myLiveKey = GroupKeyOf(QelSafeClient.Player) ?? myLiveKey;
        else if (myLastCount > 0 && myLiveKey is { } left)
        {
            suspectUntil[left] = Now + SuspectTtl;
            queriedAt.Remove(left);
            if (logTraffic) Log.Info($"[QEL-PARTY-LINK] left party {left} — suspect until a member confirms it still lives.");
            myLiveKey = null;
        }
        myLastCount = count;
    }
}
