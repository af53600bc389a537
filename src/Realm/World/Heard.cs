namespace Realm;

/// <summary>A message as a companion got it.</summary>
/// <param name="Type">Its type on the wire.</param>
/// <param name="About">The id in its header.</param>
/// <param name="Values">Of an extension message, an effect or changed properties; "sender" and "channel" of chat.</param>
/// <param name="Text">The line of chat, or the name of the thing that appears, of the effect or of the scene.</param>
public sealed record Heard(MessageType Type, long About, Properties Values, string Text = "")
{
    /// <summary>Empty but for an extension message.</summary>
    public string Subtype => Values.Find<string>("ext_msg_subtype") ?? "";

    internal static Heard? Read(byte[] message)
    {
        var reader = new Reader(message);
        var about = reader.Long();
        var type = (MessageType)reader.Int();
        switch (type)
        {
            case MessageType.Movement or MessageType.Path or MessageType.Direction or MessageType.Orientation:
                return null;
            case MessageType.Extension:
                reader.Byte();
                return new(type, about, reader.Values());
            case MessageType.Properties:
                return new(type, about, reader.Values());
            case MessageType.Effect:
                return new(type, about, Text: reader.Text(), Values: reader.Values());
            case MessageType.Chat:
                return new(type, about, new() { ["sender"] = reader.Text(), ["channel"] = reader.Int() }, reader.Text());
            case MessageType.NewObject:
                return new(type, reader.Long(), [], reader.Text());
            case MessageType.Scene:
                return new(type, about, [], reader.Text());
            default:
                return new(type, about, []);
        }
    }
}
