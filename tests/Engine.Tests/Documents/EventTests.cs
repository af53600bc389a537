/*
 * Checks how events travel through nested elements: down to the target, up again, stopped on the
 * way, or met by listeners that remove themselves or throw. Nest builds three elements in one
 * another and notes each call, so a test sends an event and compares the list of notes with the
 * expected path. The elements belong to no panel, and only the test with a throwing listener needs
 * a running game.
 */
namespace Tests.Documents;

public class EventTests
{
    sealed class Drop : UiEvent
    {
        public string What = "";
        /// <summary>
        /// Leaves out the elements above the target on the way down. The target itself still hears
        /// its Down listeners, as the last test shows.
        /// </summary>
        protected override void Begin()
        {
            GoesDown = false;
            GoesUp = true;
        }
    }

    /// <summary>Three elements in one another that note what they hear.</summary>
    sealed class Nest
    {
        public readonly Element Outer = new() { Name = "outer" }, Middle = new() { Name = "middle" }, Inner = new() { Name = "inner" };
        public readonly List<string> Heard = [];

        public Nest()
        {
            Outer.Add(Middle);
            Middle.Add(Inner);
        }

        /// <summary>
        /// Puts one listener for each way on all three elements, Up before Down, so the noted order
        /// comes from the event's path and not from the order of adding. The note is written before
        /// act runs, so a listener that stops the event is still in the list.
        /// </summary>
        public Nest Listen<T>(Action<T>? act = null) where T : UiEvent
        {
            foreach (var element in new[] { Outer, Middle, Inner })
                foreach (var way in new[] { Way.Up, Way.Down })
                    element.On<T>(happened =>
                    {
                        Heard.Add($"{element.Name} {way}");
                        act?.Invoke(happened);
                    }, way);
            return this;
        }
    }

    [Fact]
    public void An_event_goes_down_to_its_target_and_up_again()
    {
        var nest = new Nest().Listen<Submit>();
        Assert.True(nest.Inner.Send(UiEvent.Take<Submit>()));
        Assert.Equal(["outer Down", "middle Down", "inner Down", "inner Up", "middle Up", "outer Up"], nest.Heard);
    }

    [Theory]
    [InlineData("middle", Way.Down, false, "outer Down, middle Down, also", false)]
    [InlineData("middle", Way.Down, true, "outer Down, middle Down", false)]
    [InlineData("inner", Way.Down, false, "outer Down, middle Down, inner Down, also, inner Up", false)]
    [InlineData("inner", Way.Up, false, "outer Down, middle Down, inner Down, inner Up, also", true)]
    [InlineData("inner", Way.Up, true, "outer Down, middle Down, inner Down, inner Up", true)]
    public void Stopping_ends_the_way_and_stopping_at_once_also_the_same_elements_other_listeners(string where,
        Way way, bool atOnce, string heard, bool responds)
    {
        var nest = new Nest();
        nest.Listen<Submit>(happened =>
        {
            // The same act runs at each element and way, so it must pick out the one where the
            // case wants the stop.
            if (happened.Current!.Name != where || happened.Way != way) return;
            if (atOnce) happened.StopAtOnce();
            else happened.Stop();
        });
        (where == "inner" ? nest.Inner : nest.Middle).On<Submit>(_ => nest.Heard.Add("also"), way);
        // Send answers false when the event was stopped on the way down, even at the target
        // itself, and true when it was stopped only on the way up. After a stop at inner Down,
        // inner Up is still heard, as it belongs to the same element.
        Assert.Equal(responds, nest.Inner.Send(UiEvent.Take<Submit>()));
        Assert.Equal(heard, string.Join(", ", nest.Heard));
    }

    [Fact]
    public void A_listener_can_take_itself_and_others_off_while_it_is_called()
    {
        var element = new Element();
        var heard = new List<string>();
        void Second(Submit _) => heard.Add("second");
        void First(Submit _)
        {
            heard.Add("first");
            element.Off<Submit>(First);
            // Second is taken off before its turn in the same Send, so it must not be called at
            // all.
            element.Off<Submit>(Second);
        }
        element.On<Submit>(First);
        // Although put on twice, First may be heard only once over both sends.
        element.On<Submit>(First);
        element.On<Submit>(Second);
        element.Send(UiEvent.Take<Submit>());
        element.Send(UiEvent.Take<Submit>());
        Assert.Equal(["first"], heard);
    }

    [Fact]
    public void A_listener_that_fails_does_not_keep_the_others_from_hearing() => Play(async game =>
    {
        game.Expect("A listener for Submit");
        var nest = new Nest().Listen<Submit>();
        nest.Middle.On<Submit>(_ => throw new InvalidOperationException("broken"), Way.Down);
        nest.Inner.Send(UiEvent.Take<Submit>());
        // Three elements with two ways each make 6 notes, so neither the rest of the way down nor
        // the way up was lost to the exception.
        Assert.Equal(6, nest.Heard.Count);
        await game.Frames();
    });

    [Fact]
    public void Own_events_keep_their_way_and_are_used_again()
    {
        var nest = new Nest().Listen<Drop>();
        var drop = UiEvent.Take<Drop>();
        drop.What = "sword";
        drop.Target = nest.Middle;
        // Sent through another element: the target counts.
        nest.Outer.Send(drop);
        Assert.Equal(["middle Down", "middle Up", "outer Up"], nest.Heard);
        // A sent event goes back for reuse, and the next Take hands out the same object with its
        // target cleared and its way set as before. Nothing should hold on to an event after
        // sending it.
        var again = UiEvent.Take<Drop>();
        Assert.Same(drop, again);
        Assert.Null(again.Target);
        Assert.False(again.GoesDown);
    }
}
