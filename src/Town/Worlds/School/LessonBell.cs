using Wuvi.Characters;
using Wuvi.Characters.States;

namespace Wuvi.Worlds.School;

/// <summary>The bell that rings a lesson in: everybody who sits in the room answers it as they answer a tap.</summary>
public sealed class LessonBell : IOSimpleTap
{
    const string Answer = "sit tapped";

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!base.OnTap(point, pointerId)) return false;
        foreach (var pupil in iSystem.Node.All<CharacterBehaviour>())
            if (pupil.State.Name == CharacterState.SIT && pupil.animator.CurrentClip == pupil.State.Pose)
                pupil.SetCharacterAnimation(Answer, pupil.Rig.skeleton[Answer].Length);
        return true;
    }
}
