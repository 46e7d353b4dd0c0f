using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.UI;

// Lessons stand among the notices, but below them: what the player is asked to do gives way to all else, and comes again.
public sealed partial class CoreToastQueue
{
    // What the player is asked to do, on the screen or not.
    private Lesson? m_Deed;

    // The last one that came with its sound.
    private Lesson? m_Heard;

    // What is printed on the pad that it names; none for keys and mouse.
    private PadSigns? m_Signs;

    /// <summary>What can be used in the world is written here, and no lesson lies over it.</summary>
    public (Rect Hosts, Rect Friends) Prompts { get; set; }

    public void Teach(Lesson lesson)
    {
        if (lesson.IsDeed)
            m_Deed = lesson;
        else
            Add(RequestOf(lesson));
    }

    private static Request RequestOf(Lesson lesson) => new(lesson.TextKey, lesson.Icon, UITheme.Ember, IsOfWorld: true, lesson);

    private Request? NextDeed()
    {
        if (m_Deed?.IsOver() == true)
            m_Deed = null;
        return m_Deed is { } deed && RequestOf(deed) is var request && !MustWait(request) ? request : null;
    }

    /// <summary>As wide as any lesson, or a short one would bring the long one back.</summary>
    private bool HidesPrompt()
    {
        var plate = m_Plate.Rect.ScreenRect;
        float width = WidestText * UIKit.CanvasScale;
        var area = new Rect(plate.Center.X - width / 2f, plate.Y, width, plate.Height);
        return area.Overlaps(Prompts.Hosts) || area.Overlaps(Prompts.Friends);
    }

    private void Watch(Lesson lesson)
    {
        if (m_Signs != CoreKeys.HostsPad?.Signs)
            Write(WordsOf(lesson));

        bool isUnwanted = IsHeroDown || HasHeadline || HidesPrompt();
        if (isUnwanted && !HasStood && !lesson.IsDeed)
            m_Waiting.Insert(0, RequestOf(lesson));
        if (isUnwanted || lesson.IsOver() || (lesson.IsDeed && (lesson != m_Deed || (HasStood && IsAnyDue()))))
            Enter(Phase.Out);
    }

    private bool IsAnyDue()
    {
        foreach (var waiting in m_Waiting)
        {
            if (!MustWait(waiting))
                return true;
        }

        return false;
    }

    private string WordsOf(Lesson lesson)
    {
        m_Signs = CoreKeys.HostsPad?.Signs;
        return PadWords.Of(lesson.TextKey, CoreKeys.HostsPad);
    }
}
