using Wuvi.Characters.States;

namespace Wuvi.Characters.Carriers;

/// <summary>What the carriers that shrink their riders do alike.</summary>
static class Riding
{
    /// <summary>Shrinks, and goes where the pivot of that bone is at the place: so large and small look over the same rim.</summary>
    public static void ShrinkInto(this CharacterBehaviour rider, Vector3 place, string bone, float scale)
    {
        var held = rider.Rig.PlaceIn(CharacterState.Rest, bone, rider.Rig[bone].Bone.Pivot);
        rider.LocalScaleLerped = new(scale);
        rider.MoveTo(place - new Vector3(held * scale, 0), isLocal: true);
        rider.ToggleLegs(false, false);
    }

    public static void GrowBack(this CharacterBehaviour rider, Vector2 from)
    {
        (rider.LocalScale, rider.LocalScaleLerped) = (from, rider.OwnSize);
        rider.ToggleLegs(true, true);
    }
}
