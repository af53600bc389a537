/*
 * Records what slots are told while a test drags, drops or activates them. Open builds the board
 * in a document and registers it as an action bar and a door, then Add fills its row. The slots
 * write to one list on the board, in call order, which Told returns and empties.
 */
using Qel;
using Selvane;

namespace Tests;

/// <summary>A row of slots and a chat field, in place of the framework's windows. Its slots note what they are told.</summary>
public sealed class SlotBoard : UISelvaneActionBar, IChatFieldDoor
{
    public sealed class Slot(SlotBoard board, string state) : UISelvaneDraggableSlot
    {
        public override string CardState => state;
        public override bool IsOnActionBar => state == Bar;
        public UISelvaneActivatable Icon => UIActivatable!;

        /// <summary>
        /// Null goes in as an Item too, since the type test fails on it.
        /// </summary>
        public void Hold(Activatable? thing) =>
            Icon.SetActivatable(thing, thing is SelvaneAbility ? ActivatableType.Ability : ActivatableType.Item, this);
        public string Text(string part) => Need<Label>("activatable-item-" + part).Text;

        public override void ClearChildSlot() => Note("cleared");
        public override void Discarded() => Note("discarded");
        public override void Activate() => Note("activated");

        public override void OnDrop()
        {
            Note("took");
            var dragged = DragDropManager.CurrentlyDraggedObject!;
            // A slot dropped on itself notes "took" but doesn't become the drop target.
            if (dragged.Source != this) dragged.SetDropTarget(this);
        }

        /// <summary>
        /// A drop on a slot named "a" adds "a took".
        /// </summary>
        void Note(string what) => board.told.Add($"{Name} {what}");
    }

    public const string Bar = "Bar";

    readonly List<string> told = [];
    readonly Element row = new() { Style = { Position = Placement.Absolute, Left = 300, Top = 420, Direction = FlexDirection.Row } };

    public TextField? uiChatTextField { get; } = new();

    public static async Task<SlotBoard> Open(Visit visit)
    {
        await visit.Game.Until(() => UISelvaneDragManager.Instance is not null);
        var owner = new SceneObject("Slots");
        var document = WindowPanel.Show(owner, "framework/floating", "Slots", order: 10);
        var board = owner.Add<SlotBoard>();
        document.Root!.Need("Screen").Add(board.row);
        SelvaneSettings.Instance!.AddActionBar(board);
        Doors.Add(board);
        return board;
    }

    public Slot Add(string name, Activatable? thing, string state = "Inventory")
    {
        var slot = new Slot(this, state) { Name = name, Classes = { "k-well" }, Style = { Width = 120, Height = 120, Margin = 10 } };
        row.Add(slot);
        // Must come before Hold, which reaches the icon through UIActivatable.
        slot.UIActivatable = new(slot);
        slot.Hold(thing);
        return slot;
    }

    /// <summary>What the slots were told since the last question.</summary>
    public string[] Told()
    {
        // Copied first, because Clear empties the list itself.
        string[] all = [.. told];
        told.Clear();
        return all;
    }
}

/// <summary>Something whose cooldown a test sets.</summary>
public sealed class CoolingThing : Activatable
{
    public Cooldown? Cooldown { get; private set; }

    /// <summary>
    /// Cool(2, 10) at time 100 gives length 10 and expiration 102, so two of ten seconds are left.
    /// </summary>
    public void Cool(float left, float of) => Cooldown = new() { length = of, expiration = Clock.Time + left };
    public override Cooldown? GetLongestActiveCooldown() => Cooldown;
    public override bool Activate() => true;
}
