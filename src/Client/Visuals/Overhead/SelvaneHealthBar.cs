namespace Selvane;

/// <summary>The health of somebody, or of a piece of a claim, as a bar that stands over it and faces the camera.</summary>
public sealed class SelvaneHealthBar : Component
{
    /// <summary>
    /// Over the feet of whom it belongs to, in metres; a body that is wider than high has it higher up. Over a piece, above the place that
    /// the piece names.
    /// </summary>
    public float height = 2, defaultHeight = 2;
    public Vector3 coliderAdditionalHeight;
    /// <summary>From further off it is not shown; in metres.</summary>
    public float renderDistance = 50;
    public bool hideWhenFull = true, hideWhenDead = true;
    /// <summary>The properties that tell how much is left of how much.</summary>
    public string prop = "", propMax = "";
    public CanvasSlider? fillImage;
    public CanvasLabel? fillText;

    int value = 1, valueMax = 1;
    bool death;
    SelvaneNode? node;
    ClaimObject? cObject;
    PropertyWatch? watch;

    /// <summary>Hangs it over a piece, whose health it shows from then on.</summary>
    public void setClaimObject(ClaimObject piece)
    {
        cObject = piece;
        node = null;
        Object.Position = piece.Object.Position + piece.positionHealthBar;
        UpdateProgressBar();
    }

    public void UpdateProgressBar()
    {
        if (cObject.Live() is { } piece) (value, valueMax) = (piece.health, piece.maxHealth);
        fillImage?.SetSilently(valueMax > 0 ? Maths.Clamp01((float)value / valueMax) : 0);
        fillText?.Text = $"{value} / {valueMax}";
    }

    protected override void OnStarted()
    {
        node = cObject is null ? Get<SelvaneNode>() ?? Object.Parent?.Get<SelvaneNode>() : null;
        if (node is null)
        {
            Object.LocalPosition += coliderAdditionalHeight + Vector3.Up * height;
            return;
        }
        height = node.Get<Mover>() is { } body ? MathF.Max(body.Height, 2 * body.Radius) : defaultHeight;
        Object.LocalPosition = coliderAdditionalHeight + Vector3.Up * height;
        watch = new(node);
        watch.Follow(prop, left => Take(left, ref value));
        watch.Follow(propMax, most => Take(most, ref valueMax));
        watch.Follow("deadstate", dead => death = dead.Is(out bool isDead) ? isDead : death);
    }

    protected override void OnLateFrame()
    {
        if (Get<Canvas>() is not { } canvas || Camera.Main is not { } camera) return;
        // A piece has no properties that could be followed.
        if (cObject.Live() is { } piece && (piece.health, piece.maxHealth) != (value, valueMax)) UpdateProgressBar();
        var distance = Vector3.Distance(camera.Object.Position, Object.Position);
        var isNear = distance < renderDistance;
        // The dead keep what they had, unless they lose it.
        if (isNear && death && !hideWhenDead) return;
        canvas.Enabled = isNear && !death && !(hideWhenFull && value == valueMax);
        if (canvas.Enabled && cObject.Live() is not null) ClaimObject.KeepLegible(Object, distance);
    }

    protected override void OnDestroyed() => watch?.End();

    void Take(EncodedValue told, ref int into)
    {
        if (!told.Is(out int number)) return;
        into = number;
        UpdateProgressBar();
    }
}
