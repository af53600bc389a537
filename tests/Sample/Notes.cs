/*
 * Keeps the errands of the current character as the realm last told them. Ask and Finish only
 * send; the list changes when a reply arrives.
 */
using Selvane;

namespace Sample;

public sealed record Note(int Id, string Text, string Sender, bool IsDone);

/// <summary>The errands that others have left for the character.</summary>
[Service]
public sealed class Notes : ListeningComponent
{
    public const string Updated = "NOTES_UPDATE";

    static readonly PerCharacter<List<Note>> notes = new();

    public static IReadOnlyList<Note> All => notes.Value;

    public static void Ask() => NetworkAPI.SendRequest("sv.NOTES");
    public static void Finish(Note note) => NetworkAPI.SendRequest("sv.NOTE_DONE", new() { ["id"] = note.Id });

    protected override void Listen(Wiring wiring) => wiring.Reply("notes.list", reply =>
    {
        // Replaces the whole list before the event goes out, so that listeners read the new one.
        // Row 0 is read from id0, note0, senderName0 and done0.
        notes.Value = [.. reply.Rows("num").Select(i => Read(reply, i))];
        SelvaneEventSystem.DispatchEvent(Updated);
    });

    static Note Read(ReplyReader reply, int i) =>
        new(reply.Need<int>($"id{i}"), reply.Text($"note{i}"), reply.Text($"senderName{i}"), reply.Flag($"done{i}"));
}
