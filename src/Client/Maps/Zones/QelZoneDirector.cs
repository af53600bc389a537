/*
 * Follows the player through the world and turns the place into music and banners. Boot makes the
 * director from its template after the first scene, and OnCreated builds the speakers and decks
 * and binds them to the active scene. From then on OnFrame finds a position and follows season,
 * region and PvP zone from it before it plays the music, while Rebind starts all of this afresh
 * whenever the active scene changes. The entry, the region and the PvP zone held here are what the
 * other steps work from.
 */
using static Qel.QelMusicTable;

namespace Qel;

/// <summary>Makes the world sound and announce itself by the place where the player stands. There is one for the whole run.</summary>
public sealed partial class QelZoneDirector : Component
{
    const string TemplatePath = "Qel/Qel_ZoneDirector";

    public QelMusicTable? table;
    public QelZoneRegions? regions;
    public MixerGroup? musicGroup, uiGroup;
    public Layout? bannerTree;
    public StyleSheet?[] bannerSheets = [];
    public Panel? bannerPanel;
    public string bannerKicker = "ENTERING";
    public SoundClip? bannerSound;
    public float bannerRepeatSeconds = 90, bannerVolume = 0.8f;
    public float blendSeconds = 0.35f, regionExitMargin = 2, pauseAfterSeconds = 2.5f, pvpEdgeSeconds = 0.6f;

    Entry? entry;
    /// <summary>
    /// Index into the current map's regions; -1 stands for none.
    /// </summary>
    int regionIndex = -1;
    QelPvpZones.Zone? pvpZone;
    /// <summary>The other side of an edge that was just crossed, and since when.</summary>
    (QelPvpZones.Zone? Zone, double Since)? pvpCandidate;

    public static QelZoneDirector? Live { get; private set; }
    /// <summary>For tools: this stands in for the player's position.</summary>
    public static Vector3? DebugPosition { get; set; }

    public string? CurrentRegion { get; private set; }

    static bool IsLoading => SceneCover.IsShown;

    [OnLoad(StartStep.GameParts)]
    static void ResetStatics()
    {
        Live = null;
        DebugPosition = null;
    }

    [OnLoad(StartStep.AfterFirstScene)]
    static void Boot()
    {
        if (Live is null) Resources.Load<Template>(TemplatePath)?.Make().Name = "Qel_ZoneDirector";
    }

    /// <summary>
    /// These fields must be filled before OnCreated runs, which hands the mixer groups to the
    /// speakers and looks up the scene in the table.
    /// </summary>
    [Template(TemplatePath)]
    static void Build(SceneObject root) => root.Add<QelZoneDirector>(static director =>
    {
        MapDescription[] maps = [.. MapDescription.All.Where(static map => map.Land is not null || map.Caverns.Length > 0 || map.Halls.Length > 0)];
        // A short fade, or two pieces would play at once all over the Smithy and the Ring, which lie close to an edge.
        director.table = new() { fadeMetres = 7, entries = [.. maps.Select(MapZones.MusicOf)] };
        director.regions = new() { maps = [.. maps.Select(MapZones.RegionsOf)] };
        director.musicGroup = Mixer.Main.Find("Music");
        director.uiGroup = Mixer.Main.Find("UI");
        director.bannerTree = Layout.Need("maps/zone-banner");
        director.bannerPanel = WindowPanel.Shared;
        director.bannerSound = Resources.Load<SoundClip>("Sounds/arrival");
    });

    protected override void OnCreated()
    {
        // A second director gives way before it has subscribed or built anything. Its OnDestroyed
        // still runs, which is why Live is only cleared there by the director that holds it.
        if (Live is not null)
        {
            Object.Destroy();
            return;
        }
        Live = this;
        Object.Keep();
        outside = new(Speaker("Music_Outside", musicGroup), shelf);
        safe = new(Speaker("Music_Safe", musicGroup), shelf);
        stinger = Speaker("Banner_Sound", uiGroup ?? musicGroup);
        AddBanner();
        Scenes.ActiveChanged += Rebind;
        // The event tells only of later changes, so the scene that is already active is bound by
        // hand. This also gives the decks their first lists, which SkipFade needs to come after.
        Rebind(Scenes.Active, Scenes.Active);
        outside.SkipFade();
        safe.SkipFade();
    }

