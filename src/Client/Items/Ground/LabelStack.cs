namespace Selvane;

/// <summary>Lays labels one after the other, each above those that it would cover. The earlier ones stay where they are.</summary>
sealed class LabelStack
{
    const float Gap = 5;

    readonly List<Rect> placed = [];
    Rect room;

    /// <param name="within">None is pushed out of this. One that wishes to lie outside may.</param>
    public void Begin(Rect within)
    {
        placed.Clear();
        room = within;
    }

    /// <summary>Where the label comes to lie; null when there is no room left for it.</summary>
    public Vector2? Add(Rect label)
    {
        if ((Rise(label) ?? Squeeze(label)) is not { } place) return null;
        placed.Add(place);
        return place.Position;
    }

    /// <summary>
    /// Above all that it would cover, with room between them for as high a label; null once it would be pushed out, which also bounds the
    /// work.
    /// </summary>
    Rect? Rise(Rect label)
    {
        for (var hasMoved = true; hasMoved;)
        {
            hasMoved = false;
            foreach (var other in placed)
            {
                if (!label.Overlaps(other)) continue;
                label.Y = other.Y - (label.Height + other.Height + Gap);
                if (label.Y < room.Y) return null;
                hasMoved = true;
            }
        }
        return label;
    }

    /// <summary>The pile reaches up to the edge: now the room between its labels is used, and that below it, the nearest first.</summary>
    Rect? Squeeze(Rect label)
    {
        Rect? nearest = null;
        foreach (var other in placed)
        {
            Consider(label with { Y = other.Y - label.Height - Gap / 2 });
            Consider(label with { Y = other.Bottom + Gap / 2 });
        }
        return nearest;

        void Consider(Rect place)
        {
            if (place.Y < room.Y || place.Bottom > room.Bottom) return;
            if (nearest is { } known && MathF.Abs(known.Y - label.Y) <= MathF.Abs(place.Y - label.Y)) return;
            if (!placed.Exists(other => place.Overlaps(other))) nearest = place;
        }
    }
}
