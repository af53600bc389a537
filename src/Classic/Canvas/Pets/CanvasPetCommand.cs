using Qel;

namespace Selvane;

/// <summary>The bar of the player's pets: who is out, how the one that takes orders is, and its orders.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasPetCommand : ListeningComponent, IPetBarDoor
{
    const float SecondsBetweenLooks = 1;

    public CanvasSlider? healthBar;
    public CanvasLabel? passiveButtonTextRich, defensiveButtonTextRich, aggressiveButtonTextRich, stayButtonTextRich, followButtonTextRich;
    public Colour selectedTextColor = new(0, 1, 0), defaultTextColor = Colour.White;
    public SceneObject _petListContainer = null!;
    public CanvasPetProfileEntry _petListContainerPrefab = null!;
    public string petInfo = "{{level}} ({{count}}/{{count_max}})";

    readonly List<CanvasPetProfileEntry> _petProfiles = [];
    readonly Wiring watching = new();
    OwnPets pets = null!;
    /// <summary>The one that takes orders, once it has come into the world.</summary>
    SelvaneObjectNode? activePet;
    int health, health_max;
    bool showing;

    public static CanvasPetCommand? Instance { get => field.Live(); private set; }

    static string HealthStat => SelvaneCombat.Instance?.HealthStat ?? "health";
    static string HealthMaxStat => SelvaneCombat.Instance?.HealthMaxStat ?? "health-max";

    public void PassiveCommand() => TakeStance("passive", passiveButtonTextRich);
    public void DefensiveCommand() => TakeStance("defensive", defensiveButtonTextRich);
    public void AggressiveCommand() => TakeStance("aggressive", aggressiveButtonTextRich);
    public void StayCommand() => Move("stay", stayButtonTextRich);
    public void FollowCommand() => Move("follow", followButtonTextRich);
    public void AttackCommand() => OwnPets.Order("attack");
    public void DespawnCommand() => OwnPets.Order("despawn");
    public void DespawnAllPets() => pets.DespawnAll();

    public void SelectPet()
    {
        if (pets.Active is { } pet) ClientAPI.SetTarget(pet.ToLong());
    }

    public bool IsPetProfileActive(int profile) => pets.Profiles.Any(entry => entry.Profile == profile);

    public void Toggle()
    {
        if (showing) Hide();
        else Show();
    }

    public void Show()
    {
        Get<CanvasGroup>()!.Shown = showing = true;
        healthBar?.SetSilently(1);
        Choose(defensiveButtonTextRich, passiveButtonTextRich, aggressiveButtonTextRich);
        Choose(followButtonTextRich, stayButtonTextRich);
    }

    public void Hide() => Get<CanvasGroup>()!.Shown = showing = false;

    protected override void OnCreated()
    {
        Instance = this;
        Hide();
    }

    protected override void Listen(Wiring wiring)
    {
        pets = new(wiring, Update);
        wiring.Reply("sv.pet_stats", PetStatHandler);
        wiring.AtEnd(watching.Dispose);
        Update();
        Every(SecondsBetweenLooks, UpdatePetList);
    }

    void Update()
    {
        // The first news come while the list is being made.
        if (pets is null) return;
        var isNeeded = pets.Active is not null || pets.Led.Any();
        if (isNeeded && !showing) Show();
        else if (!isNeeded && showing) Hide();
        UpdatePetList();
    }

    void FollowActivePet()
    {
        var pet = pets.Active is { } oid ? ClientAPI.GetObjectNode(oid.ToLong()) : null;
        if (pet == activePet) return;
        watching.Dispose();
        (activePet, health, health_max) = (pet, 0, 0);
        healthBar?.SetSilently(1);
        if (pet is not null) watching.Properties(pet, [HealthStat, HealthMaxStat], PetHealthHandler);
    }

    void PetStatHandler(ReplyReader reply)
    {
        if (reply.Has(HealthStat)) health = reply.Int(HealthStat);
        if (reply.Has(HealthMaxStat)) health_max = reply.Int(HealthMaxStat);
        PetHealthHandler();
    }

    /// <summary>What stands on the pet itself holds over what was told of it.</summary>
    void PetHealthHandler()
    {
        if (activePet?.PropertyExists(HealthMaxStat) is true) health_max = QelSafeClient.Stat(activePet, HealthMaxStat);
        if (activePet?.PropertyExists(HealthStat) is true) health = QelSafeClient.Stat(activePet, HealthStat);
        health_max = Math.Max(health, health_max);
        if (health_max > 0) healthBar?.SetSilently((float)health / health_max);
    }

    void UpdatePetList()
    {
        FollowActivePet();
        if (!showing) return;
        var place = 0;
        foreach (var (_, members) in pets.Led)
        {
            // It comes into the world a moment after the list.
            if (ClientAPI.GetObjectNode(members[0]) is not { } pet) continue;
            if (place == _petProfiles.Count) _petProfiles.Add(_petListContainerPrefab.Object.Copy(_petListContainer).Get<CanvasPetProfileEntry>()!);
            Fill(_petProfiles[place++], pet, members);
        }
        foreach (var (at, entry) in _petProfiles.Index()) entry.Object.Active = at < place;
        PetHealthHandler();
    }

    void Fill(CanvasPetProfileEntry entry, SelvaneObjectNode pet, long[] members)
    {
        if (UTILS.GetPortrait(pet) is { } face) entry.icon?.Picture = face;
        entry.info?.Text = OwnPets.Describe(petInfo, pet, members.Length);
        entry.button?.RemoveListeners();
        entry.button?.Clicked += () => Door<IPetSheetDoor>.Window?.UpdateCharacterData(members[0]);
    }

    void TakeStance(string word, CanvasLabel? caption)
    {
        OwnPets.Order(word);
        Choose(caption, [.. new[] { passiveButtonTextRich, defensiveButtonTextRich, aggressiveButtonTextRich }.Where(other => other != caption)]);
    }

    void Move(string word, CanvasLabel? caption)
    {
        OwnPets.Order(word);
        Choose(caption, caption == stayButtonTextRich ? followButtonTextRich : stayButtonTextRich);
    }

    void Choose(CanvasLabel? chosen, params ReadOnlySpan<CanvasLabel?> others)
    {
        chosen?.Colour = selectedTextColor;
        foreach (var other in others) other?.Colour = defaultTextColor;
    }
}
