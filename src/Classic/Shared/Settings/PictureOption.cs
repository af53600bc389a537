/*
 * Offers picture settings as numbered steps, where a step is the place of its caption in the
 * option's terms. Reading goes straight to the video settings, but Choose goes through
 * PictureQuality.Change, which first reads back the level's values if the settings are not custom
 * yet, and only then writes the step, so that the reading back can't overwrite it.
 */
namespace Selvane;

/// <summary>One setting of the picture, in steps. The record keeps the number of the step.</summary>
public sealed class PictureOption
{
    static readonly string[] four = ["Low", "Medium", "High", "VeryHigh"];
    /// <summary>
    /// The extra term in front moves the rest up by one: "High" is step 2 among four, but 3 among
    /// five or six.
    /// </summary>
    static readonly string[] five = ["VeryLow", .. four];
    static readonly string[] six = [.. five, "UltraHigh"];

    public static readonly PictureOption
        Shadows = new(["Disable", "HardOnly", "All"], static video => video.shadows, static (video, step) => video.shadows = step),
        ShadowDistance = new(five, static video => video.shadowDistance, static (video, step) => video.shadowDistance = step),
        ShadowResolution = new(four, static video => video.shadowResolution, static (video, step) => video.shadowResolution = step),
        Shapes = new(six, static video => video.lodBias, static (video, step) => video.lodBias = step),
        ParticleRays = new(six, static video => video.particleRaycastBudget, static (video, step) => video.particleRaycastBudget = step),
        Textures = new(four, static video => video.masterTextureLimit, static (video, step) => video.masterTextureLimit = step);

    readonly string[] terms;
    readonly Func<SelvaneVideoSettings, int> read;
    readonly Action<SelvaneVideoSettings, int> write;

    PictureOption(string[] terms, Func<SelvaneVideoSettings, int> read, Action<SelvaneVideoSettings, int> write)
    {
        this.terms = terms;
        this.read = read;
        this.write = write;
    }

    public IEnumerable<string> Captions => terms.Select(Translations.Say);
    /// <summary>
    /// Until PictureQuality.FollowTheLevel has run, this may be a step from before the present
    /// level was chosen.
    /// </summary>
    public int Step => read(SelvaneSettings.Instance!.GetVideoSettings());

    /// <summary>The quality is then the player's own.</summary>
    public void Choose(int step) => PictureQuality.Change(video => write(video, step));
}
