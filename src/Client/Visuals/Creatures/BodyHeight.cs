namespace Qel;

/// <summary>How tall somebody is, without plate and effects.</summary>
public static class BodyHeight
{
    /// <summary>In metres above the body's own place; −1 when there is nothing to measure.</summary>
    /// <param name="standing">A baked body counts as it stands, where that is known, and not with the reach of all its clips.</param>
    public static float Of(SceneObject body, bool standing)
    {
        var (bottom, top) = (float.MaxValue, float.MinValue);
        foreach (var renderer in body.GetAllInChildren<Renderer>())
        {
            if (renderer is not (MeshRenderer or SkinRenderer) || !renderer.IsActive || renderer.Object.Layer == Layers.Ui) continue;
            if (IsOfEffect(renderer)) continue;
            var bounds = renderer.Bounds;
            var ownTop = standing && QelVatStandingHeight.TryGetLocalTop(renderer, out var local)
                ? renderer.Object.WorldPoint(Vector3.Up * local).Y
                : bounds.Max.Y;
            bottom = MathF.Min(bottom, bounds.Min.Y);
            top = MathF.Max(top, ownTop);
        }
        return top > bottom ? top - body.Position.Y : -1;
    }

    /// <summary>Some parts of an effect hang on the bones, and not below it.</summary>
    static bool IsOfEffect(Renderer part) => part.Material?.Shader?.Name == "OFX/FX" || part.GetInParents<OndaraFxEffect>() is not null;
}
