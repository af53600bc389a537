using static System.FormattableString;

namespace Selvane;

/// <summary>A row of the building window: what it takes to build something. A click on its picture starts placing it.</summary>
public sealed class UISelvaneBuildObject
{
    Label? nameLabel, categoryLabel, requirementsLabel;
    Button? button;
    SelvaneBuildObjectTemplate? template;

    public void SetElement(Element element)
    {
        (nameLabel, categoryLabel) = (element.Find<Label>("name"), element.Find<Label>("category"));
        (requirementsLabel, button) = (element.Find<Label>("requirements"), element.Find<Button>("icon"));
        button?.Clicked += BuildObjectClicked;
    }

    public void UpdateBuildObjectInfo(SelvaneBuildObjectTemplate template)
    {
        this.template = template;
        if (button is not null) Qel.LateIcon.Show(button, () => template.Icon);
        nameLabel?.Text = template.buildObjectName;
        categoryLabel?.Text = WorldBuilder.Instance?.GetBuildingCategory(template.category) ?? "";
        requirementsLabel?.Text = NeedsOf(template);
    }

    public void BuildObjectClicked()
    {
        if (template is null || WorldBuilder.Instance is not { } builder) return;
        Log.Warning($"BuildObjectClicked {template}");
        builder.buildingState = WorldBuildingState.SelectItem;
        builder.StartPlaceBuildObject(template.id);
    }

    /// <summary>"1 day 2 h 3 m 4 s ", without the parts that are 0.</summary>
    public static string FormatTime(int days, int hours, int minutes, int seconds) =>
        (days > 0 ? Invariant($"{days} {(days == 1 ? "day" : "days")} ") : "")
        + (hours > 0 ? Invariant($"{hours} h ") : "") + (minutes > 0 ? Invariant($"{minutes} m ") : "") + (seconds > 0 ? Invariant($"{seconds} s ") : "");

    /// <summary>How long it takes, and of what it is made.</summary>
    internal static string NeedsOf(SelvaneBuildObjectTemplate template)
    {
        var time = TimeSpan.FromSeconds(Math.Max(0, template.buildTimeReq));
        var items = from need in template.itemsReq.Zip(template.itemsReqCount)
                    let item = Inventory.Instance?.GetItemByTemplateID(need.First)
                    where item is not null
                    select Invariant($"{SelvaneInventoryItem.Translate(item.name)} x{need.Second};  ");
        return $"Build Time: {FormatTime(time.Days, time.Hours, time.Minutes, time.Seconds)}\nRequires: {string.Concat(items)}{SkillOf(template)}";
    }

    static string SkillOf(SelvaneBuildObjectTemplate template)
    {
        if (template.skill <= 0) return "";
        if (Skills.Instance?.GetSkillByID(template.skill) is not { } skill)
        {
            Log.Error($"Building Object Skill {template.skill} can't be found");
            return "";
        }
        var needs = Invariant($"Skill {skill.skillname} level {template.skillLevelReq}");
        return skill.CurrentLevel < template.skillLevelReq ? $"<color=#ff0000ff>{needs}</color>" : needs;
    }
}
