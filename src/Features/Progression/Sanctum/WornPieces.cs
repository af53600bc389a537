using Selvane;

namespace Qel;

/// <summary>The figure's clothes and gear, by slot. All names are in lower case.</summary>
sealed class WornPieces
{
    /// <summary>The foundations whose pieces follow the bones and hang in no socket, each with the slot that it is worn in.</summary>
    static readonly (string Foundation, string Slot)[] SkinnedSlots =
        [("chest", "Armor"), ("greaves", "Boots"), ("pants", "Pants"), ("gloves", "Gloves"), ("belt", "Belt")];

    readonly OrderedDictionary<string, SceneObject> cloneSockets = [];
    readonly Dictionary<string, SceneObject[]> clonePieces = [];

    /// <summary>Keeps a piece that hangs in a socket when the figure is stripped.</summary>
    public void Keep(string slot, SceneObject socket) => cloneSockets[slot.ToLowerInvariant()] = socket;

    /// <param name="twinOf">The copy of a piece that the character wears.</param>
    public void RecordPieces(SelvaneMobAppearance appearance, Func<SceneObject?, SceneObject?> twinOf)
    {
        foreach (var (foundation, slot) in SkinnedSlots)
        {
            var pieces = appearance.PiecesShownIn(slot).Select(twinOf).OfType<SceneObject>();
            clonePieces[foundation] = clonePieces[slot.ToLowerInvariant()] = [.. pieces];
        }
    }

    public SceneObject? Socket(string slot) => cloneSockets.GetValueOrDefault(slot).Live();

    /// <summary>Empty when the figure wears nothing there.</summary>
    public List<Renderer> In(string slot) =>
        NearestSocket(slot)?.GetAllInChildren<Renderer>(inactive: true) is { Count: > 0 } hung ? hung
        : [.. clonePieces.GetValueOrDefault(slot, []).SelectMany(piece => piece.GetAllInChildren<Renderer>())];

    /// <summary>The socket of that name, else the first whose name holds it or is held by it.</summary>
    SceneObject? NearestSocket(string slot) => (cloneSockets.GetValueOrDefault(slot)
        ?? cloneSockets.FirstOrDefault(kept => kept.Key.Contains(slot) || slot.Contains(kept.Key)).Value).Live();
}
