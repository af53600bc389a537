namespace Qel;

/// <summary>
/// The looks and sounds of herbs and fruit trees, by their families' keys. The first of a list stands in for an unknown key.
/// </summary>
public sealed class QelGatherLibrary
{
    public const string Address = "QelGather/Library";

    static readonly LibraryLoader<QelGatherLibrary> loader = new(Address, "[QEL Gather]");

    public string[]? herbKeys, treeKeys;
    public Template?[]? herbs, herbBunches, trees, fruitPickups;
    public Clip? gatherClip, shakeClip;
    public Template? pluckFx, shakeFx, sacredFx;
    public SoundClip?[]? pluckSounds, shakeSounds, pickupSounds;

    public static QelGatherLibrary? Loaded => loader.Loaded;
    public static event Action? Ready { add => loader.Ready += value; remove => loader.Ready -= value; }

    public static void Request() => loader.Request();
    public static SoundClip? Any(SoundClip?[]? clips) => Chance.Pick(clips ?? []);

    public Template? Herb(string key) => ParallelLists.Find(herbKeys, herbs, key);
    public Template? Bunch(string key) => ParallelLists.Find(herbKeys, herbBunches, key);
    public Template? Tree(string key) => ParallelLists.Find(treeKeys, trees, key);
    public Template? FruitPickup(string key) => ParallelLists.Find(treeKeys, fruitPickups, key);
}
