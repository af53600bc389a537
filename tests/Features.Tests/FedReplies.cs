using Selvane;

namespace Tests;

/// <summary>Replies that no realm of ours would send, handed to a game that has no server.</summary>
static class FedReplies
{
    public static void Play(Func<Game, Task> body) => Game.Play(body, Visit.AtTheLogin() with { Screen = ScreenKind.None });

    public static void Play(Action body) => Play(_ =>
    {
        body();
        return Task.CompletedTask;
    });

    public static void Feed(string subtype, params (string Key, EncodedValue Value)[] values)
    {
        var message = new ExtensionMessage(0, false) { Properties = { ["ext_msg_subtype"] = subtype } };
        foreach (var (key, value) in values) message.Properties[key] = value;
        NetworkAPI.HandleExtensionMessage(message);
    }
}
