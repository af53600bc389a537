namespace Selvane;

/// <summary>Where things hang on a model: for each slot a socket that holds them, and one in which they are put away.</summary>
public abstract class SocketTable : Component
{
    // The entries at one place belong together. Either socket may be missing.
    public List<string> slots = [];
    public List<SceneObject?> sockets = [], restsockets = [];

    /// <summary>The model's root where it has no such socket.</summary>
    public SceneObject GetSocketTransform(string slot) => GetSocketTransformOrNull(slot) ?? Object;
    public SceneObject GetRestSocketTransform(string slot) => GetRestSocketTransformOrNull(slot) ?? Object;

    public SceneObject? GetSocketTransformOrNull(string slot) => sockets.ElementAtOrDefault(slots.IndexOf(slot)).Live();
    public SceneObject? GetRestSocketTransformOrNull(string slot) => restsockets.ElementAtOrDefault(slots.IndexOf(slot)).Live();

    public void SetSocketTransform(string slot, SceneObject? socket) => Set(sockets, slot, socket);
    public void SetRestSocketTransform(string slot, SceneObject? socket) => Set(restsockets, slot, socket);

    void Set(List<SceneObject?> column, string slot, SceneObject? socket)
    {
        if (string.IsNullOrEmpty(slot))
        {
            Log.Error("Slot name cant be empty", this);
            return;
        }
        if (!slots.Contains(slot)) slots.Add(slot);
        while (sockets.Count < slots.Count) sockets.Add(null);
        while (restsockets.Count < slots.Count) restsockets.Add(null);
        column[slots.IndexOf(slot)] = socket;
    }
}

/// <summary>The sockets that a loaded model brings along, for the appearance of whoever it is loaded for.</summary>
public sealed class SelvaneMobSockets : SocketTable;
