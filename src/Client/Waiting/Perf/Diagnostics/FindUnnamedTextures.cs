/*
 * On a key press, gathers the loaded textures with an empty name, then the canvas pictures that
 * use such a one, and logs both. The lists stop at 20 textures and 10 pictures, but the counts
 * logged with them cover all that were found.
 */
namespace Selvane;

/// <summary>Logs the textures that nobody has named, and the canvas pictures that show one.</summary>
public sealed class FindUnnamedTextures : Component
{
    public Key dumpKey = Key.F3;

    protected override void OnFrame()
    {
        if (Input.WasPressed(dumpKey)) Dump();
    }

    void Dump()
    {
        Log.Info("========== FINDING UNNAMED TEXTURES ==========", this);
        Texture[] unnamed = [.. Texture.Loaded.Where(static texture => texture.Name.Length == 0)];
        Log.Info($"Found {unnamed.Length} UNNAMED textures", this);
        foreach (var (i, texture) in unnamed.Take(20).Index())
            Log.Info($"#{i + 1}: Type={texture.GetType().Name}, Size={texture.Width}x{texture.Height}, Memory={texture.MemorySize / 1024f:F2}KB", this);

        Log.Info("========== CHECKING UI IMAGES ==========", this);
        var pictures = Scenes.FindComponents<CanvasPicture>();
        Log.Info($"Total UI Images in scene: {pictures.Count}", this);
        // A picture may hold a sprite, where the name of the texture behind it counts, or a
        // texture itself. One that holds nothing matches neither pattern.
        var nameless = pictures.FindAll(static picture => picture.Picture is Sprite { Texture.Name: "" } or Texture { Name: "" });
        foreach (var picture in nameless.Take(10)) Log.Info($"UI Image '{picture.Name}' has unnamed sprite texture!", this);
        Log.Info($"UI Images with unnamed textures: {nameless.Count}", this);
        Log.Info("==================== DONE ====================", this);
    }
}
