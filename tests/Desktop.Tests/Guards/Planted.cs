/*
 * Gives the guards windows on which they must find something, all built on one layout through a
 * shared base whose Build and Paint are empty. A window below overrides only the hooks it needs:
 * Listen for events and replies, Build for elements, Opened and Closed for the visit, Paint and
 * OnFrame for what recurs. Several change something beyond themselves in Opened and have no
 * counterpart in Closed. Tidying such code would take away what the guards are tested by.
 */
using Qel;
using Sample;
using Selvane;

namespace Tests.Guards;

/// <summary>Windows with one fault each, on the sample's layout, by which the guards are tested themselves.</summary>
public static class Planted
{
    public abstract class Window<T>(float order = 33100) : GameWindow<T>("notes", order) where T : Window<T>
    {
        protected Label Heading => Need<Label>("title");

        protected override void Build(Wiring wiring) { }
        protected override void Paint() { }
    }

    public sealed class HidesTheHud : Window<HidesTheHud>
    {
        protected override void Opened(Wiring wiring) => QelHudSystem.Instance!.SetSuppressor("mine", true);
    }

    public sealed class WiresTwice : Window<WiresTwice>
    {
        /// <summary>
        /// The handler goes straight onto the button, past the wiring that is handed in. If the
        /// same button is still there at the second opening, one click calls PaintSoon twice.
        /// </summary>
        protected override void Opened(Wiring wiring) => Need<Button>("finish").Clicked += PaintSoon;
    }

    public sealed class LeavesATimer : Window<LeavesATimer>
    {
        /// <summary>
        /// What Every returns is not kept, so nothing in this class can stop the timer.
        /// </summary>
        protected override void Opened(Wiring wiring) => Root.Schedule.Every(1000, PaintSoon);
    }

    public sealed class KeepsTheKeys : Window<KeepsTheKeys>
    {
        protected override void Opened(Wiring wiring) => ClientAPI.Instance!.UiElementFocused = true;
    }

    public sealed class PollsKeys : Window<PollsKeys>
    {
        protected internal override void OnFrame()
        {
            // IsHeld stays true for as long as the key is down, so a single long press acts again
            // at each call of OnFrame.
            if (Input.IsHeld(Key.Escape)) Close();
            if (Input.IsHeld(Key.J)) Open();
        }
    }

    public sealed class SpendsOnAKey : Window<SpendsOnAKey>
    {
        protected internal override void OnFrame()
        {
            if (Input.WasPressed(Key.C)) Selvane.Inventory.Instance!.DeleteItemWithName("Small Amrita");
        }
    }

    public sealed class RemembersTheFirst : Window<RemembersTheFirst>
    {
        string? name;

        /// <summary>
        /// The field is filled at the first painting only. If the player was then Ana and is Ben
        /// later, the heading still says Ana.
        /// </summary>
        protected override void Paint() => Heading.Plain = name ??= QelSafeClient.Player!.Name;
    }

    public sealed class StaysSubscribed : Window<StaysSubscribed>
    {
        /// <summary>
        /// The event belongs to Translations and outlives the window: it still holds this PaintSoon
        /// after Closed has destroyed the object.
        /// </summary>
        protected override void Opened(Wiring wiring) => Translations.Changed += PaintSoon;
        protected override void Closed() => Object.Destroy();
    }

    public sealed class ReadsTags : Window<ReadsTags>
    {
        protected override void Listen(Wiring wiring) => wiring.Event(Notes.Updated, PaintSoon);
        protected override void Opened(Wiring wiring) => Notes.Ask();
        protected override void Paint() => Heading.Text = $"From {Notes.All.FirstOrDefault()?.Sender}";
    }

    public sealed class CountsInPlurals : Window<CountsInPlurals>
    {
        protected override void Listen(Wiring wiring) => wiring.Event(Notes.Updated, PaintSoon);
        protected override void Opened(Wiring wiring) => Notes.Ask();
        /// <summary>
        /// The noun does not follow the number: one note gives "You have 1 new notes".
        /// </summary>
        protected override void Paint() => Heading.Text = $"You have {Notes.All.Count} new notes";
    }

    public sealed class CelebratesAtOnce : Window<CelebratesAtOnce>
    {
        protected override void Build(Wiring wiring) => wiring.Click(Need<Button>("finish"), () =>
            QelUIFx.Sparkle(Heading, n: 5, Colour.White, size: 1, spreadMs: 300));
    }

    public sealed class BelievesReplies : Window<BelievesReplies>
    {
        /// <summary>
        /// The replies are read in three ways: "casts" converts a rank if there is one, "counts"
        /// lets the reply's own num decide how many rows are read, and "chatters" warns once for
        /// each missing key, so twice for an empty reply.
        /// </summary>
        protected override void Listen(Wiring wiring)
        {
            wiring.Reply("casts", reply => _ = reply.Need<string>("name") + (reply.Has("rank") ? (int)reply["rank"] : 0));
            wiring.Reply("counts", reply =>
            {
                for (var i = 0; i < reply.Need<int>("num"); i++) reply.Text($"row{i}");
            });
            wiring.Reply("chatters", reply =>
            {
                foreach (var key in (string[])["one", "two"])
                    if (!reply.Has(key)) Log.Warning($"No {key}");
            });
        }
    }

    public sealed class MissesNames : Window<MissesNames>
    {
        protected override bool MayOpen => false;

        protected override void Build(Wiring wiring)
        {
            Need("finish").Classes.Add("k-b--gold");
            // Other windows here find this button as "finish"; the spelling must stay different
            // for the lookup to miss.
            Need<Button>("finnish");
        }
    }

    public sealed class BuildsAtOnce : Window<BuildsAtOnce>
    {
        protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.LOADING_SCENE_END, BuildOnce);
    }
}
