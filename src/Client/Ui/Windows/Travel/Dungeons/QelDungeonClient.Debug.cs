using Selvane;
using Values = System.Collections.Generic.Dictionary<string, Selvane.EncodedValue>;

namespace Qel;

// For trying windows without a server: each takes its values as if they had come in a reply.
public static partial class QelDungeonClient
{
    public static void DebugSnapshot(Values values) => OnSnapshot(Fields(values));
    public static void DebugRun(Values values) => OnRun(Fields(values));
    public static void DebugRuzize(Values values) => OnRuzize(Fields(values));
    public static void DebugLobby(Values values) => OnLobby(Fields(values));
    public static void DebugLfg(Values values) => OnBoard(Fields(values));
    public static void DebugAsk(Values values) => OnAsk(Fields(values));
    public static void DebugGuildReady(Values values) => OnGuildReady(Fields(values));
    public static void DebugResult(Values values) => OnResult(Fields(values));

    static DungeonFields Fields(Values values) => new(new ReplyReader(values));
}
