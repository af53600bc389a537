using Qel;

namespace Selvane;

/// <summary>
/// Follows the server's list of the player's pets. One that a skill has summoned is sent against the target and goes when that falls.
/// Pets go by being hidden here: the server is not told, and removes them in its own time.
/// </summary>
[StandsIn(Setups.All, Made.InEachScene)]
public sealed partial class EffectPetController : ListeningComponent
{
    readonly record struct Pet(int Profile, long Oid);

    /// <summary>The pets that take orders.</summary>
    const int ControllableProfile = 2;

    /// <summary>Only that one can be added here: every other profile is one of effect pets anyway.</summary>
    public List<int> effectPetProfileIds = [];
    /// <summary>A new effect pet takes the place of those that are out.</summary>
    public bool autoReplaceExistingEffectPet = true;
    /// <summary>Below 1, any number.</summary>
    public int maxRegularPetsPerProfile = 1;
    public bool enableDebugLogs;

    Pet[] activeEffectPets = [], previousRegularPets = [];
    HashSet<int> effectProfileSet = [];

    public static EffectPetController? Instance { get => field.Live(); private set; }

    public bool IsEffectPetProfile(int profileId) => profileId != ControllableProfile || effectProfileSet.Contains(profileId);

    public HashSet<long> GetActiveEffectPetOids() => [.. activeEffectPets.Select(pet => pet.Oid)];

    public void CleanupAllHandlers()
    {
        foreach (var pet in petTargetMap.Keys.ToArray()) CleanupPet(pet);
        activeEffectPets = previousRegularPets = [];
    }

    protected override void OnCreated()
    {
        Instance = this;
        effectProfileSet = [.. effectPetProfileIds];
    }

    protected override void Listen(Wiring wiring) => wiring.Reply("petListUpdate", OnPetListUpdate);

    protected override void OnDestroyed() => CleanupAllHandlers();

    void OnPetListUpdate(ReplyReader reply)
    {
        var entries = Read(reply);
        if (enableDebugLogs) LogPetListDiagnostic(entries);
        var pets = entries.SelectMany(entry => entry.Pets.Select(oid => new Pet(entry.Profile, oid))).Distinct().ToArray();
        FollowEffectPets([.. pets.Where(pet => IsEffectPetProfile(pet.Profile))]);
        EnforceRegularPetLimit([.. pets.Where(pet => !IsEffectPetProfile(pet.Profile))]);
    }

    /// <summary>Whole, so that a broken list changes nothing.</summary>
    public static (int Profile, long[] Pets)[] Read(ReplyReader reply) =>
    [
        .. from entry in reply.NeedRows("num")
           let pets = reply.NeedRows($"p{entry}num").Select(pet => reply.Need<long>($"p{entry}m{pet}"))
           select (reply.Need<int>($"p{entry}"), pets.ToArray()),
    ];

    void FollowEffectPets(Pet[] listed)
    {
        var fresh = listed.Except(activeEffectPets).ToArray();
        if (autoReplaceExistingEffectPet && fresh.Length > 0 && activeEffectPets.Length > 0) DespawnAllActiveEffectPets();
        foreach (var dropped in activeEffectPets.Except(listed)) CleanupPet(dropped.Oid);
        activeEffectPets = listed;
        foreach (var pet in fresh) Send(pet);
    }

    void DespawnAllActiveEffectPets()
    {
        DebugLog("New effect pet(s) detected while existing effect pet(s) active -- despawning old pets first");
        foreach (var (_, pet) in activeEffectPets)
        {
            CleanupPet(pet);
            KillEffectPetClientSide(pet);
            DebugLog($"Auto-replacing: killed effect pet {pet} client-side");
        }
    }

    /// <summary>Sends away pets until no kind has too many. Those go first that were there before.</summary>
    void EnforceRegularPetLimit(Pet[] listed)
    {
        var most = maxRegularPetsPerProfile;
        if (most <= 0) return;
        foreach (var kind in listed.GroupBy(pet => pet.Profile).Where(kind => kind.Count() > most))
        {
            var surplus = kind.Count() - most;
            DebugLog($"Regular pet limit exceeded for profile {kind.Key}: count={kind.Count()}, max={most}, killing {surplus} oldest pet(s)");
            foreach (var pet in kind.OrderByDescending(previousRegularPets.Contains).Take(surplus))
            {
                DebugLog($"Killing excess regular pet ({(previousRegularPets.Contains(pet) ? "old" : "new")}): OID={pet.Oid} profile={pet.Profile}");
                KillRegularPetClientSide(pet.Oid);
            }
        }
        previousRegularPets = listed;
    }

    void KillEffectPetClientSide(long pet) => DebugLog(Hide(pet) is { } name
        ? $"Set effect pet inactive: OID={pet} Name=\"{name}\""
        : $"Node or scene object not found for the client-side kill of effect pet {pet}");

    void KillRegularPetClientSide(long pet) => DebugLog(Hide(pet) is { } name
        ? $"Killed regular pet client-side: OID={pet} Name=\"{name}\""
        : $"Node or scene object not found for the client-side kill of regular pet {pet} -- will retry on next petListUpdate");

    /// <summary>Hides a pet and returns its name; null when it has no body to hide.</summary>
    static string? Hide(long pet)
    {
        if (ClientAPI.GetObjectNode(pet) is not { } node || node.SceneObject.Live() is not { } body) return null;
        body.Active = false;
        return node.Name;
    }
}
