/*
 * Paints the worn pet's head, bars, skills, food and buttons, and sends feed and revive requests.
 * PaintPet is the single entry for painting: it reads the pet once and hands that record to the
 * painters, so they agree with each other. Changes in the pet source or the HUD slots ask the desk
 * for a later paint, while taps on a skill or a food repaint at once. The skill popup and the
 * display switch are owned here and painted along with the page.
 */
using static Qel.InventoryWords;

namespace Qel;

/// <summary>The companion's page: how it is, what it can do, and what it can be fed.</summary>
sealed class PetPage
{
    const string NotSynced = "NOT SYNCED";

    readonly ILivePetSource pets;
    readonly InventoryDesk desk;
    readonly PetGauge level, health, hunger;
    readonly KeyedList<int, Node> nodes;
    readonly PetFoods foods;
    readonly PetOrArtifact channel;

    /// <summary>The skill whose description is shown.</summary>
    int node;

    sealed record Node(int Index, InvPetSkill Skill, bool IsActive);

    public PetPage(Wiring wiring, Element root, ILivePetSource pets, InventoryDesk desk)
    {
        Root = root;
        this.pets = pets;
        this.desk = desk;
        var bars = root.Need("iv_bars");
        level = new(bars, "");
        health = new(bars, "bar--hp");
        hunger = new(bars, "bar--hunger");
        nodes = new(root.Need("iv_nodes"), "inventory/pet-node", one => one.Index, Bind) { SelectedClass = null, Clicked = (one, _) => Open(one) };
        // PaintPet also uses Popup and channel, which are set further down; that works because the
        // callback runs only on a click, after construction.
        foods = new(root.Need("iv_food"), PaintPet);
        Popup = new(wiring, root.Need("iv_skpop"), pets);
        // Chosen is read at the tap, not when wired. Smart goes out as -1, which leaves the food
        // to the server.
        wiring.Tap(root.Need("iv_feed"), () => PetNote(pets.Feed(foods.Chosen), foods.Chosen == PetFoods.Smart ? "SMART FEED" : "FEED"));
        wiring.Tap(root.Need("iv_revive"), () => PetNote(pets.Revive(), "REVIVE"));
        channel = new(wiring, root, desk);
        Follow(wiring);
    }

    public Element Root { get; }
    public PetSkillPopup Popup { get; }

    void Follow(Wiring wiring)
    {
        pets.Changed += desk.PaintSoon;
        pets.Noted += desk.NoteOnPet;
        QelPetSkillSlots.Changed += desk.PaintSoon;
        // The slots' event is static and would keep this page's desk reachable, so each
        // subscription is undone when the wiring ends.
        wiring.AtEnd(() =>
        {
            QelPetSkillSlots.Changed -= desk.PaintSoon;
            pets.Noted -= desk.NoteOnPet;
            pets.Changed -= desk.PaintSoon;
        });
    }

    public void PaintPet()
    {
        var pet = pets.Pet;
        Root.Classes.Set("pet--empty", pet is null);
        // The popup and the switch are painted before the null check, because the popup must close
        // itself when the pet is gone.
        Popup.PaintSkillPopup();
        channel.PaintDisplayChannel();
        if (pet is null) return;
        var synced = pet.state != InvPetState.None;
        PaintHead(pet, synced);
        PaintBars(pet, synced);
        nodes.Show(pet.skills.Select((skill, index) => new Node(index, skill, index == pet.selectedSkill)));
        PaintSelectedSkill(pet);
        foods.Show(pet);
        PaintButtons(pet, synced);
    }

    void PaintHead(InvPet pet, bool synced)
    {
        Root.Need<Label>("iv_pet_name").Plain = pet.name.ToUpperInvariant();
        // Text reads markup, so the server's role is escaped; the name above goes through Plain
        // instead.
        Root.Need<Label>("iv_pet_role").Text = synced ? RichText.Escape(pet.role) : "Bond sheet not synced yet";
        Root.Need("iv_pet_port").Style.BackgroundImage = pet.portrait;

        var chip = Root.Need<Label>("iv_pet_state");
        chip.Text = pet.state switch
        {
            InvPetState.Healthy => "ALIVE",
            InvPetState.Hungry => "HUNGRY",
            InvPetState.Weak => "STARVING",
            InvPetState.Down => "FALLEN",
            _ => NotSynced,
        };
        chip.Classes.Set("pet__chip--warn", pet.state is InvPetState.Hungry or InvPetState.Weak);
        chip.Classes.Set("pet__chip--dead", pet.IsDown);
        chip.Classes.Set("pet__chip--ask", !synced);

        var orb = Root.Need<Label>("iv_pet_orb");
        // Rounded up, so 0.2 seconds left still counts as 1 and the orb stays lit until the time
        // is really out.
        var seconds = (int)MathF.Ceiling(pet.orbSecondsLeft);
        orb.Classes.Set("pet__orb--on", pet.orbMultiplier > 1 && seconds > 0);
        orb.Text = $"ORB ×{pet.orbMultiplier:0.#}  {ClockText.Of(seconds)}";
    }

