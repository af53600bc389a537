using Selvane;

namespace Qel;

// What is worn in a slot lights up for a moment.
public sealed partial class QelSanctumStageRig
{
    /// <summary>The foundations whose pieces follow the bones and hang in no socket, each with the slot that it is worn in.</summary>
    static readonly (string Foundation, string Slot)[] SkinnedSlots =
        [("chest", "Armor"), ("greaves", "Boots"), ("pants", "Pants"), ("gloves", "Gloves"), ("belt", "Belt")];

    public Colour highlightTint = new(1, 0.87f, 0.55f);
    public float highlightSeconds = 1.1f, highlightStrength = 0.55f;

    /// <summary>Both by the slot's name in lower case.</summary>
    readonly OrderedDictionary<string, SceneObject> cloneSockets = [];
    readonly Dictionary<string, SceneObject[]> clonePieces = [];

    Routine? highlightCo;

    /// <summary>False when the figure wears nothing there.</summary>
    public bool HighlightSlot(string? slotName)
    {
        if (!IsLive || string.IsNullOrEmpty(slotName)) return false;
        var slot = slotName.ToLowerInvariant();
        var renderers = SocketOf(slot)?.GetAllInChildren<Renderer>(inactive: true) ?? [];
        if (renderers.Count == 0) renderers = [.. clonePieces.GetValueOrDefault(slot, []).SelectMany(piece => piece.GetAllInChildren<Renderer>())];
        if (renderers.Count == 0) return false;
        highlightCo?.Stop();
        highlightCo = StartRoutine(HighlightPulse(renderers));
        return true;
    }

    /// <summary>The socket of that name, else the first whose name holds it or is held by it.</summary>
    SceneObject? SocketOf(string slot) => (cloneSockets.GetValueOrDefault(slot)
        ?? cloneSockets.FirstOrDefault(kept => kept.Key.Contains(slot) || slot.Contains(kept.Key)).Value).Live();

    IEnumerable<Wait?> HighlightPulse(List<Renderer> renderers)
    {
        var pieces = renderers.Select(LitPiece.Of).OfType<LitPiece>().ToList();
        if (pieces.Count == 0) yield break;
        try
        {
            for (var passed = 0f; passed < highlightSeconds;)
            {
                passed += Clock.UnscaledStep;
                var share = Maths.Clamp01(highlightStrength * MathF.Sin(MathF.PI * Maths.Clamp01(passed / highlightSeconds)));
                foreach (var piece in pieces) piece.Light(highlightTint, share);
                yield return null;
            }
        }
        finally
        {
            // Also when the next highlight cuts this one short.
            foreach (var piece in pieces) piece.Restore();
        }
    }

    void RecordPieces(SceneObject clone, SceneObject srcRoot, SelvaneMobAppearance appearance)
    {
        foreach (var (foundation, slot) in SkinnedSlots)
        {
            var pieces = appearance.PiecesShownIn(slot).Select(piece => TwinOf(piece, srcRoot, clone)).OfType<SceneObject>();
            clonePieces[foundation] = clonePieces[slot.ToLowerInvariant()] = [.. pieces];
        }
    }

    void ForgetSlots()
    {
        highlightCo?.Stop();
        highlightCo = null;
        cloneSockets.Clear();
        clonePieces.Clear();
    }
}
