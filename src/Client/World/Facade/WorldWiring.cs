namespace Selvane;

/// <summary>Listens to the world for as long as a <see cref="Wiring"/> lasts.</summary>
public static class WorldWiring
{
    extension(Wiring wiring)
    {
        /// <summary>Reads every extension message of a subtype. A broken one ends with a line in the log, and others still get it.</summary>
        public void Reply(string subtype, Action<ReplyReader> read)
        {
            var isWired = true;
            void Take(Dictionary<string, EncodedValue> values)
            {
                if (isWired) read(new(values));
            }
            NetworkAPI.RegisterExtensionMessageHandler(subtype, Take);
            wiring.AtEnd(() =>
            {
                isWired = false;
                NetworkAPI.RemoveExtensionMessageHandler(subtype, Take);
            });
        }

        /// <summary>Hears an event of <see cref="SelvaneEventSystem"/> with its arguments.</summary>
        public void Event(string name, SelvaneEventHandler hear)
        {
            // Whoever is unwired in the middle of a delivery would still get that one.
            var isWired = true;
            void Take(SelvaneEventData happened)
            {
                if (isWired) hear(happened);
            }
            SelvaneEventSystem.RegisterEvent(name, Take);
            wiring.AtEnd(() =>
            {
                isWired = false;
                SelvaneEventSystem.UnregisterEvent(name, Take);
            });
        }

        public void Event(string name, Action hear) => wiring.Event(name, _ => hear());

        /// <summary>Does the same for each of several events.</summary>
        public void Events(ReadOnlySpan<string> names, Action hear)
        {
            foreach (var name in names) wiring.Event(name, hear);
        }

        /// <summary>Acts whenever the server has changed one of these properties of somebody.</summary>
        public void Properties(SelvaneObjectNode node, ReadOnlySpan<string> names, Action hear)
        {
            foreach (var name in names)
            {
                node.RegisterPropertyChangeHandler(name, Take);
                wiring.AtEnd(() => node.RemovePropertyChangeHandler(name, Take));
            }
            void Take(SelvaneObjectNode changed, PropertyChangeEventArgs change) => hear();
        }

        /// <summary>Hears <see cref="Stay.Ended"/>.</summary>
        public void StayEnded(Action hear)
        {
            Stay.Ended += hear;
            wiring.AtEnd(() => Stay.Ended -= hear);
        }
    }
}
