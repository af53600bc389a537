/*
 * Lists skills, shows the details and abilities of the selected one, and uses a second page for
 * crafts and gathering. The flags talents and onlyShowKnownSkills decide which of the three
 * windows an object is. Changes of tab go through TurnTo, which stores the type and page and calls
 * UpdateSkills; news from SkillBook and a new selection call UpdateSkills directly. It rebuilds
 * both lists and ends in PaintSelected, which redraws the details.
 */
using Qel;

namespace Selvane;

/// <summary>The player's skills with what each teaches, and on further pages what is learnt by doing. The same window shows the talents.</summary>
public sealed class UISelvaneSkillsWindow() : UISelvaneWindowBase("framework/skills")
{
    const float SkillHeight = 112, AbilityHeight = 132, CraftHeight = 116;
    /// <summary>
    /// These are values of a skill's type, not tab numbers; TurnToTab translates between the two.
    /// </summary>
    const int ClassSkills = 1, Crafts = 0, Gathering = 2;

    public bool talents, onlyShowClassSkills, onlyShowKnownSkills;
    public bool showMaxLevel = true;
    public int defaultSkillType = ClassSkills;

    readonly List<UISelvaneAbilityEntry> abilitiesList = [];
    List<Skill> activeSkills = [], activeCrftSkills = [];
    /// <summary>The selected skill by its id, since the list changes.</summary>
    int selectedSkill = -1;
    int type = -1;
    bool withAbilities = true;
    UIButtonToggleGroup menu = null!;
    ListView skillList = null!, abilityList = null!, craftSkillList = null!;

    public override string MenuBarButton => talents ? "toolbar-talent" : onlyShowKnownSkills ? "toolbar-skillsv2" : "toolbar-skills";

    /// <summary>Only the first of them has the key.</summary>
    protected override bool KeyWasPressed => !talents && !onlyShowKnownSkills && SelvaneInputSystemManager.Instance.SkillsWasPressed;

    /// <summary>
    /// Null while nothing is selected, and also on the craft page, where activeSkills is empty.
    /// </summary>
    Skill? Selected => activeSkills.Find(skill => skill.id == selectedSkill);

