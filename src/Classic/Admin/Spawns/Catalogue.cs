namespace Selvane;

/// <summary>A kind of creature that the server can place.</summary>
public sealed record MobTemplate(int ID, string name);

public sealed record QuestTemplate(int questID, string title);

public sealed record DialogueTemplate(int dialogueID, string title);

public sealed record MerchantTableTemplate(int tableID, string title);

/// <summary>A walk that the server knows by name.</summary>
public sealed record PatrolPath(int pathID, string name);

/// <summary>One stop of a walk that is being drawn. It is where its marker stands.</summary>
/// <param name="lingerTime">As typed; what it counts is the server's.</param>
public sealed record PatrolPoint(SceneObject marker, int lingerTime);
