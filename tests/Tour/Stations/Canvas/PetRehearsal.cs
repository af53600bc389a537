using Qel;
using Selvane;

/// <summary>A made-up pet for a panel that no scene has: it eats, learns and dies without a server.</summary>
sealed class PetRehearsal : IQelPetActions
{
    readonly QelPetPanelView view;
    readonly QelPetSkillHudSlot slot;

    public PetRehearsal(QelPetPanelView view, QelPetSkillHudSlot slot)
    {
        (this.view, this.slot) = (view, slot);
        view.Bind(this);
        slot.Bind(this);
        view.Render(null);
    }

    public readonly QelPetState State = new()
    {
        petItemOid = 900001, templateName = QelPetRoster.Defensive[0].Name, role = QelPetRoster.Defensive[0].Role,
        level = 7, exp = 5300, expForNextLevel = 9000, hp = 1240, hpMax = 1600, hunger = 68, hungerMax = 100, selectedSkillIndex = 0,
        foodCounts = [12, 5, 2, 0],
        skills = [new() { displayName = "Night Bulwark", unlocked = true }, new() { displayName = "Umbral Veil" }, new() { displayName = "Total Eclipse" }],
    };

    public void Begin() => Show();

    public void Feed(long petItemOid, int foodTier)
    {
        State.hunger = State.hungerMax;
        Show();
    }

    public void Revive(long petItemOid) => Become(QelPetLifeState.Alive);

    public void SelectSkill(long petItemOid, int skillIndex)
    {
        State.selectedSkillIndex = skillIndex;
        Show();
    }

    public void UseSelectedSkill(long petItemOid)
    {
        (State.skillCdLeft[0], State.skillCdTotal[0]) = (3, 10);
        Show();
    }

    public void Become(QelPetLifeState life)
    {
        State.lifeState = life;
        Show();
    }

    void Show()
    {
        view.Render(State);
        slot.Render(State);
    }
}
