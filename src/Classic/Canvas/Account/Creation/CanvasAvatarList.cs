/*
 * Builds one slot for each portrait that the settings offer for a race, gender and class, and
 * keeps the index of the chosen one. A click on a slot and the random first pick both go through
 * SelectAvatar, which marks the slots and raises Chosen for the creation screen.
 */
namespace Selvane;

/// <summary>The portraits from which a new character can choose.</summary>
public sealed class CanvasAvatarList : CanvasPart
{
    static CanvasAvatarList? instance;

    public SceneObject slotGrid = null!;
    public CanvasAvatarSlot avatarPrefab = null!;

    readonly List<CanvasAvatarSlot> slots = [];
    (string, string, string) shownFor;

    /// <summary>The one that started first.</summary>
    public static CanvasAvatarList? Instance => instance.Live();

    public Picture?[] icons { get; private set; } = [];
    public int selected { get; private set; }

    public event Action? Chosen;

    public int Selected() => selected;

    /// <summary>Chooses one of them at random. The same kind of character keeps the choice that it has.</summary>
    public void PreparSlots(string race, string gender, string className)
    {
        // The creation screen calls this after each change of choice; without the check, the
        // portrait would be drawn afresh every time.
        if (shownFor == (race, gender, className)) return;
        shownFor = (race, gender, className);
        selected = 0;
        foreach (var slot in slots) slot.Object.Destroy();
        slots.Clear();
        icons = SelvaneSettings.Instance?.Avatars(race, gender, className) ?? [];
        foreach (var (place, icon) in icons.Index())
        {
            var slot = avatarPrefab.Object.Copy(slotGrid).Get<CanvasAvatarSlot>()!;
            slot.Show(this, place, icon);
            slots.Add(slot);
        }
        // With no portraits nothing is selected and Chosen is not raised, so its listener does not
        // index an empty array.
        if (slots.Count > 0) SelectAvatar(Chance.Range(0, Math.Max(1, slots.Count - 1)));
    }

    public void SelectAvatar(int slotNumber)
    {
        // Set before Chosen is raised, because the listener reads it.
        selected = slotNumber;
        foreach (var slot in slots) slot.Selected(slotNumber);
        Chosen?.Invoke();
    }

    protected override void OnCreated()
    {
        if (Instance is not null) Object.DestroyNow();
        else instance = this;
    }
}
