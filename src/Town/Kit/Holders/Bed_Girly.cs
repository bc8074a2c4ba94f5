using Wuvi.Characters;

namespace Wuvi.Kit.Holders;

/// <summary>A bed with small soft toys on it. Whoever lies down in it gets one to hold, and leaves it behind when getting up.</summary>
public class Bed_Girly : IEBed
{
    /// <summary>From the hand towards the chin, or the quilt would hide it.</summary>
    const float HeldAbove = -0.3f;

    /// <summary>The toys, each a part of the bed.</summary>
    [Own] public List<Node> teddy = [];

    int? random;
    Vector3 teddypos;

    protected override void Receive(IObject thing)
    {
        random = null;
        PutBack(thing);
    }

    /// <summary>Who slept here when the room was left has the same toy again.</summary>
    public override void PutBack(IObject thing)
    {
        base.Receive(thing);
        var hand = (thing as CharacterBehaviour)?.Hands.MinBy(hand => (hand.Child != null, hand.isLeftHand));
        if (teddy.Count == 0 || hand == null) return;
        var toy = teddy[random ??= Stage.Random.Next(teddy.Count)];
        teddypos = toy.LocalPosition;
        toy.SetParent(hand.Node);
        (toy.LocalPosition, toy.LocalTurn) = (new(HeldAbove, 0, -Units.LayerDepth), 0);
    }

    public override void OnChildRemoved(IEntity child)
    {
        bool wakes = child == GetCharacter();
        base.OnChildRemoved(child);
        if (!wakes || random is not { } chosen || teddy[chosen].Parent == Node) return;
        teddy[chosen].SetParent(Node);
        (teddy[chosen].LocalPosition, teddy[chosen].LocalTurn, teddy[chosen].LocalScale) = (teddypos, 0, Vector2.One);
        random = null;
    }

    [Saved("teddy", AsText = true, OnlyIfSet = true)]
    int? TeddyInArms
    {
        get => random;
        set
        {
            if (value >= 0 && value < teddy.Count) random = value;
        }
    }
}
