using static System.FormattableString;

namespace Selvane;

/// <summary>The needs of something that is built: its time, its materials and a skill.</summary>
public static class BuildingNeeds
{
    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    /// <param name="inWholeUnits">As for <see cref="Time"/>.</param>
    public static string Of(SelvaneBuildObjectTemplate template, bool inWholeUnits = false)
    {
        var items = from need in template.itemsReq.Zip(template.itemsReqCount)
                    let item = Inventory.Instance?.GetItemByTemplateID(need.First)
                    where item is not null
                    select Invariant($"  {SelvaneInventoryItem.Translate(item.name)} x{need.Second};  ");
        return $"{Translations.Say("Build Time")}: {Time(template.buildTimeReq, inWholeUnits)}\n{Translations.Say("Requires")}: {string.Concat(items)}{SkillOf(template)}";
    }

    /// <summary>"1 day 2 h 3 m 4 s ", without the parts that are 0.</summary>
    /// <param name="inWholeUnits">Exactly a day, an hour or a minute is told as such. The canvas still counts it in the smaller unit.</param>
    public static string Time(float seconds, bool inWholeUnits = false)
    {
        bool Fills(float time, int unit) => inWholeUnits ? time >= unit : time > unit;
        var days = Fills(seconds, Day) ? (int)(seconds / Day) : 0;
        var left = seconds - days * Day;
        var hours = Fills(seconds, Hour) ? (int)(left / Hour) : 0;
        left -= hours * Hour;
        var minutes = Fills(seconds - hours * Hour, Minute) ? (int)left / Minute : 0;
        left -= minutes * Minute;
        return (days > 0 ? Invariant($"{days} {Translations.Say(days == 1 ? "day" : "days")} ") : "")
            + (hours > 0 ? Invariant($"{hours} h ") : "") + (minutes > 0 ? Invariant($"{minutes} m ") : "")
                + ((int)left > 0 ? Invariant($"{(int)left} s ") : "");
    }

    static string SkillOf(SelvaneBuildObjectTemplate template)
    {
        if (template.skill < 1) return "";
        if (Skills.Instance?.GetSkillByID(template.skill) is not { } skill)
        {
            Log.Error($"Building Object Skill {template.skill} can't be found");
            return "";
        }
        var needs = Invariant(
            $"{Translations.Say("Skill")} {Translations.Say(skill.skillname)} {Translations.Say("level")} {template.skillLevelReq}");
        return Skills.Instance.GetPlayerSkillLevel(template.skill) < template.skillLevelReq ? $"<color=#ff0000ff>{needs}</color>" : needs;
    }
}
