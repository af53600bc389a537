using System.Text.Json.Serialization;

namespace Qel;

/// <summary>The downloadable half of a worn piece. It is only data, so it names one that the game can model.</summary>
public sealed class QelWearPart
{
    /// <summary>A built-in template, and the object in it that is worn.</summary>
    public string template = "", piece = "";

    [JsonIgnore] public Mesh? mesh => Worn?.Mesh;
    /// <summary>Without any, whoever puts it on keeps what is there.</summary>
    [JsonIgnore] public Material?[] materials => Worn?.Materials ?? [];

    SkinRenderer? Worn => Resources.Load<Template>(template)?.Sample.FindFirst(piece)?.Get<SkinRenderer>();
}
