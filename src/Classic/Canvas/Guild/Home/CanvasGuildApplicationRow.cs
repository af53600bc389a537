/*
 * Shows one application to join and passes on the answer to it. Show keeps the application, and
 * Decide hands it to the QelGuildApplicationsTab among the row's parents. Before Show, or without
 * such a tab, an answer does nothing.
 */
using Qel;

namespace Selvane;

/// <summary>Somebody who asks to join.</summary>
public sealed class CanvasGuildApplicationRow : CanvasPart
{
    public CanvasLabel nameText = null!, classText = null!, messageText = null!, createdText = null!;

    QelGuildApplication? application;

    public void Show(QelGuildApplication application)
    {
        this.application = application;
        nameText.Plain = application.name;
        // The race stands in where aclass is empty.
        classText.Plain = $"{QelLocalize.T(QelLevel.Text(application.level))}  {(application.aclass.Length > 0 ? application.aclass : application.race)}";
        messageText.Plain = application.message.Length > 0 ? application.message : "(no message)";
        createdText.Plain = application.created;
    }

    public void Accept() => Decide(true);
    public void Decline() => Decide(false);

    void Decide(bool accepts)
    {
        if (application is not null) GetInParents<QelGuildApplicationsTab>()?.Decide(application, accepts);
    }
}
