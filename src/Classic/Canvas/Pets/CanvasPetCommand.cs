using Qel;

namespace Selvane;

/// <summary>The bar of the player's pets: who is out, how the one that takes orders is, and its orders.</summary>
[Needs(typeof(CanvasGroup))]
public sealed class CanvasPetCommand : ListeningComponent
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
    OID? activePetOid;
    int health, health_max;
    bool showing;

    public static CanvasPetCommand? Instance { get => field.Live(); private set; }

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
        if (activePetOid is { } pet) ClientAPI.SetTarget(pet.ToLong());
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
        Every(SecondsBetweenLooks, UpdatePetList);
    }

    void Update()
    {
        // The first news come while the list is being made.
        if (pets is null) return;
        FollowActivePet();
        var isNeeded = activePetOid is not null || pets.Led.Any();
        if (isNeeded && !showing) Show();
        else if (!isNeeded && showing) Hide();
        UpdatePetList();
    }

    void FollowActivePet()
    {
        if (activePetOid?.ToLong() == pets.Active?.ToLong()) return;
        watching.Dispose();
        activePetOid = pets.Active;
        (health, health_max) = (0, 0);
        healthBar?.SetSilently(1);
    }

    void PetStatHandler(ReplyReader reply)
    {
        if (reply.Has("health")) health = reply.Int("health");
        if (reply.Has("health-max")) health_max = reply.Int("health-max");
        PetHealthHandler();
    }

    /// <summary>What stands on the pet itself holds over what was told of it.</summary>
    void PetHealthHandler()
    {
        var pet = activePetOid is { } oid ? ClientAPI.GetObjectNode(oid.ToLong()) : null;
        if (pet?.PropertyExists("health-max") is true) health_max = QelSafeClient.Stat(pet, "health-max");
        if (pet?.PropertyExists("health") is true) health = QelSafeClient.Stat(pet, "health");
        health_max = Math.Max(health, health_max);
        if (health_max > 0) healthBar?.SetSilently((float)health / health_max);
    }

    void UpdatePetList()
    {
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
