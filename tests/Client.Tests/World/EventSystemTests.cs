/*
 * Checks the order, repetition and failure rules of SelvaneEventSystem. DispatchEvent puts an
 * event in a queue and Update delivers it, either to a component's OnEvent or to a plain delegate.
 * Listener records what it hears and can then run an action, through which a test interferes with
 * a delivery under way.
 */
using Selvane;

namespace Tests.World;

public class EventSystemTests
{
    static readonly EngineOptions options = new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] };

    sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];
        public Action? Then;

        [Notice]
        void OnEvent(SelvaneEventData data)
        {
            // Recorded before Then runs, so an event counts as heard even if the action throws.
            Heard.Add($"{data.eventType} {string.Join(",", data.eventArgs)}");
            Then?.Invoke();
        }
    }

    [Fact]
    public void Events_reach_components_first_and_each_listener_once() => Play(async game =>
    {
        var listener = new SceneObject("Listener").Add<Listener>();
        var order = new List<string>();
        void Hear(SelvaneEventData data) => order.Add($"{data.eventType} after {listener.Heard.Count}");
        // Both listeners register twice but must hear an event once.
        for (var i = 0; i < 2; i++)
        {
            SelvaneEventSystem.RegisterEvent("BANK_UPDATE", Hear);
            SelvaneEventSystem.RegisterEvent("BANK_UPDATE", listener);
        }
        SelvaneEventSystem.DispatchEvent("BANK_UPDATE");
        SelvaneEventSystem.DispatchEvent("BANK_UPDATE", "a", "b");
        Assert.Empty(order);
        SelvaneEventSystem.Update();
        Assert.Equal(["BANK_UPDATE ", "BANK_UPDATE a,b"], listener.Heard);
        // The counts show that events are delivered one after another: the delegate hears the
        // first when the component has heard 1, not 2.
        Assert.Equal(["BANK_UPDATE after 1", "BANK_UPDATE after 2"], order);

        SelvaneEventSystem.UnregisterEvent("BANK_UPDATE", Hear);
        SelvaneEventSystem.UnregisterEvent("BANK_UPDATE", listener);
        SelvaneEventSystem.DispatchEvent("BANK_UPDATE");
        SelvaneEventSystem.Update();
        Assert.Equal(2, listener.Heard.Count);
        // A name that has lost its listeners stays known and logs nothing; one that was never
        // registered is logged.
        Assert.DoesNotContain(Log.Recent, line => line.Text.Contains("BANK_UPDATE not in event registry"));
        SelvaneEventSystem.DispatchEvent("NOBODY_LISTENS");
        SelvaneEventSystem.Update();
        Assert.Single(Log.Recent, line => line.Text == "DispatchEvent eventName: NOBODY_LISTENS not in event registry ");
        await game.Frames();
    }, options);

    [Fact]
    public void A_listener_may_send_leave_and_fail() => Play(async game =>
    {
        game.Expect("Exception in event handler of SHOP_UPDATE");
        var first = new SceneObject("First").Add<Listener>();
        var second = new SceneObject("Second").Add<Listener>();
        first.Then = () =>
        {
            // The delivery under way still reaches the second; the event sent here comes in the same frame, without it.
            SelvaneEventSystem.UnregisterEvent("SHOP_UPDATE", second);
            // The check on the count ends the chain: "again" arrives as the second entry and sends
            // nothing more. Without it, each delivery would send another event.
            if (first.Heard.Count == 1) SelvaneEventSystem.DispatchEvent("SHOP_UPDATE", "again");
            throw new InvalidOperationException("broken");
        };
        SelvaneEventSystem.RegisterEvent("SHOP_UPDATE", first);
        SelvaneEventSystem.RegisterEvent("SHOP_UPDATE", second);
        SelvaneEventSystem.DispatchEvent("SHOP_UPDATE", "once");
        SelvaneEventSystem.Update();
        Assert.Equal(["SHOP_UPDATE once", "SHOP_UPDATE again"], first.Heard);
        Assert.Equal(["SHOP_UPDATE once"], second.Heard);
        // One exception for each of the two deliveries to the first listener; neither kept the
        // rest from going on.
        Assert.Equal(2, Log.Recent.Count(line => line.Exception is InvalidOperationException { Message: "broken" }));
        await game.Frames();
    }, options);
}
