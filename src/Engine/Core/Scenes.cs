using System.Reflection;

namespace Diya;

/// <summary>Marks the static method that builds a scene: <c>[Scene("Login")] static void Build(Scene scene)</c>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SceneAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>The objects that come and go together.</summary>
public sealed class Scene(string name)
{
    internal readonly List<SceneObject> Roots = [];

    public string Name { get; } = name;
    /// <summary>From when all of it stands until its objects begin to go.</summary>
    public bool IsLoaded { get; internal set; }
    /// <summary>While a scene is built its objects sleep, so that no callback runs before the last of them stands.</summary>
    internal bool IsBuilding;
    /// <summary>The exception that kept a part of it from being built.</summary>
    internal Exception? Fault;
    public IReadOnlyList<SceneObject> Objects => Roots;

    /// <summary>Adds a tree to the scene; its callbacks run when all of it stands, or with the whole scene while that is built.</summary>
    public SceneObject Add(string name, Action<SceneObject> build) => SceneObject.Build(name, build, null, this);
}

public enum SceneMode { Single, Additive }

/// <summary>A scene on its way in.</summary>
public sealed class SceneLoad
{
    internal Func<float>? Share;

    internal SceneLoad(string name, SceneMode mode)
    {
        Name = name;
        Mode = mode;
    }

    public string Name { get; }
    public SceneMode Mode { get; }
    /// <summary>While false, a scene that is ready waits, and <see cref="Progress"/> stands at 0.9.</summary>
    public bool AllowSceneActivation { get; set; } = true;
    public float Progress => IsDone ? 1 : 0.9f * (Share?.Invoke() ?? 1);
    public bool IsDone { get; internal set; }
    /// <summary>Set when the scene could not be had; the old one stays.</summary>
    public bool Failed { get; internal set; }
    public event Action? Completed;

    internal void Finish()
    {
        IsDone = true;
        Completed?.Invoke();
    }
}

/// <summary>Where scenes from elsewhere come from, such as downloadable content.</summary>
public interface ISceneSource
{
    /// <summary>Starts to fetch a scene; null when this source does not have it. The action builds it once the task is done.</summary>
    Task<Action<Scene>>? Fetch(string name, Action<float> progress);
}

/// <summary>The loaded scenes. Loading one in single mode removes all others; what was kept stays.</summary>
public static class Scenes
{
    static readonly Dictionary<string, Func<Action<Scene>>> builders = new(StringComparer.OrdinalIgnoreCase);
    static readonly List<Scene> loaded = [];
    static readonly List<(SceneLoad Load, Task<Action<Scene>> Fetch)> loading = [];

    /// <summary>The scene that new objects go into.</summary>
    public static Scene Active { get; private set; } = new("");

    /// <summary>The home of objects that outlive scene loads.</summary>
    public static Scene Kept { get; private set; } = new("Kept");

    public static IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>Whether a scene is on its way in.</summary>
    public static bool IsLoading => loading.Count > 0;

    /// <summary>Asked, in this order, for scenes that are not built in.</summary>
    public static List<ISceneSource> Sources { get; } = [];

    /// <summary>After all objects of the scene were created.</summary>
    public static event Action<Scene, SceneMode>? SceneLoaded;
    public static event Action<Scene>? SceneUnloaded;
    public static event Action<Scene, Scene>? ActiveChanged;

    public static IEnumerable<string> BuiltIn => builders.Keys;

    public static void Register(string name, Action<Scene> build) => Register(name, () => build);

    /// <summary>For a scene with much to work out: asked as soon as somebody wants the scene, which is often some time before it comes in.</summary>
    /// <param name="begin">Starts that work beside the frame, and gives what builds the scene with it.</param>
    public static void Register(string name, Func<Action<Scene>> begin) => builders[name] = begin;

    internal static void RegisterMarked()
    {
        var marked = Marks.OnMethods<SceneAttribute>().ToArray();
        Marks.NeedOwnNames("scene", marked.Select(scene => (scene.Mark.Name, (MemberInfo)scene.Method)));
        foreach (var (method, mark) in marked) Register(mark.Name, method.CreateDelegate<Action<Scene>>());
    }

    /// <summary>Loads a scene at the start of the next frame, or when it has been fetched. The case of its name does not matter.</summary>
    public static SceneLoad Load(string name, SceneMode mode = SceneMode.Single)
    {
        var load = new SceneLoad(name, mode);
        if (builders.TryGetValue(name, out var begin))
        {
            loading.Add((load, Task.FromResult(begin())));
            return load;
        }
        foreach (var source in Sources)
        {
            var share = 0f;
            if (source.Fetch(name, value => Volatile.Write(ref share, value)) is not { } fetch) continue;
            // What had nothing to download has told no progress, and is ready all the same.
            load.Share = () => fetch.IsCompletedSuccessfully ? 1 : Volatile.Read(ref share);
            loading.Add((load, fetch));
            return load;
        }
        Log.Error($"There is no scene \"{name}\".");
        load.Failed = true;
        load.Finish();
        return load;
    }

