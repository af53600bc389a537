namespace Qel;

/// <summary>For each swing: when its blow lands, and where its slash sits on the hand.</summary>
public sealed class SlashPlacementData
{
    public sealed class Entry
    {
        public string clipName = "";
        public Vector3 localPos, localEuler, localScale = Vector3.One;
        /// <summary>The share of the clip at which the blow lands.</summary>
        public float spawnTime = 0.4f;
    }

    public List<Entry> entries = [];

    public Entry? Find(string? clipName) => string.IsNullOrEmpty(clipName) ? null : entries.Find(entry => entry.clipName == clipName);
}
