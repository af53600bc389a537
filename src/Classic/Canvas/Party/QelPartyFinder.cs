using Selvane;

namespace Qel;

/// <summary>The parties around. They are known by their members, and by what those have told of them.</summary>
public sealed partial class QelPartyFinder : CanvasPart
{
    /// <summary>In metres.</summary>
    public float range = 60;
    /// <summary>In seconds.</summary>
    public float refreshInterval = 0.8f;
    /// <summary>Logs each player once, with what is known of his party.</summary>
    public bool logProbe = true;
    public string pendingMessage = "No parties nearby.\nGrouped players within range appear here.";

    public SceneObject listRoot = null!, emptyState = null!;
    public PartyDrawerRow rowTemplate = null!;
    public CanvasLabel countLabel = null!, emptyText = null!;

    readonly List<PartyDrawerRow> rows = [];
    readonly HashSet<(string Name, long Oid)> probed = [];
    List<Listing> nearby = [];
    double nextScan;

    /// <summary>The parties on the list. Those that somebody announces come first.</summary>
    public List<Listing> Listings { get; } = [];

    public IEnumerable<PartyDrawerRow> Rows => rows.Where(static row => row.Object.Active);

    protected override void OnEnabled()
    {
        nextScan = 0;
        Rebuild();
    }

    /// <summary>A row stands for the same party from the press to the click.</summary>
    protected override void OnFrame()
    {
        if (Clock.UnscaledTime < nextScan || !Box.IsShown || Input.IsHeld(Key.Mouse0)) return;
        nextScan = Clock.UnscaledTime + refreshInterval;
        ScanNearby();
        Rebuild();
    }

    void ScanNearby()
    {
        nearby = [];
        if (QelSafeClient.Player is not { } me) return;
        var own = QelPartyLink.GroupKeyOf(me);
        var found = new Dictionary<string, Listing>();
        foreach (var node in QelPartyCore.PlayersAround(me, range))
        {
            var key = QelPartyLink.GroupKeyOf(node);
            if (logProbe && probed.Add((node.Name, node.Oid))) Log.Info($"[QEL-PARTY-FIND] probe: '{node.Name}' groupOid={key ?? "MISSING"}");
            if (key is null || key == own || QelPartyLink.IsKnownUngrouped(node.Oid) || GroupMemberTracker.IsGroupMember(node.Oid)) continue;
            if (!found.TryGetValue(key, out var listing)) found[key] = listing = new() { groupKey = key, nearbyDerived = true };
            listing.Add(node);
        }
        foreach (var listing in found.Values) Ask(listing);
        nearby = [.. found.Values.Where(static one => one.info is not null || !QelPartyLink.IsSuspect(one.groupKey))
            .OrderByDescending(static one => one.memberNames.Count)];
    }

    static void Ask(Listing listing)
    {
        if (QelPartyLink.Instance is not { } link) return;
        listing.info = link.InfoFor(listing.memberOids);
        if (listing.info is null) link.EnsureInfo(listing.groupKey, listing.memberNames[0]);
    }

    void Rebuild()
    {
        Listing[] all = [.. Listings, .. nearby];
        rows.Fit(listRoot, rowTemplate, all.Length);
        foreach (var (place, listing) in all.Index()) Paint(rows[place], listing);
        countLabel.Text = $"{all.Length}";
        emptyState.Active = all.Length == 0;
        emptyText.Text = pendingMessage;
    }

    static void Paint(PartyDrawerRow row, Listing listing)
    {
        row.Show(listing.Title, listing.Details, listing.maxLevel < 1 ? "–" : QelPartyCore.RidezLabel(listing.maxLevel),
            () => Apply(listing), listing.Accepts);
        row.Offer(listing.IsFull ? "FULL" : "APPLY", !listing.IsFull);
    }

    /// <summary>Applies to a party; nobody hears an application to one that was announced.</summary>
    static void Apply(Listing listing)
    {
        if (listing.nearbyDerived) QelPartyLink.Instance?.Apply(listing.memberNames, listing.groupKey);
    }
}
