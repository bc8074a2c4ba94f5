using Wuvi.Characters;
using Wuvi.Palette;

namespace Wuvi.Worlds.Police;

/// <summary>
/// The boat at the end of its ride, as it lies in the street. Whoever came in it waves from there until the child opens a room.
/// </summary>
public sealed class LandedBoat : IOSimpleTap
{
    /// <summary>Stands where the feet of those aboard are.</summary>
    [Own] public Node deck = null!;

    /// <summary>From the first on deck to the last.</summary>
    [Span] public float deckLength = 2.5f;

    public void Board(IReadOnlyList<string> travellers)
    {
        var people = new CharacterDatabase(iSystem);
        people.Load();
        foreach (var (place, guid) in travellers.Index())
        {
            if (people.Bring(guid) is not { } someone) continue;
            // They are only to be seen: the street has no floor to put anybody on.
            someone.EnableTouchCollider(false);
            someone.Node.SetParent(deck);
            someone.Node.LocalPosition = new(deckLength * (place + 0.5f) / travellers.Count, 0, 0);
            someone.Node.LocalScale = Vector2.One;
            (someone as CharacterBehaviour)?.animator.Play("police/wave-off");
        }
    }
}