    /// <summary>Three objects of the window: all skills, the talents, and the skills that the player has.</summary>
    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        owner.Add<UISelvaneSkillsWindow>();
        new SceneObject("Talents", owner).Add<UISelvaneSkillsWindow>(static window => window.talents = true);
        new SceneObject("Known skills", owner).Add<UISelvaneSkillsWindow>(static window => window.onlyShowKnownSkills = true);
    }

    /// <summary>Turns to the skills, with the tab that belongs to them.</summary>
    public override void Show()
    {
        base.Show();
        // Notifying would run TurnToTab, which asks for ClassSkills and not for defaultSkillType,
        // so the type is set by the next call instead.
        menu.Set(0, notify: false);
        ShowSkillsAbility(defaultSkillType);
        // FindIndex gives -1 when nothing is selected; the list then scrolls to row 0.
        skillList.ScrollTo(Math.Max(0, activeSkills.FindIndex(skill => skill.id == selectedSkill)));
    }

    public void SelectSkill(int position)
    {
        // A position outside the list becomes -1, and UpdateSkills then lets SkillBook choose a
        // selection.
        selectedSkill = activeSkills.ElementAtOrDefault(position)?.id ?? -1;
        UpdateSkills();
    }

    /// <summary>The server says whether the player can afford it.</summary>
    public void IncreaseSkill()
    {
        if (Selected is { } skill) Skills.Instance!.IncreaseSkill(skill.id);
    }

    public void ShowSkillsAbility(int type) => TurnTo(type, withAbilities: true);
    public void ShowSkills(int type) => TurnTo(type, withAbilities: false);

    public void UpdateSkills()
    {
        // News may arrive while the window is closed. Nothing is lost by skipping it, since Show
        // comes through here again.
        if (!IsVisible) return;
        // A negative type lets skills of every type through; the field starts that way.
        var skills = SkillBook.List(onlyShowKnownSkills, onlyShowClassSkills).FindAll(skill => type < 0 || skill.type == type);
        // One of the two lists is always empty, depending on the page. Whether a skill is a talent
        // matters only on the ability page.
        activeSkills = withAbilities ? skills.FindAll(skill => skill.talent == talents) : [];
        activeCrftSkills = withAbilities ? [] : skills;
        // The craft page leaves the selected id alone, so the same skill can be selected again on
        // return.
        if (withAbilities) selectedSkill = SkillBook.Choose(activeSkills, selectedSkill)?.id ?? -1;
        // The fields are replaced before the lists get their items, because BindRow looks up its
        // skill in the field by index.
        skillList.Items = activeSkills;
        craftSkillList.Items = activeCrftSkills;
        Need("no-crafts").Displayed = activeCrftSkills.Count == 0;
        PaintSelected(Selected);
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        uiWindowTitle?.Text = talents ? "Talents" : onlyShowKnownSkills ? "Known skills" : "Skills";
        menu = window.Need<UIButtonToggleGroup>("menu");
        menu.Displayed = !talents;
        menu.OnItemIndexChanged += TurnToTab;
        Wiring.AtEnd(() => menu.OnItemIndexChanged -= TurnToTab);
        Wiring.Click(window.Need<Button>("levelup-button"), IncreaseSkill);

        skillList = ListOf("skill-list", SkillHeight, static row => new UISelvaneSkillButton(row), "framework/skill-row");
        skillList.BindRow = (row, index) =>
            ((UISelvaneSkillButton)row.UserData!).SetSkillData(activeSkills[index], this, index, activeSkills[index].id == selectedSkill);
        // MakeAbility adds each row it makes to this list, so it starts empty for a newly
        // registered window.
        abilitiesList.Clear();
        abilityList = ListOf("ability-list", AbilityHeight, MakeAbility, "framework/ability-row");
        abilityList.RowHeightsVary = true;
        abilityList.BindRow = (row, index) =>
            ((UISelvaneAbilityEntry)row.UserData!).UpdateAbilityData(Abilities.Instance?.GetAbility((int)abilityList.Items[index]!));
        craftSkillList = ListOf("crafting-list", CraftHeight, MakeCraft, "framework/craft-skill");
        craftSkillList.BindRow = (row, index) => ((UISelvaneCraftSkillSlot)row.UserData!).UpdateDisplay(activeCrftSkills[index]);

        // The rows hold drag handling that must be taken down together with the window.
        Wiring.AtEnd(() => abilitiesList.ForEach(static entry => entry.Dispose()));
        Wiring.Events(SkillBook.News, UpdateSkills);
        return true;

        ListView ListOf(string name, float height, Func<Element, object> control, string layout)
        {
            var list = window.Need<ListView>(name);
            list.Selection = ListSelection.None;
            list.RowHeight = height;
            list.MakeRow = () =>
            {
                var row = Layout.Need(layout).CreateOne();
                // The control travels with its row in UserData. BindRow casts it back, so the type
                // made here must match the cast of that list.
                row.UserData = control(row);
                return row;
            };
            return list;
        }
    }

    UISelvaneAbilityEntry MakeAbility(Element row)
    {
        var entry = new UISelvaneAbilityEntry(row);
        abilitiesList.Add(entry);
        return entry;
    }

    static UISelvaneCraftSkillSlot MakeCraft(Element row)
    {
        var craft = new UISelvaneCraftSkillSlot();
        craft.SetElement(row);
        return craft;
    }

    void TurnToTab(int tab)
    {
        // Tab 0 shows type 1 on the ability page; tabs 1 and 2 show types 0 and 2 on the craft
        // page.
        if (tab == 0) ShowSkillsAbility(ClassSkills);
        else ShowSkills(tab == 1 ? Crafts : Gathering);
    }

    void TurnTo(int type, bool withAbilities)
    {
        // UpdateSkills filters by these two fields, so they are set before it is called.
        this.type = type;
        this.withAbilities = withAbilities;
        uiWindow?.Need("skill-tab").Displayed = withAbilities;
        uiWindow?.Need("other-tab").Displayed = !withAbilities;
        UpdateSkills();
    }

    /// <summary>
    /// Called at the end of each update, also with null, which blanks the texts and hides the icon
    /// and the bar. The points are shown either way, from the talent or the skill pool.
    /// </summary>
    void PaintSelected(Skill? skill)
    {
        var icon = Need("details").Need("icon");
        icon.Style.Visibility = skill is null ? Visibility.Hidden : Visibility.Visible;
        if (skill is not null) LateIcon.Show(icon, () => skill.Icon);
        Need<Label>("skill-name").Text = skill is null ? "" : SkillBook.NameOf(skill);
        Need<Label>("skill-level").Text = SkillBook.Level(skill, showMaxLevel);
        Need<Label>("cost-text").Text = skill is null ? "" : $"{SkillBook.Cost(skill)}";
        Need<Label>("points-text").Text = $"{(talents ? Skills.Instance?.CurrentTalentPoints : Skills.Instance?.CurrentSkillPoints) ?? 0}";

        var bar = Need<UIProgressBar>("progress");
        var progress = SkillBook.Progress(skill);
        bar.Style.Visibility = progress is null ? Visibility.Hidden : Visibility.Visible;
        // The range never falls below 1, even when the most is 0 or there is no progress. With 30
        // of 120, High is 120 and Value 30.
        bar.High = Math.Max(1, progress?.Most ?? 1);
        bar.Value = progress?.Now ?? 0;
        // The items are ability ids; the list's BindRow unboxes each as an int and looks up the
        // ability.
        abilityList.Items = skill?.abilities.ToArray() ?? [];
        abilityList.Displayed = abilityList.Items.Count > 0;
    }
}
