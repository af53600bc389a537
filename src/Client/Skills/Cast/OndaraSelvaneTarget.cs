/*
 * Finds, once at creation, the point on a character at which effects aim and the driver that plays
 * its reaction to a hit. For reuses a component that is already there, so the search is not
 * repeated with each cast.
 */
using Selvane;

namespace Qel;

/// <summary>Lets anybody in the world be the target of a cast.</summary>
public sealed class OndaraSelvaneTarget : Component, IOndaraTarget
{
    /// <summary>
    /// In order of preference: the first name with a socket wins.
    /// </summary>
    static readonly string[] DinNames = ["Din", "Armor", "Front_Din", "Spine_02", "Chest"];

    SelvaneClipMixerDriver? _driver;
    SceneObject? _din;

    public SceneObject Root => Object;

    public static OndaraSelvaneTarget For(SceneObject character) => character.GetOrAdd<OndaraSelvaneTarget>();

    protected override void OnCreated()
    {
        _driver = GetInChildren<SelvaneClipMixerDriver>(inactive: true);
        var appearance = Get<SelvaneMobAppearance>();
        _din = DinNames.Select(name => appearance?.GetSocketTransformOrNull(name)).FirstOrDefault(socket => socket is not null)
            ?? Object.Tree().FirstOrDefault(part => part.Name is "Din" or "Front_Din");
    }

    /// <summary>
    /// Falls back to the character's root when no part was found or it has since gone.
    /// </summary>
    public SceneObject NearestDin(Vector3 attackerPos) => _din.Live() ?? Object;

    public void Hit() => _driver.Live()?.OnHit();
}
