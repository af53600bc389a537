/*
 * Copies a tree in two passes: Shape first makes an empty twin for each object and component and
 * notes the pairs in a dictionary, then Fill sets the component fields, sending references through
 * Twin to look up those pairs. The new root sleeps throughout, so no callback sees a half-filled
 * component; Wake ends that. Which fields go along is found by reflection once per type and kept.
 */
using System.Collections;
using System.Reflection;

namespace Diya;

// Copies of live trees.
public sealed partial class SceneObject
{
    static readonly Dictionary<Type, FieldInfo[]> copiedFields = [];

    /// <summary>
    /// Copies this object with all below it. Public fields and settable properties of components go along; what refers to something inside
    /// the tree refers to its copy. An inactive copy sleeps on: none of its callbacks runs until it is made active, so it can be taken
    /// apart first.
    /// </summary>
    public SceneObject Copy(SceneObject? parent = null, bool inactive = false)
    {
        var twins = new Dictionary<EngineObject, EngineObject>();
        var copy = new SceneObject(Name + "(Clone)", parent, parent?.Scene ?? Scenes.Active, asleep: true);
        Shape(copy, twins);
        // A field may point anywhere in the tree, so all twins must exist before the first is
        // filled.
        foreach (var (original, twin) in twins)
            if (original is Component component) Fill(component, (Component)twin, twins);
        // Set after Shape, which overwrites the switch; Wake then ends the sleep but activates
        // nothing.
        if (inactive) copy.active = false;
        Wake(copy);
        return copy;
    }

    /// <summary>
    /// The place given is one in the world, also below a parent.
    /// </summary>
    public SceneObject Copy(Vector3 position, Quaternion rotation, SceneObject? parent = null)
    {
        var copy = Copy(parent);
        copy.SetPlace(position, rotation);
        return copy;
    }

    void Shape(SceneObject copy, Dictionary<EngineObject, EngineObject> twins)
    {
        twins[this] = copy;
        copy.Layer = Layer;
        copy.Tag = Tag;
        copy.IsStatic = IsStatic;
        copy.active = active;
        copy.localPosition = localPosition;
        copy.localRotation = localRotation;
        copy.localScale = localScale;
        foreach (var component in components)
        {
            var twin = (Component)Activator.CreateInstance(component.GetType())!;
            // Goes round Add, which would also create needed components that this loop brings
            // itself.
            twin.Attach(copy);
            copy.components.Add(twin);
            twins[component] = twin;
        }
        foreach (var child in children) child.Shape(new SceneObject(child.Name, copy), twins);
    }

    /// <summary>
    /// OnCopied comes last, so it finds the fields and the switch already set.
    /// </summary>
    static void Fill(Component original, Component copy, Dictionary<EngineObject, EngineObject> twins)
    {
        foreach (var field in CopiedFields(original.GetType())) field.SetValue(copy, Twin(field.GetValue(original), twins));
        copy.Enabled = original.Enabled;
        copy.OnCopied(original);
    }

    /// <summary>
    /// Goes up level by level to Component, since reflection on a type does not return its bases'
    /// private backing fields. Delegates and readonly fields keep what the twin's constructor gave
    /// them.
    /// </summary>
    static FieldInfo[] CopiedFields(Type kind)
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        if (kind == typeof(Component)) return [];
        if (copiedFields.TryGetValue(kind, out var known)) return known;
        var own = kind.GetFields(Own).Where(field => !field.FieldType.IsAssignableTo(typeof(Delegate)) && !field.IsInitOnly && IsShown(field));
        return copiedFields[kind] = [.. own, .. CopiedFields(kind.BaseType!)];

        // "<Speed>k__BackingField" loses its first character and last 16, leaving "Speed", whose
        // setter must be public.
        bool IsShown(FieldInfo field) => field.IsPublic || field.Name is ['<', .. var rest] && rest.EndsWith(">k__BackingField")
            && kind.GetProperty(rest[..^16], Own)?.SetMethod is { IsPublic: true };
    }

    /// <summary>
    /// What lies outside the tree, and objects of other classes such as dictionaries, are shared
    /// with the original.
    /// </summary>
    static object? Twin(object? value, Dictionary<EngineObject, EngineObject> twins)
    {
        switch (value)
        {
            case EngineObject thing:
                return twins.GetValueOrDefault(thing, thing);
            case Array array:
                var copy = (Array)array.Clone();
                // Arrays of values, or of several dimensions, are only cloned: references in them
                // stay as they are.
                if (!array.GetType().GetElementType()!.IsValueType && array.Rank == 1)
                    for (var i = 0; i < copy.Length; i++) copy.SetValue(Twin(copy.GetValue(i), twins), i);
                return copy;
            case IList list when list.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>):
                var fresh = (IList)Activator.CreateInstance(type)!;
                foreach (var item in list) fresh.Add(Twin(item, twins));
                return fresh;
            default:
                return value;
        }
    }
}
