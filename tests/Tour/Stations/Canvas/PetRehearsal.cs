/*
 * Stands in for the server behind the pet panel: it takes the panel's actions, changes one State
 * object and renders it again. The constructor binds itself to both views and shows no pet; Begin
 * shows the first one. After that each action ends in Show, which keeps panel and slot in step.
 */
using Qel;
using Selvane;

/// <summary>A made-up pet for a panel that no scene has: it eats, learns and dies without a server.</summary>
sealed class PetRehearsal : IQelPetActions
{
    readonly QelPetPanelView view;
    readonly QelPetSkillHudSlot slot;

    public PetRehearsal(QelPetPanelView view, QelPetSkillHudSlot slot)
    {
        this.view = view;
        this.slot = slot;
        view.Bind(this);
        slot.Bind(this);
        view.Render(null);
    }

    public readonly QelPetState State = new()
    {
        petItemOid = 900001, templateName = QelPetRoster.Defensive[0].Name, role = QelPetRoster.Defensive[0].Role,
        level = 7, exp = 5300, expForNextLevel = 9000, hp = 1240, hpMax = 1600, hunger = 68, hungerMax = 100, selectedSkillIndex = 0,
        foodCounts = [12, 5, 2, 0],
        skills = [new() { displayName = "Night Bulwark", unlocked = true }, new() { displayName = "Umbral Veil" },
            new() { displayName = "Total Eclipse" }],
    };

    public void Begin() => Show();

    /// <summary>With whatever suits, it goes through all its states; with food of a kind it recovers.</summary>
    public void Feed(long petItemOid, int foodTier)
    {
        // A negative tier stands for "whatever suits" and uses up no food.
        if (foodTier < 0)
        {
            // The remainder wraps the last state, 3, round to 0.
            State.lifeState = (QelPetLifeState)(((int)State.lifeState + 1) % 4);
            State.hunger = State.lifeState switch { QelPetLifeState.Alive => 90, QelPetLifeState.Hungry => 25, _ => 0 };
            // A dead pet has no health; one that comes back from 0 gets at least 400.
            State.hp = State.lifeState == QelPetLifeState.Dead ? 0 : Math.Max(State.hp, 400);
        }
        else if (State.foodCounts[foodTier] > 0)
        {
            // Runs only while this tier has stock, so a count never falls below zero; the last
            // tier starts at 0 and changes nothing.
            State.foodCounts[foodTier]--;
            // Whole-number percentage of the maximum, capped there: 10 per cent would take 1240 to
            // 1400 of 1600.
            State.hp = Math.Min(State.hp + State.hpMax * State.foodRestorePercents[foodTier] / 100, State.hpMax);
            State.hunger = Math.Min(State.hunger + 40, State.hungerMax);
            State.lifeState = QelPetLifeState.Alive;
        }
        Show();
    }

    public void Revive(long petItemOid)
    {
        State.lifeState = QelPetLifeState.Alive;
        State.hunger = 50;
        // Half of 1600 gives 800.
        State.hp = State.hpMax / 2;
        Show();
    }

    public void SelectSkill(long petItemOid, int skillIndex)
    {
        State.selectedSkillIndex = skillIndex;
        Show();
    }

    public void UseSelectedSkill(long petItemOid)
    {
        State.skillCdLeft[0] = 3;
        State.skillCdTotal[0] = 10;
        Show();
    }

    void Show()
    {
        view.Render(State);
        slot.Render(State);
    }
}
