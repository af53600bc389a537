using Selvane;

namespace Qel;

/// <summary>The tag under the pedestal that the mouse points at.</summary>
sealed class PedestalTag() : HallPiece<PedestalTag.BoundRoot>(static root => new(root))
{
    internal sealed class BoundRoot(Element screen)
    {
        public readonly Element? hoverTag = screen.Find("qel_cs_hoverTag");
        public readonly Label? hoverName = screen.Find<Label>("qel_cs_hoverName");
        public readonly Label? hoverMeta = screen.Find<Label>("qel_cs_hoverMeta");
    }

    /// <summary>In layout units: from the edges, below the pedestal, and the tag's size while it has none.</summary>
    const float TagMargin = 12, TagDrop = 18, UsualTagWidth = 640, TagHeight = 120;
    /// <summary>A pedestal nearer to the camera than this gets no tag.</summary>
    const float NearestTagged = 0.5f;

    /// <summary>The words are made anew only when this changes, and not in every frame.</summary>
    (QelCharacterStageAnchor? Anchor, CharacterEntry? Entry, bool IsFull) tagged;
    (string Name, string Meta) tagWords = ("", "");

    /// <param name="set">Null while a tag would be out of place.</param>
    public void UpdateHoverTag(QelCharacterStage? set)
    {
        var anchor = set is { IntroLanded: true } ? set.HoveredAnchor() : null;
        var now = (anchor, set?.EntryFor(anchor), set is { IsRosterFull: true });
        if (now != tagged) (tagged, tagWords) = (now, TagWords(anchor, now.Item2, now.Item3));

        foreach (var bound in boundRoots)
        {
            if (bound.hoverTag is not { } tag) continue;
            tag.Displayed = tagWords.Name.Length > 0 && PlaceTag(tag, anchor!, set!);
            if (!tag.Displayed) continue;
            var isForge = anchor!.kind == QelStageSlotKind.Create;
            tag.Classes.Set("qel-cs-tag--forge", isForge);
            bound.hoverName?.Plain = isForge ? QelLocalize.T(tagWords.Name) : tagWords.Name;
            bound.hoverMeta?.Plain = QelLocalize.T(tagWords.Meta);
            bound.hoverMeta?.Displayed = tagWords.Meta.Length > 0;
        }
    }

    static (string Name, string Meta) TagWords(QelCharacterStageAnchor? anchor, CharacterEntry? entry, bool isFull)
    {
        if (anchor is { kind: QelStageSlotKind.Create }) return isFull ? ("EVERY PEDESTAL IS TAKEN", "") : ("FORGE A NEW SOUL", "CREATE A CHARACTER");
        var facts = CharacterFacts.Of(entry) with { Tribe = "" };
        return (facts.Name, facts.IdLine);
    }

    /// <summary>False when there is no place for it.</summary>
    static bool PlaceTag(Element tag, QelCharacterStageAnchor anchor, QelCharacterStage set)
    {
        if (set.ActiveCamera is not { } camera) return false;
        if (tag is not { Panel: { } panel, Parent.PanelArea: { Width: >= 1, Height: >= 1 } room }) return false;
        var onScreen = camera.WorldToScreen(anchor.Object.Position);
        if (onScreen.Z <= NearestTagged) return false;
        var point = panel.FromScreen(onScreen);
        var width = tag.Resolved.Width > 1 ? tag.Resolved.Width : UsualTagWidth;
        tag.Style.Left = Math.Clamp(point.X - room.X - width / 2, TagMargin, MathF.Max(TagMargin, room.Width - width - TagMargin));
        tag.Style.Top = Math.Clamp(point.Y - room.Y + TagDrop, TagMargin, MathF.Max(TagMargin, room.Height - TagHeight));
        return true;
    }
}
