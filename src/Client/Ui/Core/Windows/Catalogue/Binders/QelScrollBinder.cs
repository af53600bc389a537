namespace Qel;

/// <summary>The verbs of a chat window. The catalogue lists none, since the dock does its work, so the host never attaches this.</summary>
public sealed class QelScrollBinder : QelWindowBinder
{
    public override string WindowId => "P02_Chat";

    protected override void OnAction(string verb)
    {
        switch (verb)
        {
            case "send" when View?.Q<TextField>("ChatInput") is { Value.Length: > 0 } field:
                QelChatDock.Send(field.Value);
                field.Value = "";
                break;
            case "emote":
                OpenWindow(QelWindowCatalog.Gesture);
                break;
            case "search":
                Pending(verb, "server-side chat history — the client keeps only the last 200 lines");
                break;
        }
    }
}
