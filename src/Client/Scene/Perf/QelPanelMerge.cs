namespace Qel;

/// <summary>Moves the documents of the game's windows onto one panel, in the order that their own panels had.</summary>
public sealed class QelPanelMerge : Component
{
    const float CheckEvery = 0.5f;
    const string Prefix = WindowPanel.Name + " (", SharedName = Prefix + "shared)";

    /// <summary>
    /// Off unless somebody asks for it: a still panel costs next to nothing here, and merging would lift the HUD over the chat.
    /// </summary>
    public static bool On;

    /// <summary>Lower panels are left alone.</summary>
    public static int MinSortingOrder = 31000;
    public static int SharedSortingOrder = 33000;

    /// <summary>A panel with one of these in its name stays by itself.</summary>
    public static readonly HashSet<string> Keep = ["(Chat"];

    Panel? shared;
    double nextCheck;
    bool renew;

    /// <summary>How many documents were moved in this run.</summary>
    public static int Merged { get; private set; }

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot() => Scenes.Kept.Add("QEL Panel Merge", owner => owner.Add<QelPanelMerge>());

    protected override void OnCreated() => Scenes.SceneLoaded += OnSceneLoaded;
    protected override void OnDestroyed() => Scenes.SceneLoaded -= OnSceneLoaded;

    protected override void OnLateFrame()
    {
        if (!On || Clock.UnscaledTime < nextCheck) return;
        nextCheck = Clock.UnscaledTime + CheckEvery;
        var documents = Scenes.FindComponents<Document>(inactive: true);
        if (renew) ResetShared(documents);
        var before = Merged;
        foreach (var document in documents)
            if (document is { IsActive: true, Panel: { } panel } && Qualifies(panel)) Merge(document, panel, documents);
        if (Merged > before) Log.Info($"[QEL-PERF] {Merged} window documents on one shared panel");
    }

    void OnSceneLoaded(Scene scene, SceneMode mode) => renew |= mode == SceneMode.Single;

    bool Qualifies(Panel panel) =>
        panel != shared && panel.Target is null && panel.Order >= MinSortingOrder
        && panel.Name.StartsWith(Prefix, StringComparison.Ordinal) && !Keep.Any(panel.Name.Contains);

    void Merge(Document document, Panel own, List<Document> documents)
    {
        shared ??= own.Copy(SharedName);
        shared.Order = SharedSortingOrder;
        document.Order = own.Order;
        document.Panel = shared;
        if (!documents.Exists(other => other.Panel == own)) own.Destroy();
        Merged++;
    }

    void ResetShared(List<Document> documents)
    {
        renew = false;
        if (shared is not { } old) return;
        shared = null;
        foreach (var document in documents.Where(document => document.Panel == old)) document.Panel = shared ??= old.Copy(SharedName);
        old.Destroy();
        Log.Info("[QEL-PERF] shared panel renewed for the new scene");
    }
}
