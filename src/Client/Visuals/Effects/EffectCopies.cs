namespace Selvane;

/// <summary>
/// The objects that one effect has put into the world, or is still loading. Those with a time of their own outlive the effect, unless that is
/// cancelled. The others go with it, and so does whatever was downloaded.
/// </summary>
public sealed class EffectCopies
{
    readonly List<(SceneObject Copy, bool IsTied)> copies = [];
    readonly Dictionary<string, ContentLoad<Template>> loads = [];

    /// <summary>A copy of a template for so many seconds; without them, for as long as the effect lasts.</summary>
    public SceneObject? Place(Template? template, EffectPlace place, float? seconds) =>
        place.Make(template) is { } copy ? Hold(copy, seconds, isTied: seconds is null) : null;

    /// <summary>As <see cref="Place"/>, once the template is there. One that comes after the effect's end shows nothing.</summary>
    public void Load(
        ContentReference reference, EffectPlace place, float? seconds, Action<SceneObject>? placed = null, Action<Exception>? failed = null)
    {
        if (!reference.IsValid) return;
        if (!loads.TryGetValue(reference.Key!, out var load)) loads[reference.Key!] = load = Bundles.Load<Template>(reference.Key!);
        var placeByThen = place.Following();
        if (load.IsDone) Show();
        else load.Completed += _ => Show();

        void Show()
        {
            if (!load.IsValid) return;
            if (load.Error is { } error) failed?.Invoke(error);
            if (placeByThen().Make(load.Result) is not { } copy) return;
            Hold(copy, seconds, isTied: true);
            placed?.Invoke(copy);
        }
    }

    /// <summary>Plays a clip from an object of its own, which is timed as in <see cref="Place"/>.</summary>
    public SceneObject? Sound(string name, SoundClip? clip, SoundRecipe recipe, EffectPlace place, float? seconds) =>
        recipe.PlayAt(name, clip, place) is { } voice ? Hold(voice, seconds, isTied: seconds is null) : null;

    /// <summary>Lets something go with the effect, at the latest.</summary>
    public SceneObject Tie(SceneObject thing, float? seconds = null) => Hold(thing, seconds, isTied: true);

    /// <summary>The effect is cancelled: everything goes at once.</summary>
    public void RemoveAll()
    {
        foreach (var (copy, _) in copies) copy.Live()?.DestroyNow();
        Release();
    }

    /// <summary>The effect has ended.</summary>
    public void Release()
    {
        foreach (var (copy, isTied) in copies)
            if (isTied) copy.Live()?.DestroyNow();
        foreach (var load in loads.Values) load.Release();
        copies.Clear();
        loads.Clear();
    }

    SceneObject Hold(SceneObject copy, float? seconds, bool isTied)
    {
        copies.RemoveAll(static held => held.Copy.Destroyed);
        copies.Add((copy, isTied));
        if (seconds is { } time) copy.DestroyAfter(time);
        return copy;
    }
}
