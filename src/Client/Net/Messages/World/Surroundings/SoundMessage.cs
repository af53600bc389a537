/*
 * Turns a counted list of "add" and "clear" commands into the row of sounds that is left once they
 * have run in order. Adding "idle" empties the row just as "clear" does.
 */
namespace Selvane;

public sealed record SoundEntry(string SoundName, float SoundSpeed, float SoundGain, bool Loop)
{
    public override string ToString() => Loop ? $"{SoundName} (looping)" : SoundName;
}

/// <summary>Changes the row of sounds that an object makes.</summary>
public sealed class SoundMessage() : BaseWorldMessage(WorldMessageType.Sound)
{
    /// <summary>
    /// Set by Silence and not unset here; Sounds then holds only what was added after the last
    /// clearing.
    /// </summary>
    public bool Clear { get; private set; }
    public List<SoundEntry> Sounds { get; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        for (var left = incoming.ReadCount(4); left > 0; left--)
        {
            switch (incoming.ReadString())
            {
                case "add":
                    var name = incoming.ReadString();
                    // Leaves before the loop flag is read, so "idle" is followed directly by the
                    // next command.
                    if (name == "idle")
                    {
                        Silence();
                        break;
                    }
                    var sound = new SoundEntry(FileOf(name), 1, 1, incoming.ReadBool());
                    // A looping sound gives way to whatever follows it: a looping "run" and then
                    // "strike" leave only swing.wav, while a single "strike" and then "run" leave
                    // both.
                    if (Sounds is [.., { Loop: true }]) Sounds.RemoveAt(Sounds.Count - 1);
                    Sounds.Add(sound);
                    break;
                case "clear":
                    Silence();
                    break;
            }
        }
    }

    void Silence()
    {
        Sounds.Clear();
        Clear = true;
    }

    /// <summary>
    /// A name outside the table is used as the file name itself.
    /// </summary>
    static string FileOf(string name) => name switch
    {
        "strike" => "swing.wav",
        "run" => "gravelwalk.wav",
        "death" => "ugh.wav",
        _ => name,
    };
}
