using Selvane;
using static Qel.QelDesktopMode;
using static Qel.QelHudW7SkillsModule;

namespace Qel;

/// <summary>Fills the desk bar: the picker of skills, and the menu of a slot that is taken.</summary>
static class DeskPicker
{
    const float PickerWidth = 640, MenuWidth = 220, PopupMargin = 20, PopupLift = 16;

    static readonly HudPopup picker = new();

    public static bool IsOpen => picker.IsOpen;

    public static void Close() => picker.Close();

    /// <param name="anchor">The slot above which it opens; without one it opens at the pointer.</param>
    public static void PickSkill(int action, Element? anchor = null)
    {
        if (OpenPopup("hud/skill-picker", anchor, PickerWidth) is not { } popup) return;
        var skills = SkillsToOffer();
        var nameLine = popup.Need<Label>("name");
        popup.Need<Label>("title").Text = KeyOfAction(action, anchor) is { } key ? $"CHOOSE A SKILL FOR {key}" : "CHOOSE A SKILL";
        popup.Need("nothing").Displayed = skills.Count == 0;
        nameLine.Displayed = skills.Count > 0;
        foreach (var ability in skills) popup.Need("grid").Add(PickEntry(ability, action, anchor, nameLine));
    }

    public static void SlotMenu(int action, Element anchor)
    {
        if (OpenPopup("hud/slot-menu", anchor, MenuWidth) is not { } menu) return;
        menu.Need<Button>("replace").Clicked += () => PickSkill(action, anchor);
        menu.Need<Button>("clear").Clicked += () =>
        {
            Lay(action, null);
            Close();
        };
    }

    static Button PickEntry(SelvaneAbility ability, int action, Element? anchor, Label nameLine)
    {
        var button = (Button)Layout.Need("hud/skill-choice").CreateOne();
        var onBar = ActionHolding(ability.id, anchor) is not null;
        button.Name = $"pick_{ability.id}";
        button.Classes.Set("dpk__b--on", onBar);
        LateIcon.Show(button.Need("icon"), () => ability.Icon);
        button.On<PointerEnter>(_ => nameLine.Text = onBar ? $"{ability.name}  (on the bar: moves it)" : ability.name);
        button.Clicked += () =>
        {
            var before = ActionHolding(ability.id, anchor, except: action);
            Lay(action, ability);
            if (before is { } old) Lay(old, null);
            Close();
        };
        return button;
    }

    static void Lay(int action, SelvaneAbility? ability) => Actions.Instance!.SetAction(0, action, ability, movingSlot: false, 0, 0);

    /// <summary>The skills that can be cast, and of one with ranks only the rank that the player has reached.</summary>
    static List<SelvaneAbility> SkillsToOffer()
    {
        var known = Abilities.Instance?.PlayerAbilities ?? [];
        var owned = known.Select(static ability => ability.id).ToHashSet();
        var castable = known.Where(static ability => ability is { passive: false, Icon: not null });
        return [.. castable.Where(ability => IsCurrentRank(ability.id)).DistinctBy(static ability => ability.id)];

        bool IsCurrentRank(int id) =>
            SkillOf(id) is not { abilities.Count: > 1 } skill || skill.abilities[skill.CurrentRankIndex(owned.Contains)] == id;
    }

    static Skill? SkillOf(int abilityId) =>
        Skills.Instance?.PlayerSkills.Values.FirstOrDefault(skill => skill.abilities.Contains(abilityId))
        ?? Skills.Instance?.GetSkillOfAbility(abilityId);

    /// <param name="anchor">A slot of the bar that is meant: two of them may show different sets.</param>
    public static string? KeyOfAction(int action, Element? anchor = null) =>
        SkillKeyText.Where((_, key) => DesktopAction(key, anchor) == action).FirstOrDefault();

    /// <summary>The first action within reach of a key that holds an ability.</summary>
    static int? ActionHolding(int abilityId, Element? anchor, int except = -1) => Enumerable.Range(0, KeyCount)
        .Select(key => (int?)DesktopAction(key, anchor))
        .FirstOrDefault(action => action != except && DesktopAbilityAt(action!.Value)?.id == abilityId);

    /// <summary>The screen of the anchor's document. A popup is put into it, so that both are hidden together.</summary>
    public static Element? RootOf(Element? anchor) =>
        anchor?.SelfAndAncestors.FirstOrDefault(static element => element.Name == "Screen" || element.Classes.Has(RootClass))
        ?? QelHudSystem.Instance?.Root;

    static Element? OpenPopup(string layout, Element? anchor, float width)
    {
        if (!On || BarLocked || RootOf(anchor) is not { Panel: { } panel } root) return null;
        var popup = picker.Open(root, layout);
        picker.CloseOnPressElsewhere();

        var foot = root.ToLocal(anchor is { PanelArea: var slot } ? new(slot.Centre.X, slot.Y) : panel.FromScreen(Input.Pointer));
        popup.Style.Width = width;
        popup.Style.Left = MathF.Min(MathF.Max(foot.X - width / 2, PopupMargin), root.Box.Width - width - PopupMargin);
        popup.Style.Bottom = MathF.Max(PopupMargin, root.Box.Height - foot.Y + PopupLift);
        return popup;
    }
}
