/*
 * Draws a QelPetState on the pet panel and turns clicks into requests. Render keeps the state and
 * fills the labels, bars, skills and food from it; Bind supplies the IQelPetActions that receives
 * the requests. Each click goes through Ask, which needs both and takes the pet's id from the
 * state last rendered. Skill nodes and food buttons are matched by their place in the lists, which
 * is the skill index or food tier sent with the request.
 */
using Qel;

namespace Selvane;

/// <summary>The requests about the pet that the player wears as an item.</summary>
public interface IQelPetActions
{
    /// <param name="foodTier">0 to 3; −1 for whatever suits.</param>
    void Feed(long petItemOid, int foodTier);
    void Revive(long petItemOid);
    void SelectSkill(long petItemOid, int skillIndex);
    void UseSelectedSkill(long petItemOid);
}

/// <summary>The pets that guard their master, and what each guards against.</summary>
public static class QelPetRoster
{
    public const string Offensive = "Monkey King";

    public static readonly (string Name, string Role)[] Defensive =
    [
        ("Kala Ratri", "General Defense"), ("Vayu", "Anti-Pierce (Archers)"), ("Hanuman", "Anti-Melee (Slash/Crush/Poison)"),
        ("Saraswati", "Anti-Magic (Mages)"), ("Dhanvantari", "HP & Regeneration"),
    ];
}

/// <summary>A skill of the pet: its name, or the level at which it comes.</summary>
public sealed class PetSkillNode : CanvasPart
{
    public CanvasButton button = null!;
    public CanvasLabel label = null!;
    public CanvasPicture border = null!;
}

/// <summary>A kind of food: how much it restores, and how many the player has.</summary>
public sealed class PetFoodButton : CanvasPart
{
    public CanvasButton button = null!;
    public CanvasLabel percent = null!, count = null!;
}

/// <summary>The pet as it is: life, hunger, experience, skills and food. Whoever binds it supplies state and actions.</summary>
public sealed class QelPetPanelView : CanvasPart
{
    public static readonly Colour
        AliveColor = Colour.Parse("#7FB06A"), HungryColor = Colour.Parse("#E8A33D"), StarvingColor = Colour.Parse("#D15448"),
        DeadColor = Colour.Parse("#8A8F98"),
        UnlockedBorder = Colour.Parse("#C8A24A"), LockedBorder = Colour.Parse("#39414C");

    public CanvasLabel? nameLabel, roleLabel, stateChipLabel, levelLabel, selectedSkillLabel, overlayLabel;
    public CanvasPicture? stateChipPlate;
    public CanvasSlider? expFill, hpFill, hungerFill;
    public CanvasLabel? expValueLabel, hpValueLabel, hungerValueLabel;
    public List<PetSkillNode> skillNodes = [];
    public List<PetFoodButton> foodButtons = [];
    public CanvasButton? feedButton, reviveButton;
    public SceneObject? overlay;

    IQelPetActions? actions;
    QelPetState? state;

    public void Bind(IQelPetActions sink) => actions = sink;

    /// <summary>
    /// The message stays until Render is given a state, which takes the overlay away.
    /// </summary>
    public void ShowOverlay(string message)
    {
        overlay?.Active = true;
        overlayLabel?.Text = message;
    }

    public void Render(QelPetState? state)
    {
        // Kept even when null, so that Ask drops clicks once no pet is worn.
        this.state = state;
        if (state is null)
        {
            ShowOverlay("NO PET EQUIPPED");
            return;
        }
        overlay?.Active = false;
        nameLabel?.Text = state.templateName.Length > 0 ? state.templateName.ToUpperInvariant() : "?";
        roleLabel?.Text = state.role;
        levelLabel?.Text = $"LV {state.level}";
        var (word, colour) = state.lifeState switch
        {
            QelPetLifeState.Dead => ("DEAD", DeadColor),
            QelPetLifeState.Starving => ("STARVING", StarvingColor),
            QelPetLifeState.Hungry => ("HUNGRY", HungryColor),
            _ => ("ALIVE", AliveColor),
        };
        stateChipLabel?.Text = word;
        stateChipPlate?.Colour = colour;
        // A next level that costs less than 1 means there is none, so the bar is full. The string
        // as last argument picks the overload that takes a ratio, where 1 is the whole bar.
        if (state.expForNextLevel < 1) SetBar(expFill, expValueLabel, 1, "MAX");
        else SetBar(expFill, expValueLabel, state.exp, state.expForNextLevel);
        SetBar(hpFill, hpValueLabel, state.hp, state.hpMax);
        SetBar(hungerFill, hungerValueLabel, state.hunger, state.hungerMax);
        ShowSkills(state);
        ShowFood(state);
    }

