namespace Selvane;

/// <summary>A row with one ability, grey until the player has learnt it. A click shows all that there is to say about it.</summary>
public sealed class CanvasAbility : CanvasPart, IClickable
{
    static readonly Colour unlearnt = new(0.5f, 0.5f, 0.5f);

    public new CanvasLabel? Name;
    public CanvasLabel? RichName, description, RichDescription, levelReq, RichLevelReq;
    public CanvasAbilitySlot abilitySlot = null!;

    SelvaneAbility? ability;
    bool isClicked;

    public bool MouseEntered
    {
        get;
        set
        {
            field = value;
            if (value && ability is not null) ability.ShowTooltip(Object);
            else CanvasTooltip.Instance?.HideUnlessPinned();
        }
    }

    public void UpdateAbilityData(SelvaneAbility? ability)
    {
        this.ability = ability;
        isClicked = false;
        abilitySlot.UpdateAbilityData(ability);
        (Name, RichName).Write(ability is null ? "" : SkillBook.Word(ability.name));
        // The row has room for its first line; the card that comes with the pointer has the figures below it.
        (description, RichDescription).Write(ability is null ? "" : SkillBook.Word(ability.tooltip.Split('\n')[0]));
        if (ability is null) return;
        (levelReq, RichLevelReq).Write(SkillBook.LevelFor(ability.id) is { } level ? $"{level}" : "");
        Get<CanvasGraphic>()?.Colour = Abilities.Instance?.GetPlayerAbility(ability.id) is null ? unlearnt : Colour.White;
    }

    public void OnPointerClick(CanvasPointer pointer)
    {
        isClicked = !isClicked;
        MouseEntered = isClicked;
    }
}