    /// <summary>Loads a built-in scene at once.</summary>
    public static Scene LoadNow(string name, SceneMode mode = SceneMode.Single) =>
        builders.TryGetValue(name, out var begin) ? Enter(name, mode, begin()) : throw new ArgumentException($"There is no scene \"{name}\".");

    public static void SetActive(Scene scene)
    {
        if (scene == Active) return;
        var last = Active;
        Active = scene;
        ActiveChanged?.Invoke(last, scene);
    }

    public static void Unload(Scene scene)
    {
        if (!loaded.Remove(scene)) return;
        Clear(scene);
        SceneUnloaded?.Invoke(scene);
        if (Active == scene) SetActive(loaded.Count > 0 ? loaded[^1] : new(""));
    }

    // Finding, over all scenes

    /// <summary>All objects of all scenes, parents before children; inactive ones count.</summary>
    public static IEnumerable<SceneObject> Everything => Roots.SelectMany(root => root.Tree());

    static IEnumerable<Scene> All => loaded.Prepend(Kept).Concat(loaded.Contains(Active) ? [] : [Active]);

    /// <summary>Copies, so that objects may come and go while somebody goes through them.</summary>
    static IEnumerable<SceneObject> Roots => All.SelectMany(scene => scene.Roots.ToArray());

    /// <summary>The first active object of that name, or at that path.</summary>
    public static SceneObject? Find(string path)
    {
        var slash = path.IndexOf('/');
        if (slash < 0) return Everything.FirstOrDefault(place => place.ActiveInTree && place.Name == path);
        return FindRoot(path[..slash])?.Find(path[(slash + 1)..]);
    }

    public static SceneObject? FindRoot(string name) => Roots.FirstOrDefault(root => root.Name == name);
    public static SceneObject? FindTagged(string tag) => Everything.FirstOrDefault(place => place.ActiveInTree && place.Tag == tag);
    public static IEnumerable<SceneObject> FindAllTagged(string tag) => Everything.Where(place => place.ActiveInTree && place.Tag == tag);

    public static T? FindComponent<T>(bool inactive = false) where T : class
    {
        foreach (var scene in All)
            foreach (var root in scene.Roots)
                if (root.GetInChildren<T>(inactive) is { } found) return found;
        return null;
    }

    /// <summary>
    /// Every component of a kind, in tree order. The list is the caller's own, so that components may come and go while it is read.
    /// </summary>
    public static List<T> FindComponents<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var scene in All)
            foreach (var root in scene.Roots) root.Collect(found, inactive);
        return found;
    }

    internal static void Update()
    {
        for (var i = 0; i < loading.Count; i++)
        {
            var (load, fetch) = loading[i];
            if (!fetch.IsCompleted || !load.AllowSceneActivation && fetch.IsCompletedSuccessfully) continue;
            loading.RemoveAt(i--);
            if (fetch.IsCompletedSuccessfully)
            {
                Enter(load.Name, load.Mode, fetch.Result);
            }
            else
            {
                load.Failed = true;
                Log.Warning($"The scene \"{load.Name}\" could not be fetched", fetch.Exception?.InnerException ?? new OperationCanceledException());
            }
            load.Finish();
        }
    }

    static Scene Enter(string name, SceneMode mode, Action<Scene> build)
    {
        var scene = new Scene(name);
        var last = Active;
        if (mode == SceneMode.Single)
        {
            foreach (var old in loaded.Count > 0 ? loaded.ToArray() : [Active])
            {
                loaded.Remove(old);
                Clear(old);
                SceneUnloaded?.Invoke(old);
            }
            Active = scene;
        }
        loaded.Add(scene);
        scene.IsBuilding = true;
        try
        {
            build(scene);
        }
        catch (Exception exception) when (exception is not StartFailure)
        {
            Log.Error($"The scene \"{name}\" failed while it was built", exception);
            scene.Fault = exception;
        }
        scene.IsBuilding = false;
        SceneObject.Wake(scene.Roots.ToArray());
        scene.IsLoaded = true;
        if (mode == SceneMode.Single) ActiveChanged?.Invoke(last, scene);
        SceneLoaded?.Invoke(scene, mode);
        return scene;
    }

    static void Clear(Scene scene)
    {
        scene.IsLoaded = false;
        foreach (var root in scene.Roots.ToArray()) root.DestroyNow();
    }

    internal static void Reset()
    {
        foreach (var scene in loaded.Append(Active).Append(Kept).ToArray()) Clear(scene);
        loaded.Clear();
        loading.Clear();
        builders.Clear();
        Sources.Clear();
        Active = new("");
        Kept = new("Kept");
        SceneLoaded = null;
        SceneUnloaded = null;
        ActiveChanged = null;
    }
}
