namespace Selvane;

/// <summary>A picture that the definition server sent, under the path it gave. It is made from its file's bytes when it is first shown.</summary>
public sealed class SelvaneIconData
{
    [MemoryOnly] public Sprite? icon { get; set; }
    [MemoryOnly] public Texture? icon2d { get; set; }
    /// <summary>The picture's file in Base64; empty when it lies in the icon store.</summary>
    public string iconData { get; set; } = "";
    /// <summary>Where its bytes begin in the icon store; -1 when they are not there.</summary>
    [MemoryOnly] public long storeAt { get; set; } = -1;
    [MemoryOnly] public int storeLen { get; set; }
}
