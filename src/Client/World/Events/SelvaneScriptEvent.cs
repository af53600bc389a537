/*
 * Turns two kinds of world messages into events for windows: chat messages by their channel, and
 * property changes by the property's name. OnStarted registers both handlers with the message
 * dispatcher. HandleComm picks the event and its arguments from the channel number, and
 * HandleObjectProperty dispatches only where somebody listens.
 */
using System.Globalization;

namespace Selvane;

/// <summary>Tells windows what is said in the chat and which properties have changed.</summary>
[Service(ServiceStep.World)]
public sealed class SelvaneScriptEvent : Component
{
    public static SelvaneScriptEvent? Instance { get; private set; }

    protected override void OnStarted()
    {
        // Keeps a second component from registering, which would show each chat line twice.
        if (Instance is not null) return;
        Instance = this;
        MessageDispatcher.Instance.RegisterHandler(WorldMessageType.Comm, message => HandleComm((CommMessage)message));
        MessageDispatcher.Instance.RegisterHandler(WorldMessageType.ObjectProperty, message => HandleObjectProperty((ObjectPropertyMessage)message));
    }

    public void HandleComm(CommMessage message)
    {
        var channel = message.ChannelId;
        var text = message.Message;
        SelvaneLogger.LogDebugMessage($"Got comm message with channel: {channel}");
        switch (channel)
        {
            case -20 or -10:
                SelvaneEventSystem.DispatchEvent(EVENTS.PVP_MESSAGE, text, "Admin", "");
                break;
            case -2:
                SelvaneEventSystem.DispatchEvent(EVENTS.ADMIN_MESSAGE, text, "Admin", "");
                break;
            case 0:
                // This event carries the text alone, without the sender and the empty last
                // argument that the others have.
                SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SERVER, text);
                break;
            case 2:
                SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SYSTEM, text, "System", "");
                break;
            default:
                // An id below 1 stands for no speaking character and is passed on as an empty
                // text. The channel goes along as text too, so channel 5 arrives as "5".
                var speaker = message.Oid < 1 ? "" : new OID(message.Oid).ToString();
                SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SAY, GroupPhrases.Translate(text), message.SenderName,
                    channel.ToString(CultureInfo.InvariantCulture), speaker);
                break;
        }
    }

    /// <summary>Runs when the object has its new properties already.</summary>
    public void HandleObjectProperty(ObjectPropertyMessage message)
    {
        foreach (var key in message.Properties.Keys)
        {
            // Listeners must use the stored name behind "PROPERTY_", which may differ from the key
            // in the message.
            var eventName = "PROPERTY_" + SelvaneObjectNode.StoredName(key);
            // Hundreds change in a second, and few are watched.
            if (!SelvaneEventSystem.HasListeners(eventName)) continue;
            // One change can raise up to three events: a player who has targeted himself gets
            // "target", "player" and "any". For an object that is neither, only "any" is sent, and
            // it alone names the object by its id.
            if (ClientAPI.GetTargetObject()?.Oid == message.Oid) SelvaneEventSystem.DispatchEvent(eventName, "target");
            if (ClientAPI.GetPlayerObject()?.Oid == message.Oid) SelvaneEventSystem.DispatchEvent(eventName, "player");
            SelvaneEventSystem.DispatchEvent(eventName, "any", message.Oid.ToString(CultureInfo.InvariantCulture));
        }
    }
}
