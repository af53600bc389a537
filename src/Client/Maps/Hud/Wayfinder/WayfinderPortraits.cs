using Selvane;

namespace Qel;

/// <summary>The faces in the lists of a map, taken from the bodies in the world one after another, so that no frame waits for all.</summary>
public sealed class WayfinderPortraits
{
    /// <summary>In frames, between two looks for a portrait.</summary>
    const int Gap = 3;

    OndaraAvatarSet avatarSet = new();

    /// <summary>Puts the portrait on an element; failing that the sign of the kind, and a class that says so.</summary>
    public void Show(Element art, Destination destination, string withoutPortrait)
    {
        var portrait = Find(destination);
        art.Style.BackgroundImage = portrait ?? destination.Icon;
        art.Classes.Set(withoutPortrait, portrait is null);
    }

    public Sprite? Find(Destination destination) => destination.IsAlive ? avatarSet.Find(destination.Name) : null;

    /// <summary>Collects portraits until it has them all, since bodies come into the world one by one.</summary>
    public IEnumerable<Wait?> Collect(IEnumerable<string> names, Action added)
    {
        var wanted = new Queue<string>(names.Except(avatarSet.entries.Select(static entry => entry.name)));
        while (wanted.TryDequeue(out var name))
        {
            var body = OndaraMapMarker.Active.FirstOrDefault(marker => marker.Label == name)?.Get<SelvaneNode>();
            var portrait = PortraitManager.Instance?.LoadPortrait(body) ?? Busts.Of(body?.Object.MadeFrom);
            yield return Wait.Frames(Gap);
            if (portrait is not Texture picture || picture is RenderTarget { IsEmpty: true })
            {
                wanted.Enqueue(name);
                continue;
            }
            // A live picture would be painted anew in every frame.
            avatarSet = new() { entries = [.. avatarSet.entries, new(name, Square(picture is RenderTarget live ? live.Read() : picture))] };
            added();
        }
    }

    /// <summary>Cut from a standing picture a little above its middle, where the face is.</summary>
    static Sprite Square(Texture picture)
    {
        var side = Math.Min(picture.Width, picture.Height);
        return new(picture, new Rect((picture.Width - side) / 2f, (picture.Height - side) * 0.6f, side, side));
    }
}
