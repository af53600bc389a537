/*
 * Turns a plan into scene objects in two passes that share one builder. Fill goes down the plan,
 * makes elements and components and sets plain values, while references and calls gather in a
 * list. Build applies that list only after the whole tree stands, because a name may mean an
 * element that is made later. A setting that fails is reported and the others still go on.
 */
using System.Collections;
using System.Reflection;

namespace Diya;

/// <summary>Makes the tree of a plan: first all elements with their values, then the references and calls between them.</summary>
sealed partial class CanvasBuilder
{
    readonly List<(Component Owner, BoxPlan.Setting Setting)> late = [];

    // The roots of templates, each with the element in which it was written.
    readonly Dictionary<SceneObject, SceneObject> hosts = [];
    readonly SceneObject root;
    readonly Action<Fault> report;

    CanvasBuilder(SceneObject root, Action<Fault> report)
    {
        this.root = root;
        this.report = report;
    }

    public static void Build(BoxPlan plan, SceneObject root, Action<Fault> report)
    {
        var builder = new CanvasBuilder(root, report);
        builder.Fill(plan, root);
        foreach (var (owner, setting) in builder.late) builder.Apply(owner, setting);
    }

    void Fill(BoxPlan plan, SceneObject element)
    {
        var box = element.GetOrAdd<CanvasBox>();
        // Kept in the order of the plan's components, since a setting names its owner by place. A
        // part already in the list is not taken again, so a kind listed twice gets two components.
        var parts = new List<Component>(plan.Components.Count);
        foreach (var type in plan.Components)
        {
            // One that another needs is there already.
            parts.Add(element.Components.FirstOrDefault(part => part.GetType() == type && !parts.Contains(part)) ?? element.Add(type));
        }
        foreach (var setting in plan.Settings)
        {
            object owner = setting.Owner switch
            {
                BoxPlan.Setting.Shorthand => new BoxShorthands(box),
                BoxPlan.Setting.Box => box,
                var place => parts[place],
            };
            // The cast holds because no member of BoxShorthands is late.
            if (setting.Member.IsLate) late.Add(((Component)owner, setting));
            else Apply(owner, setting);
        }
        foreach (var child in plan.Children) Fill(child, new("Box", element));
        // A template has no parent, so its host is kept for names inside it to be looked up
        // further out.
        foreach (var template in plan.Templates) hosts[SceneObject.BuildApart("Template", made => Fill(template, made))] = element;
    }

    void Apply(object owner, BoxPlan.Setting setting)
    {
        var member = setting.Member;
        try
        {
            if (member.IsEvent) Bind((Component)owner, member, setting.Text);
            else if (member.IsLate) member.Set(owner, Resolve(((Component)owner).Object, member, setting.Text));
            else member.Set(owner, member.ItemType is null ? setting.Value : LayoutValues.ListOf(member.Type, (IEnumerable)setting.Value!));
        }
        catch (Exception failure) when (failure is FormatException or TargetInvocationException)
        {
            // An exception thrown within a setter arrives wrapped by reflection, so the inner
            // message is the one that tells what went wrong.
            report(setting.Place.Fault($"{member.Name}: {(failure.InnerException ?? failure).Message}"));
        }
    }
}
