using Wuvi.Characters;

namespace Wuvi.Kit.Magic;

static class Spells
{
    /// <summary>
    /// A part of the body that is there for a while, but not in bed, where it would hang out. Who leaves the picture meanwhile comes back
    /// without it.
    /// </summary>
    public static TimedTask KeepFor(this CharacterBehaviour character, float seconds, Link<Node> part)
    {
        return character.Run(Pass());

        Steps Pass()
        {
            try
            {
                double end = Stage.Current.Time + seconds;
                while (Stage.Current.Time < end)
                {
                    yield return Wait.Frame;
                    part.Value?.Visible = character.currentBed == null;
                }
            }
            finally
            {
                part.Value?.Destroy();
            }
        }
    }
}
