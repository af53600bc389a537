/*
 * Shows the pet's selected skill with its cooldown, and asks for its use on a click. Render keeps
 * the state only for a living pet with a skill selected; in other cases RenderLocked clears it, so
 * that a click has no pet to act for.
 */
using Qel;

namespace Selvane;

/// <summary>Uses the skill that is chosen for the pet, and shows how long it rests.</summary>
public sealed class QelPetSkillHudSlot : CanvasPart
{
    public CanvasButton? button;
    /// <summary>Full while the skill cannot be used.</summary>
    public CanvasSlider? cooldownOverlay;
    public CanvasLabel? label;

    IQelPetActions? actions;
    QelPetState? state;

    public void Bind(IQelPetActions sink) => actions = sink;

    public void RenderLocked()
    {
        state = null;
        Show("PET", resting: 1);
    }

    public void Render(QelPetState? state)
    {
        if (state is not { selectedSkillIndex: >= 0, lifeState: not QelPetLifeState.Dead })
        {
            RenderLocked();
            return;
        }
        this.state = state;
        var name = state.skills.ElementAtOrDefault(state.selectedSkillIndex)?.displayName;
        var total = state.selectedSkillCooldownTotal;
        // With 3 left of 12 the overlay stands at 0.25; a total of 0 counts as ready and avoids
        // the division.
        Show(name is { Length: > 0 } ? name : "PET", total > 0 ? Math.Clamp(state.selectedSkillCooldownRemaining / total, 0, 1) : 0);
    }

    protected override void OnStarted()
    {
        button ??= Get<CanvasButton>();
        button?.Clicked += () =>
        {
            if (state is not null) actions?.UseSelectedSkill(state.petItemOid);
        };
        // A state rendered before the start is kept, not overwritten by the locked look.
        if (state is null) RenderLocked();
    }

    void Show(string text, float resting)
    {
        label?.Text = text;
        cooldownOverlay?.SetSilently(resting);
        button?.Interactable = resting <= 0;
    }
}
