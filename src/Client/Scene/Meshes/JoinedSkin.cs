namespace Qel;

/// <summary>One renderer in the place of several, until it is taken off again.</summary>
sealed class JoinedSkin(string name)
{
    readonly List<SkinRenderer> hidden = [];
    SkinRenderer? whole;

    /// <summary>Draws the mesh below an object, as one of its pieces was drawn, and switches all of them off.</summary>
    public SkinRenderer PutOn(SceneObject body, SkinJoin join, SkinRenderer like, IReadOnlyList<SkinRenderer> pieces)
    {
        var below = new SceneObject(name, body) { Layer = like.Object.Layer };
        whole = below.Add<SkinRenderer>(skin =>
        {
            skin.Mesh = join.ToMesh(name);
            skin.Materials = join.Materials;
            skin.Bones = join.Bones;
            skin.RootBone = like.RootBone.Live() ?? join.Bones[0];
            skin.Quality = like.Quality;
            skin.CastsShadow = like.CastsShadow;
            skin.TakesShadow = like.TakesShadow;
            skin.Opacity = like.Opacity;
            skin.Overrides.CopyFrom(like.Overrides);
        });
        foreach (var piece in pieces) piece.Enabled = false;
        hidden.AddRange(pieces);
        return whole;
    }

    /// <summary>Shows the pieces again that are still there.</summary>
    public void TakeOff()
    {
        foreach (var piece in hidden) piece.Live()?.Enabled = true;
        hidden.Clear();
        whole.Live()?.Mesh?.Destroy();
        Discard(whole.Live()?.Object);
        whole = null;
    }

    /// <summary>Destroys a body. That happens at the end of the frame, so it is also hidden from this one's picture.</summary>
    public static void Discard(SceneObject? body)
    {
        body?.Active = false;
        body?.Destroy();
    }
}