    protected override void OnStarted()
    {
        feedButton?.Clicked += () => Ask((sink, pet) => sink.Feed(pet, -1));
        reviveButton?.Clicked += () => Ask(static (sink, pet) => sink.Revive(pet));
        // Each handler captures the tier of its own round of the loop, while the pet is looked up
        // only at the click. The handlers can thus be added once and still serve a pet that is
        // rendered later.
        foreach (var (tier, food) in foodButtons.Index()) food.button.Clicked += () => Ask((sink, pet) => sink.Feed(pet, tier));
        foreach (var (index, node) in skillNodes.Index()) node.button.Clicked += () => Ask((sink, pet) => sink.SelectSkill(pet, index));
    }

    /// <summary>
    /// Before Bind, or without a pet, the click does nothing.
    /// </summary>
    void Ask(Action<IQelPetActions, long> what)
    {
        if (actions is not null && state is not null) what(actions, state.petItemOid);
    }

    void ShowSkills(QelPetState state)
    {
        foreach (var (index, node) in skillNodes.Index())
        {
            // A skill that is missing from the list and one that is still locked both become null
            // here, and are then drawn alike.
            var skill = state.skills.ElementAtOrDefault(index) is { unlocked: true } own ? own : null;
            // SkillUnlockLevels is read only for a node without an unlocked skill, and must have
            // an entry at that index.
            node.label.Text = skill?.displayName ?? $"LV {QelPetState.SkillUnlockLevels[index]}";
            // Selection goes first, so a selected node is white even if its skill is locked.
            node.border.LineColour = index == state.selectedSkillIndex ? Colour.White : skill is null ? LockedBorder : UnlockedBorder;
            node.button.Interactable = skill is not null;
        }
        // An index outside the list, such as −1, yields no skill and so the text for none.
        selectedSkillLabel?.Text = state.skills.ElementAtOrDefault(state.selectedSkillIndex)?.displayName ?? "NO SKILL SELECTED";
    }

    void ShowFood(QelPetState state)
    {
        // Feeding and reviving exclude each other: a dead pet can only be revived, a living one
        // only fed.
        var isDead = state.lifeState == QelPetLifeState.Dead;
        feedButton?.Interactable = !isDead;
        reviveButton?.Interactable = isDead;
        foreach (var (tier, food) in foodButtons.Index())
        {
            // A tier beyond the end of the list counts as 0, which also switches its button off.
            var count = state.foodCounts.ElementAtOrDefault(tier);
            food.percent.Text = $"+{state.foodRestorePercents.ElementAtOrDefault(tier)}%";
            food.count.Text = $"x{count}";
            food.button.Interactable = !isDead && count > 0;
        }
    }

    /// <summary>
    /// With 250 of 1000 the ratio is 0.25 and the text "250 / 1,000", grouped alike in every
    /// locale. A maximum below 1 gives an empty bar instead of a division by zero.
    /// </summary>
    static void SetBar(CanvasSlider? fill, CanvasLabel? label, long now, long most) =>
        SetBar(fill, label, most < 1 ? 0 : (float)now / most,
            string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{now:n0} / {most:n0}"));

    /// <summary>
    /// Only the bar is clamped: 120 of 100 fills it, while the text still tells 120.
    /// </summary>
    static void SetBar(CanvasSlider? fill, CanvasLabel? label, float ratio, string text)
    {
        fill?.SetSilently(Math.Clamp(ratio, 0, 1));
        label?.Text = text;
    }
}
