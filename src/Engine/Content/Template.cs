using System.Reflection;

namespace Diya;

/// <summary>
/// Marks the static method that fills a template's root: <c>[Template("ExampleCharacter")] static void Build(SceneObject root)</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class TemplateAttribute(string key) : Attribute
{
    public string Key { get; } = key;
}

/// <summary>A tree of objects that can be made any number of times.</summary>
public sealed class Template(string name, Action<SceneObject> build) : EngineObject
{
    public override string Name { get; set; } = name;

    /// <summary>
    /// Whether the first tree can be made without a long wait. To ask begins, beside the frame, whatever takes long about it. Who cannot
    /// come back later makes it all the same.
    /// </summary>
    public Func<bool> IsReady { get; init; } = static () => true;

    /// <summary>The tree to look into: built once, named after the template, in no scene and never woken.</summary>
    public SceneObject Sample => field ??= SceneObject.BuildApart(Name, build);

    /// <summary>Makes the tree, named after the template with "(Clone)" behind, at the place given or at its parent's.</summary>
    public SceneObject Make(SceneObject? parent = null) => SceneObject.Build(Name + "(Clone)", Fill, parent);

    public SceneObject Make(Vector3 position, Quaternion rotation, SceneObject? parent = null) => SceneObject.Build(Name + "(Clone)", root =>
    {
        Fill(root);
        root.SetPlace(position, rotation);
    }, parent);

    /// <summary>Makes an object that is being built the root of this tree.</summary>
    public void Fill(SceneObject root)
    {
        root.MadeFrom ??= this;
        build(root);
    }

    internal static void RegisterMarked()
    {
        var marked = Marks.OnMethods<TemplateAttribute>().ToArray();
        Marks.NeedOwnNames("template", marked.Select(template => (Resources.Clean(template.Mark.Key), (MemberInfo)template.Method)));
        foreach (var (method, mark) in marked)
            Resources.Add(mark.Key, new Template(mark.Key[(mark.Key.LastIndexOf('/') + 1)..], method.CreateDelegate<Action<SceneObject>>()));
    }
}
