/*
 * Carries a counted list of commands, each a word followed by its own operands. Parsing sorts them
 * into sounds to start, sounds to stop and a flag to clear, so the order between the three kinds
 * is lost. Writing puts them out as all "on", then all "off", then "clear".
 */
namespace Selvane;

/// <summary>Turns named sounds of an object on and off.</summary>
public sealed class SoundControlMessage() : BaseWorldMessage(WorldMessageType.SoundControl)
{
    public Dictionary<string, PropertyMap> NewSoundEntries { get; } = [];
    public List<string> FreeSoundEntries { get; } = [];
    public bool ClearSounds { get; private set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        // The collections are reused, so a second parse must empty them first.
        NewSoundEntries.Clear();
        FreeSoundEntries.Clear();
        ClearSounds = false;
        for (var left = incoming.ReadCount(4); left > 0; left--)
        {
            // The word alone decides what is read next: a name and a property map for "on", a name
            // for "off", nothing for "clear".
            switch (incoming.ReadString())
            {
                case "on":
                    var name = incoming.ReadString();
                    var properties = new PropertyMap();
                    properties.ParseMessage(incoming);
                    // A name that is switched on twice keeps the later properties.
                    NewSoundEntries[name] = properties;
                    break;
                case "off":
                    FreeSoundEntries.Add(incoming.ReadString());
                    break;
                case "clear":
                    ClearSounds = true;
                    break;
            }
        }
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        // The count must equal the commands written below: two sounds on, one off and a clear give
        // 4.
        outgoing.Write(NewSoundEntries.Count + FreeSoundEntries.Count + (ClearSounds ? 1 : 0));
        foreach (var (name, properties) in NewSoundEntries)
        {
            outgoing.Write("on");
            outgoing.Write(name);
            properties.WriteMessage(outgoing);
        }
        foreach (var name in FreeSoundEntries)
        {
            outgoing.Write("off");
            outgoing.Write(name);
        }
        if (ClearSounds) outgoing.Write("clear");
    }
}
