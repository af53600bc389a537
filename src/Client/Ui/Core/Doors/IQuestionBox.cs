namespace Qel;

/// <summary>Where a <see cref="Question"/> is shown: the set-up's own box, found as a door, or a window's <see cref="QuestionCard"/>.</summary>
public interface IQuestionBox
{
    /// <summary>Shows the question, at once or after those that wait, and calls <see cref="Question.Answer"/> with what the player says.</summary>
    void Show(Question question);

    /// <summary>The question has been answered or withdrawn; the next one may come.</summary>
    void Remove(Question question);
}
