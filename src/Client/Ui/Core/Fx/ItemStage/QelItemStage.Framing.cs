namespace Qel;

// Where the model stands, and where the camera looks from.
public sealed partial class QelItemStage
{
    /// <summary>How far above a model's middle the camera is when there is a floor to be seen, for each metre of its distance.</summary>
    const float DaisRise = 0.14f;

    /// <summary>The parts of the body that show the worn piece.</summary>
    List<SceneObject> focusParts = [];

    /// <summary>Makes a model a mere sight that collides with nothing and is silent, and stands it on the stage's axis.</summary>
    void Place(SceneObject staged)
    {
        QelWardrobeStage.BringIntoView(staged, stageLayer);
        QelWardrobeStage.Prepare(staged);
        Recentre(staged);
    }

    void Recentre(SceneObject staged)
    {
        if (SaneBounds(staged) is { } bounds) staged.Position += (rig!.Position - bounds.Centre).Flat;
    }

    /// <summary>Lets a piece turn about its own middle, not about that of the body it was made for.</summary>
    void CentrePiece(SceneObject holder)
    {
        const string PivotName = "QelPiecePivot";
        const float OnAxis = 0.0001f;
        if (SaneBounds(holder) is not { } bounds) return;
        var aside = holder.LocalPoint(bounds.Centre).Flat;
        if (aside.SquaredLength < OnAxis && holder.LocalPosition.Flat.SquaredLength < OnAxis) return;
        if (holder.Find(PivotName) is not { } pivot)
        {
            SceneObject[] held = [.. holder.Children];
            pivot = new(PivotName, holder) { Layer = stageLayer };
            foreach (var child in held) child.SetParent(pivot);
        }
        pivot.LocalPosition -= aside;
        holder.LocalPosition = new(0, holder.LocalPosition.Y, 0);
    }

    void Frame()
    {
        if (cam is null || model is null) return;
        var focus = WholeBody ? null : FocusBounds();
        if ((focus ?? WholeBounds(model)) is not { } bounds) return;
        if (dais is not null && SaneBounds(model) is { } whole)
        {
            PutBelow(whole);
            // Its near edge may run out of the picture.
            if (focus is null) bounds = bounds.Including(dais.Position + Vector3.Down * (0.08f * whole.Size.Y));
        }
        var aspect = (float)rt!.Width / rt.Height * Closeness;
        var distance = QelWardrobeStage.PetDistance(bounds, cam.FieldOfView, aspect, out _);
        var middle = rig!.Position with { Y = bounds.Centre.Y };
        var rise = dais is null ? 0 : DaisRise * distance;
        cam.Object.LocalPosition = new(0, middle.Y - rig.Position.Y + rise, -distance);
        cam.Object.LookAt(middle);
    }

    /// <summary>Puts the pedestal below the model: as wide as the model asks for when it turns, but neither a plate nor a plaza.</summary>
    void PutBelow(Bounds whole)
    {
        var height = whole.Size.Y;
        var sweep = MathF.Max(whole.Extents.X, whole.Extents.Z);
        var size = MathF.Max(height, 0.7f * sweep);
        dais!.Position = rig!.Position with { Y = whole.Min.Y - Hover * size };
        dais.LocalScale = Vector3.One * Math.Clamp(sweep, 0.42f * size, 0.7f * size);
    }

    /// <summary>The tight box, unless stray points have blown it up far beyond what the renderers say of themselves.</summary>
    static Bounds? SaneBounds(SceneObject staged)
    {
        if (!QelWardrobeStage.TightBounds(staged, out var tight)) return null;
        var solid = staged.GetAllInChildren<Renderer>().Where(part => part is { Enabled: true } and not (ParticleEmitter or Ribbon));
        return QelWardrobeStage.Around(solid) is { Size.Length: > 0.001f } told && 2.5f * told.Size.Length < tight.Size.Length ? told : tight;
    }

    /// <summary>A body's own box leaves out what hangs on it, such as wings, which swing wide around the body's axis.</summary>
    Bounds? WholeBounds(SceneObject staged)
    {
        const float Swing = 0.3f;
        if (!WholeBody || PieceBounds() is not { } piece) return SaneBounds(staged);
        return SaneBounds(staged)?.Including(new Bounds(piece.Centre, piece.Size + piece.Size.Flat * Swing));
    }

    Bounds? PieceBounds()
    {
        Bounds? all = null;
        foreach (var part in focusParts)
            if (part.ActiveInTree && QelWardrobeStage.TightBounds(part, out var one)) all = all?.Including(one) ?? one;
        return all;
    }

    /// <summary>The worn piece with some of the body around it.</summary>
    Bounds? FocusBounds()
    {
        if (PieceBounds() is not { } piece) return null;
        var size = piece.Size * 1.6f;
        return new(piece.Centre, size with { Y = MathF.Max(size.Y, 0.6f) });
    }
}
