/*
 * Gives other windows static ways into the chat, which do nothing harmful to call while no dock
 * exists because they go through Instance or Ready. Finished lines go straight to ChatCommands,
 * while whispers and links are put into the composer and then open the dock for the player to
 * finish.
 */
using Selvane;

namespace Qel;

// How other windows speak through the chat.
public sealed partial class QelChatDock
{
    public bool Muted => composer.Mute.MinutesLeft > 0;

    public static void OpenAndFocus()
    {
        // Opening comes first, since a closed dock keeps the body hidden.
        OpenDock();
        if (Instance is not { } dock) return;
        dock.composer.FocusField();
        // The field takes the keyboard only where it can be seen.
        dock.TakePlace();
    }

    /// <summary>A line without a slash is said aloud.</summary>
    public static void Send(string? text)
    {
        // " hello " goes out as "/say hello", a line with a slash goes as typed, and blanks alone
        // send nothing.
        if (Ready && text?.Trim() is { Length: > 0 } line) ChatCommands.Dispatch(line.StartsWith('/') ? line : $"/say {line}");
    }

    public static void PostBoard(string? text)
    {
        if (Ready && text is { Length: > 0 }) ChatCommands.Dispatch($"/board {text}");
    }

    public static void StartWhisper(string? playerName)
    {
        if (string.IsNullOrEmpty(playerName)) return;
        Instance?.composer.StartWhisper(playerName);
        OpenAndFocus();
    }

    public static void InsertItemLink(SelvaneInventoryItem? item)
    {
        if (item is not null) InsertLink($"item#{item.templateId}", item.ShownName);
    }

    public static void InsertAbilityLink(SelvaneAbility? ability)
    {
        if (ability is not null) InsertLink($"ability#{ability.id}", ability.name);
    }

    public static void SetMuted(int minutes) => Instance?.composer.Mute.SetMuted(minutes);

    void IChatDoor.StartWhisper(string name) => StartWhisper(name);

    static void InsertLink(string id, string name)
    {
        // The composer gets the readable label and the markup for it. ChatText renders a link only
        // for "item#" or "ability#" followed by digits; any other id leaves the bare label.
        Instance?.composer.AppendLink($"[{name}]", $"<link={id}>[{name}]</link>");
        OpenAndFocus();
    }
}