    void PaintBars(InvPet pet, bool synced)
    {
        // Experience is shown only below the highest level and with a known need for the next one;
        // xpMax of 0 would leave nothing to divide by.
        var progress = pet.level < pet.maxLevel && pet.xpMax > 0 ? QelPetTooltipData.ExpPercent(pet.xpCurrent, pet.xpMax) : "MAX";
        level.Show(synced ? $"LV {pet.level}" : "LV —", synced ? progress : NotSynced, (float)pet.xpFraction, synced);
        health.Show("HP", synced && pet.maxHp > 0 ? $"{pet.hp:N0} / {pet.maxHp:N0}" : NotSynced, pet.HpFraction, synced);
        hunger.Show("HUNGER", synced ? $"{MathF.Round(pet.hunger * 100):0}%" : NotSynced, pet.hunger, synced);
    }

    void Bind(Element element, Node one)
    {
        element.Name = $"iv_node_{one.Index}";
        element.Classes.Set("node--locked", !one.Skill.unlocked);
        element.Classes.Set("node--on", one.Index == node);
        element.Need("icon").Style.BackgroundImage = one.Skill.icon;
        // The numeral stands in for a missing icon and is blanked otherwise, as rows may be bound
        // again.
        element.Need<Label>("numeral").Text = one.Skill.icon is null ? Roman(one.Index) : "";
        element.Need<Label>("level").Text = $"LV {one.Skill.unlockLevel}";
        element.Need("active").Displayed = one.IsActive;
    }

    void Open(Node one)
    {
        // The index is set before painting, since both Bind and PaintSelectedSkill read it. The
        // popup must also be open by then, or PaintPet would not fill it.
        node = one.Index;
        Popup.OpenSkillPopup(node);
        PaintPet();
    }

    void PaintSelectedSkill(InvPet pet)
    {
        // A viewed index past the end of the list gives way to the pet's selected skill. With no
        // skills and selectedSkill at -1, the lookup yields null and the general hint is shown.
        var index = node >= 0 && node < pet.skills.Count ? node : pet.selectedSkill;
        var (name, description) = pet.skills.ElementAtOrDefault(index) switch
        {
            null => ("COMPANION SKILLS", "Unlock at LV 5, 10 and 15. Tap one to put it on your HUD's pet slot."),
            { unlocked: true } skill =>
                (Or(skill.name, $"SKILL {Roman(index)}"), Or(skill.description, "Its effect arrives with the server's pet sheet.")),
            var skill => (Or(skill.name, "LOCKED"), $"Unlocks when your companion reaches LV {skill.unlockLevel}."),
        };
        Root.Need<Label>("iv_sel_skill").Text = name;
        Root.Need<Label>("iv_sel_desc").Text = description;
    }

    void PaintButtons(InvPet pet, bool synced)
    {
        var hasFood = Array.Exists(pet.foodSlots, food => food is { count: > 0 });
        // A fallen pet can only be revived and a standing one only fed. Feeding needs a slot with
        // a count above 0 but not a synced sheet.
        Offer("iv_revive", pet.IsDown);
        Offer("iv_feed", hasFood && !pet.IsDown);
        Root.Need<Label>("iv_feed_t").Text = pet.IsDown || !synced ? "FEED" : hasFood ? foods.FeedCaption(pet) : "NO FOOD";
    }

    void Offer(string name, bool on)
    {
        var button = Root.Need(name);
        button.Enabled = on;
        button.Classes.Set("pet__b--off", !on);
    }

    /// <summary>
    /// A sent request passes null, because the server's own words arrive later through Noted. Only
    /// requests that never left get a text here.
    /// </summary>
    void PetNote(InvResult result, string verb) => desk.NoteOnPet(result switch
    {
        InvResult.Sent => null,
        InvResult.NotConnected => $"{verb}: no connection.",
        _ => $"{verb} was refused before it was sent.",
    });
}
