namespace Selvane;

/// <summary>An object's properties, as pointer and clicks read them.</summary>
static class TargetProperties
{
    extension(SelvaneNode node)
    {
        /// <summary>It can be selected and used, but never attacked.</summary>
        public bool IsNoFoe => node.FindProperty("targetType").ToInt() > 0;

        public bool IsTargetable =>
            node.FindProperty("targetable") is var said && (said.Is(out bool can) ? can : !(said.Is(out string? text) && text == "False"));

        public bool HasQuests => node.QuestMark is not null;

        /// <summary>The first of the properties that say that somebody has quests.</summary>
        public string? QuestMark =>
            node.CheckBooleanProperty("questconcludable") ? "questconcludable"
            : node.CheckBooleanProperty("questavailable") ? "questavailable"
            : node.CheckBooleanProperty("questinprogress") ? "questinprogress"
            : null;

        public string? SpecialUse => node.FindProperty("specialUse").Is(out string? use) ? use : null;

        /// <summary>The body of a player, this one or another.</summary>
        public bool IsUser => node.IsPlayer() || ClientAPI.GetObjectNode(node.Oid)?.ObjectType == ObjectNodeType.User;

        /// <summary>In metres; endless without a player.</summary>
        public float DistanceToPlayer =>
            Qel.QelSafeClient.Player is { } player ? Vector3.Distance(node.Position, player.Position) : float.PositiveInfinity;
    }
}
