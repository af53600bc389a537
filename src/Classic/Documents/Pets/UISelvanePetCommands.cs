/*
 * Keeps a bar on the screen while the player has pets, with a health bar, a row for each pet
 * profile and buttons for orders. OwnPets calls Update, which shows or hides the bar and then
 * refreshes the rows; a timer repeats the refresh each second. A click on an order goes through
 * Give, which passes it to OwnPets and marks its button.
 */
using Qel;

namespace Selvane;

/// <summary>The player's pets: who is out, how the one that takes orders is, and its orders.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvanePetCommands : UISelvaneWindowBase, IPetBarDoor
{
    const float LookMs = 1000;
    const string Selected = "pet-button-selected";

    /// <summary>
    /// Each order's name is used twice: it is sent to OwnPets.Order, and with "-button" added it
    /// finds the element, so the layout must use the same names.
    /// </summary>
    static readonly (string Order, string Meaning)[] orders =
    [
        ("passive", "Let it fight nobody"), ("defensive", "Let it fight whoever strikes you"), ("aggressive", "Let it fight whatever comes near"),
        ("stay", "Let it wait here"), ("follow", "Let it follow you"), ("attack", "Send it against your target"), ("despawn", "Send it away"),
    ];

    /// <summary>The groups of orders, of each of which one holds.</summary>
    static readonly string[][] groups = [["passive", "defensive", "aggressive"], ["stay", "follow"]];

    public string petInfo = "{{level}} ({{count}}/{{count_max}})";

    OwnPets pets = null!;
    PetHealth health = null!;
    KeyedList<int, Kind> kinds = null!;

    public UISelvanePetCommands() : base("framework/pets", isHud: true) => autoShow = 0;

    /// <summary>
    /// One row of the list: First supplies the portrait, the description and the id for all Count
    /// pets of the profile.
    /// </summary>
    sealed record Kind(int Profile, SelvaneObjectNode First, int Count);

    public bool IsPetProfileActive(int profile) => pets.Profiles.Any(entry => entry.Profile == profile);

    public void SelectPet()
    {
        if (pets.Active is { } pet) ClientAPI.SetTarget(pet.ToLong());
    }

    public override void Show()
    {
        base.Show();
        // Marks the buttons only; no order is sent. Each opening thus starts from these two marks.
        Mark("defensive");
        Mark("follow");
    }

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        foreach (var (order, meaning) in orders)
        {
            var button = Need(order + "-button");
            Wiring.Click(button, () => Give(order));
            Wiring.Explain(button, () => meaning);
        }
        var healthBar = Need<UIProgressBar>("healthBar");
        var list = Need("pet-list-container");
        list.Clear();
        kinds = new(list, MakeRow, static kind => kind.Profile, Fill) { SelectedClass = null };
        pets = new(Wiring, Update);
        // Follows the creation of pets, which it takes as an argument.
        health = new(Wiring, pets, (now, most) => (healthBar.High, healthBar.Value) = (most, now));
        Wiring.Every(uiScreen!, LookMs, UpdatePetList);
        return true;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Update();
    }

    static Element MakeRow() => new UISelvanePetProfileEntry(Layout.Need("framework/pet-row").CreateOne()).m_root;

    /// <summary>
    /// Relies on the row's UserData holding the entry that MakeRow created for it.
    /// </summary>
    void Fill(Element row, Kind kind) =>
        ((UISelvanePetProfileEntry)row.UserData!)
            .UpdateData(UTILS.GetPortrait(kind.First), OwnPets.Describe(petInfo, kind.First, kind.Count), kind.First.Oid);

    void Update()
    {
        var isNeeded = pets.Active is not null || pets.Led.Any();
        // Toggles only when need and visibility differ: with the bar shown, no active pet and none
        // led, it goes; a second call then changes nothing.
        if (isNeeded != IsVisible) Toggle();
        // Comes after the toggle, since a hidden bar is not refreshed.
        UpdatePetList();
    }

    void UpdatePetList()
    {
        if (!IsVisible) return;
        health.Follow();
        // A pet comes into the world a moment after the list.
        kinds.Show(from entry in pets.Led
                   let first = ClientAPI.GetObjectNode(entry.Pets[0])
                   where first is not null
                   select new Kind(entry.Profile, first, entry.Pets.Length));
    }

    void Give(string order)
    {
        // The bar goes with the last pet, and the second click would fall on the ground.
        if (order == "despawn") Router.CountOnce();
        OwnPets.Order(order);
        Mark(order);
        if (order == "passive") SelectPet();
    }

    void Mark(string order)
    {
        // Mark("stay") sets stay and clears follow, and leaves the other group alone. An order in
        // no group, such as attack, finds null and changes no button.
        foreach (var other in groups.FirstOrDefault(group => group.Contains(order)) ?? [])
            Need(other + "-button").Classes.Set(Selected, other == order);
    }
}
