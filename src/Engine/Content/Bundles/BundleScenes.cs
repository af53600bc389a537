namespace Diya;

/// <summary>A thing of a downloaded scene or template: which template it is a copy of, where it stands, and what stands below it.</summary>
public sealed class PlacedThing
{
    public string name = "", template = "";
    public Vector3 position, angles, scale = Vector3.One;
    public PlacedThing[] children = [];

    internal void Build(SceneObject place)
    {
        FindTemplate()?.Make(place);
        BuildChildren(place);
    }

    /// <summary>The top entry of a template is the root itself: whoever makes an effect or a body looks for its components there.</summary>
    internal void BuildAsRoot(SceneObject root)
    {
        FindTemplate()?.Fill(root);
        root.LocalScale = Vector3.Scale(root.LocalScale, scale);
        BuildChildren(root);
    }

    Template? FindTemplate()
    {
        if (template.Length == 0) return null;
        var found = Resources.Load<Template>(template);
        if (found is null) Log.Warning($"There is no template \"{template}\" for \"{name}\".");
        return found;
    }

    void BuildChildren(SceneObject place)
    {
        foreach (var child in children)
        {
            var below = place.Child(child.name.Length > 0 ? child.name : child.template);
            below.LocalPosition = child.position;
            below.LocalAngles = child.angles;
            below.LocalScale = child.scale;
            child.Build(below);
        }
    }
}

/// <summary>Scenes from downloadable content: placement lists under the scene's name.</summary>
sealed class BundleScenes : ISceneSource
{
    const string Type = "Scene";

    public Task<Action<Scene>>? Fetch(string name, Action<float> progress) =>
        Bundles.Locate(name).Any(static place => place.Type == Type) ? Build(name, progress) : null;

    static async Task<Action<Scene>> Build(string name, Action<float> progress)
    {
        var load = Bundles.Load<PlacedThing>(name);
        while (!load.IsDone)
        {
            progress(load.Progress);
            await Task.Yield();
        }
        if (load.Error is { } error) throw error;
        var placement = load.Result!;
        load.Release();
        return scene =>
        {
            foreach (var thing in placement.children)
                scene.Add(thing.name.Length > 0 ? thing.name : thing.template, root =>
                {
                    root.Position = thing.position;
                    root.Angles = thing.angles;
                    root.LocalScale = thing.scale;
                    thing.Build(root);
                });
        };
    }
}
