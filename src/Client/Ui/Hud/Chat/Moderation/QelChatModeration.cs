using Selvane;

namespace Qel;

/// <summary>Requests to keep order in the chat. They travel as lines on channels that nobody reads.</summary>
public static class QelChatModeration
{
    const int MuteChannel = -3, UnmuteChannel = -4, ReportChannel = -5, ListChannel = -6;

    /// <param name="oid">0 for somebody who is known by name alone.</param>
    public static void RequestMute(long oid, string? name, int minutes, string? reason) =>
        Send(MuteChannel, $"{Target(oid, name)}|{Math.Max(1, minutes)}|{Clean(reason)}");

    public static void RequestUnmute(long oid, string? name) => Send(UnmuteChannel, Target(oid, name));
    public static void RequestReport(long oid) => Send(ReportChannel, $"{oid}|");
    public static void RequestList() => Send(ListChannel, "");

    public static string Target(long oid, string? name) => oid != 0 ? $"{oid}" : $"name:{Clean(name)}";

    /// <summary>The bar parts the fields of a request, so none may hold one.</summary>
    public static string Clean(string? text) => (text ?? "").Replace('|', '/').Trim();

    public static void Send(int channel, string payload) =>
        NetworkAPI.SendRequest("sv.GLOBAL_CHAT", new() { ["channel"] = channel, ["message"] = payload });
}