    protected override void OnDestroyed()
    {
        Scenes.ActiveChanged -= Rebind;
        if (Live == this) Live = null;
        shelf.Release();
    }

    protected override void OnFrame()
    {
        if (table is null) return;
        ShowDeferred();
        var player = DebugPosition ?? QelSafeClient.Player?.SceneObject.Live()?.Position;
        // Without a player the camera's place serves for music and regions, but not for PvP zones,
        // which only a player can cross into.
        var position = player ?? Camera.Main?.Object.Position ?? Vector3.Zero;
        FollowSeason();
        FollowRegion(position);
        if (player is not null) FollowPvp(position);
        // Comes last, so that a list changed by season or region in this frame is already played
        // in it.
        PlayMusic(table, position);
    }

    SoundSource Speaker(string name, MixerGroup? group) =>
        Object.Child(name).Add<SoundSource>(source =>
        {
            source.Group = group;
            source.IgnoresPause = true;
            source.Spatial = 0;
        });

    /// <summary>Leaving a PvP zone with its scene is not announced.</summary>
    void Rebind(Scene left, Scene scene)
    {
        entry = table?.Find(scene.Name);
        CurrentRegion = null;
        regionIndex = -1;
        deferredBanner = null;
        pvpZone = null;
        pvpCandidate = null;
        // Taken at once, since FollowSeason may not look again for up to a minute and DressDecks
        // needs the season now.
        if (entry is not null) CurrentSeason = DecidedSeason;
        DressDecks();
    }

    void FollowRegion(Vector3 position)
    {
        if (OndaraZoneProbe.ActiveField is not { } field || regions is null || entry is null) return;
        var map = regions.Find(field);
        // Within the safe area the region is looked up. Outside it the last one holds until the
        // margin is passed, so that walking along the edge does not flicker: with a margin of 2, a
        // distance of 1.5 keeps the region and 2.5 gives -1.
        var now = field.IsSafe(position) ? QelZoneRegions.Resolve(map, field, position)
            : field.SignedDistanceToSafe(position) > regionExitMargin ? -1 : regionIndex;
        if (now == regionIndex) return;
        // Must come before the name changes, as it takes back the banner of the region being left.
        Withdraw(CurrentRegion);
        regionIndex = now;
        // An index of -1 yields null here, and so no region.
        CurrentRegion = map?.regions.ElementAtOrDefault(now)?.name;
        // Only the safe deck depends on the region; the outside list stays as it is.
        safe.SetList(TracksForRegion(entry, CurrentRegion, CurrentSeason));
        Announce(CurrentRegion);
    }

    void FollowPvp(Vector3 position)
    {
        var zone = QelPvpZones.At(position);
        // A new zone counts only once it has held for pvpEdgeSeconds. With 0.6 s, someone who
        // steps over at 10.0 and back at 10.4 has crossed nothing, while one who stays crosses at
        // 10.6. Each different zone on the way starts the time anew.
        if (zone == pvpZone) pvpCandidate = null;
        else if (pvpCandidate is not { } seen || seen.Zone != zone) pvpCandidate = (zone, Clock.UnscaledTime);
        else if (Clock.UnscaledTime - seen.Since >= pvpEdgeSeconds) CrossInto(zone);
    }

    void CrossInto(QelPvpZones.Zone? zone)
    {
        var left = pvpZone;
        pvpZone = zone;
        pvpCandidate = null;
        // With no new zone there must be an old one, because FollowPvp calls this only when the
        // two differ. If the banner for entering could still be withdrawn, leaving is not
        // announced either.
        if (zone is null && !Withdraw(EnteringPvp + left!.name)) Announce(LeavingPvp + left.name, left.name, "LEAVING PVP", pvp: false);
        // Stepping between two zones of the same name announces nothing.
        if (zone is not null && left?.name != zone.name) Announce(EnteringPvp + zone.name, zone.name, PvpKicker(zone), pvp: true);
    }
}
