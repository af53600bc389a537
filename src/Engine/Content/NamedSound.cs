using System.Text;

namespace Diya;

/// <summary>A file that stands for one of the game's own sounds: <c>{ "clip": "Sounds/coin" }</c>.</summary>
sealed class NamedSound
{
    public const string Ending = ".sound";

    public SoundClip? Clip { get; init; }

    public static bool IsOne(string fileName) => fileName.EndsWith(Ending, StringComparison.OrdinalIgnoreCase);

    /// <summary>Silence where there is no clip, as there is none yet while the file is first read beside the frame.</summary>
    public static SoundClip Read(byte[] file) => Json.Read<NamedSound>(Encoding.UTF8.GetString(file)).Clip?.Copy() ?? new("", []);
}
