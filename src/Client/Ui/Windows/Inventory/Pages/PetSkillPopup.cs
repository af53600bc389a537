/*
 * Describes one pet skill and lets the player place it on a HUD slot, move it or take it off.
 * OpenSkillPopup sets the shown index, which the rest depends on; PaintSkillPopup then fills in
 * the texts and buttons at each paint of the page, and closes the popup if the pet or skill is
 * gone. Placing and removing change QelPetSkillSlots first and then tell the server. The pending
 * slot is the one ringed on the HUD, and closing clears it.
 */
using static Qel.InventoryWords;

namespace Qel;

/// <summary>Tells of one of the pet's skills, and puts it on a slot of the HUD, which is ringed there meanwhile.</summary>
sealed class PetSkillPopup
{
    const int None = -1;

    readonly Element root;
    readonly ILivePetSource pets;
    int shown = None;

    public PetSkillPopup(Wiring wiring, Element root, ILivePetSource pets)
    {
        this.root = root;
        this.pets = pets;
        wiring.Tap(root.Need("iv_skpop_x"), Close);
        wiring.Tap(root.Need("iv_skpop_rm"), OnSkillRemove);
        // Each pass has its own slot variable, so every handler keeps its own number. The layout
        // must hold a button for each slot.
        foreach (var slot in Enumerable.Range(0, QelPetSkillSlots.Count)) wiring.Click(SlotButton(slot), () => OnSkillSlot(slot));
    }

    public bool IsOpen => shown != None;

    /// <summary>The slot that holds the skill; negative for none.</summary>
    int OwnSlot => QelPetSkillSlots.SlotOf(shown);

    public void OpenSkillPopup(int index)
    {
        // An index outside the list changes nothing, so a popup already open stays on its skill.
        if (pets.Pet is not { } pet || pet.skills.ElementAtOrDefault(index) is not { } skill) return;
        shown = index;
        QelTooltip.Hide();
        root.Classes.Add("skp--on");
        QelHudW7Skillbar.ShowPetPage();
        // A locked skill or a fallen pet rings nothing. Otherwise the ring goes to the slot that
        // already holds the skill, else to the first free one: a skill on slot 1 rings slot 1 even
        // if slot 0 is empty.
        QelPetSkillSlots.SetPending(!skill.unlocked || pet.IsDown ? None : OwnSlot >= 0 ? OwnSlot : QelPetSkillSlots.FirstFree());
    }

    public void Close()
    {
        // PaintSkillPopup calls this at each paint with nothing shown; the guard keeps those calls
        // from clearing the pending slot again and again.
        if (!IsOpen) return;
        shown = None;
        root.Classes.Remove("skp--on");
        QelPetSkillSlots.SetPending(None);
    }

    public void PaintSkillPopup()
    {
        if (pets.Pet is not { } pet || pet.skills.ElementAtOrDefault(shown) is not { } skill)
        {
            Close();
            return;
        }
        var synced = pet.state != InvPetState.None;
        root.Need("iv_skpop_ico").Style.BackgroundImage = skill.icon;
        Set("iv_skpop_num", skill.icon is null ? Roman(shown) : "");
        Set("iv_skpop_name", Or(skill.name, $"Milestone {Roman(shown)}"));
        Set("iv_skpop_lv", skill.unlocked ? $"UNLOCKED  ·  LV {skill.unlockLevel} MILESTONE" : $"UNLOCKS AT LV {skill.unlockLevel}");
        Set("iv_skpop_desc", Or(skill.description,
            synced ? "A buff for you, with its own cooldown and duration." : "Its effect arrives with your companion's bond sheet."));

        // The one reason serves three ends: the text, its warning style and whether the slot
        // buttons work.
        var hindrance = Hindrance(pet, skill);
        Set("iv_skpop_state", hindrance ?? (OwnSlot < 0
            ? "Not on a slot yet. Pick one below - it is ringed on your HUD."
            : $"On your HUD's pet slot {Roman(OwnSlot)}. Tap another slot to move it."));
        root.Need("iv_skpop_state").Classes.Set("skp__state--bad", hindrance is not null);
        PaintSlots(mayPlace: hindrance is null);
    }

    /// <summary>Why the skill cannot be put on a slot; null when it can.</summary>
    static string? Hindrance(InvPet pet, InvPetSkill skill) => pet.state switch
    {
        InvPetState.None => "Your companion's sheet has not synced yet, so its skills cannot be placed.",
        InvPetState.Down => "Your companion has fallen. Revive it to use its skills again.",
        _ => skill.unlocked ? null : $"Reach LV {skill.unlockLevel} with your companion to unlock this skill.",
    };

    void PaintSlots(bool mayPlace)
    {
        for (var slot = 0; slot < QelPetSkillSlots.Count; slot++)
        {
            var button = SlotButton(slot);
            var held = QelPetSkillSlots.SkillIn(slot);
            // The shown index is at least 0 here, so an empty slot, which reads as negative, is
            // neither "on" nor "taken".
            button.Classes.Set("skp__slot--on", held == shown);
            button.Classes.Set("skp__slot--taken", held >= 0 && held != shown);
            button.Classes.Set("skp__slot--off", !mayPlace);
            button.Enabled = mayPlace;
        }
        root.Need("iv_skpop_rm").Displayed = OwnSlot >= 0;
    }

    void OnSkillSlot(int slot)
    {
        // Assign must succeed before the ring moves, the sound plays and the server is asked; a
        // refusal ends it all here.
        if (!IsOpen || !QelPetSkillSlots.Assign(slot, shown)) return;
        QelPetSkillSlots.SetPending(slot);
        QelUIAudio.Confirm();
        pets.SelectSkill(shown, slot);
    }

    void OnSkillRemove()
    {
        // The slot is kept in a variable before it is cleared, since OwnSlot looks it up anew each
        // time and the later steps still need it.
        if (OwnSlot is not (>= 0 and var slot)) return;
        QelPetSkillSlots.Clear(slot);
        pets.ClearSkill(slot);
        QelPetSkillSlots.SetPending(slot);
    }

    Element SlotButton(int slot) => root.Need($"iv_skslot_{slot}");
    void Set(string name, string text) => root.Need<Label>(name).Text = text;
}
