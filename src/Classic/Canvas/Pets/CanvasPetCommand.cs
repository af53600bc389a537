/*
 * Shows the bar while the player has an active pet or leads others, with one entry for each group
 * in OwnPets.Led. News from OwnPets calls Update, which shows or hides the bar and then has
 * UpdatePetList fill the entries; a timer repeats that last step each second. The order buttons
 * send a word through OwnPets.Order and recolour the captions at once, without waiting for an
 * answer. Stance and movement are two separate sets of captions, so a choice in one leaves the
 * other as it is.
 */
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
    OwnPets pets = null!;
    PetHealth health = null!;
    bool showing;

    public static CanvasPetCommand? Instance { get => field.Live(); private set; }

    public void PassiveCommand() => TakeStance("passive", passiveButtonTextRich);
    public void DefensiveCommand() => TakeStance("defensive", defensiveButtonTextRich);
    public void AggressiveCommand() => TakeStance("aggressive", aggressiveButtonTextRich);
    public void StayCommand() => Move("stay", stayButtonTextRich);
    public void FollowCommand() => Move("follow", followButtonTextRich);
    public void AttackCommand() => OwnPets.Order("attack");

    public void DespawnCommand()
    {
        // The bar goes with the last pet, and the second click would fall on the ground.
        Router.CountOnce();
        OwnPets.Order("despawn");
    }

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

    /// <summary>
    /// Each showing marks defensive and follow as chosen; this only colours the captions and sends
    /// no order.
    /// </summary>
    public void Show()
    {
        Get<CanvasGroup>()!.Shown = showing = true;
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
        // The cast comes before the division, so that 30 of 120 gives 0.25 and not a whole number.
        health = new(wiring, pets, (now, most) => healthBar?.SetSilently((float)now / most));
        // Comes after both fields are set, because UpdatePetList uses health as well as pets.
        Update();
        Every(SecondsBetweenLooks, UpdatePetList);
    }

    void Update()
    {
        var isNeeded = pets.Active is not null || pets.Led.Any();
        // Acts only when the need changes: calling Show on each update would put the captions back
        // to defensive and follow, whatever the player had chosen.
        if (isNeeded && !showing) Show();
        else if (!isNeeded && showing) Hide();
        UpdatePetList();
    }

    void UpdatePetList()
    {
        // Stands before the check of showing, so the health is followed while the bar is hidden
        // too.
        health.Follow();
        if (!showing) return;
        var place = 0;
        foreach (var (_, members) in pets.Led)
        {
            // It comes into the world a moment after the list.
            if (ClientAPI.GetObjectNode(members[0]) is not { } pet) continue;
            // Entries are kept and reused, and a new one is copied only when all are taken. Place
            // counts the pets found, not the groups: with three groups of which the second has no
            // node yet, entries 0 and 1 are filled and any later ones are hidden below.
            if (place == _petProfiles.Count) _petProfiles.Add(_petListContainerPrefab.Object.Copy(_petListContainer).Get<CanvasPetProfileEntry>()!);
            Fill(_petProfiles[place++], pet, members);
        }
        foreach (var (at, entry) in _petProfiles.Index()) entry.Object.Active = at < place;
    }

    void Fill(CanvasPetProfileEntry entry, SelvaneObjectNode pet, long[] members)
    {
        // Without one it would be a white disc.
        entry.icon?.Picture = UTILS.GetPortrait(pet) ?? Picture.None;
        entry.info?.Text = OwnPets.Describe(petInfo, pet, members.Length);
        // The entry is filled again each second, so without this the handlers would pile up and
        // one click would ask for several sheets, also of pets it showed before.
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
