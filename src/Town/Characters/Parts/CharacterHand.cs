using Wuvi.Services;

namespace Wuvi.Characters.Parts;

/// <summary>A thing that does something while a hand holds it: a book opens, a wand colours the skin.</summary>
public interface IActsInHand
{
    void OnTaken(CharacterHand hand);

    void OnLeft(CharacterHand hand);
}

/// <summary>A thing for which the other hand lets go of what it holds.</summary>
public interface INeedsBothHands;

/// <summary>A thing that finds the hands it is held over, but that no hand takes.</summary>
public interface INeverHeld;

/// <summary>Holds one thing. Its node is a joint of the rig. The grip, the arm and the saving are in the files beside this one.</summary>
public sealed partial class CharacterHand : CharacterPart
{
    /// <summary>It is the left hand; else the right.</summary>
    public bool isLeftHand;

    /// <summary>The puff in which its thing vanishes and returns: a template with particles.</summary>
    public Template? poofEffect;

    Link<IObject> child, hiddenChild;

    public event Action? OnChildAddedCallback, OnChildRemovedCallback;

    public IObject? Child => child;

    public bool IsLeftHand => isLeftHand;

    CharacterHand OtherHand => character.FindOnRig(isLeftHand ? RigPaths.RightHand : RigPaths.LeftHand)!.Get<CharacterHand>()!;

    public override Aim Aim => Aim.At;

    /// <summary>
    /// It is under a blanket, on a limb that is not seen, or behind the hull or counter of whatever its owner sits or stands in.
    /// </summary>
    protected override bool IsHidden => base.IsHidden || (character.Parent as IHidesHands)?.HidesHand(isLeftHand) == true;

    public override void Init()
    {
        id = ID.CHARACTER_HAND;
        Hold(Layer);
    }

    /// <summary>What an older file has in her hand stays there, or it would be lost.</summary>
    public override bool Suits(IObject thing) => callingFromJSON || thing.Get<INeverHeld>() == null;

    public override bool Accepts(IObject interactee)
    {
        // While its owner makes music it takes nothing.
        bool isFree = Child == null && hiddenChild.Value == null && character.InteracteeCollider.Enabled
            && (MainCollider.Enabled || callingFromJSON);
        // What was only put away for a moment, or touched in a sleeper's arm, comes back to it all the same.
        bool isCovered = IsHidden && !callingFromJSON && !iSystem.IsRestoring && interactee.Parent != this
            && interactee.LeftOnlyByTouch != this;
        return isFree && !isCovered && (!character.inPalette || callingFromJSON) && !Node.IsWithin(interactee.Node);
    }

    protected override void Receive(IObject interactee)
    {
        if (interactee is INeedsBothHands && !callingFromJSON) OtherHand.RemoveItemFromHand();

        interactee.SetParent(this);
        child = interactee;
        if (LiesDown) Hug(interactee, atOnce: callingFromJSON || interactee.IsOnlyTouched);
        else Grip(interactee, atOnce: callingFromJSON);
        interactee.Get<IActsInHand>()?.OnTaken(this);
        new AnalyticsManager.Builder("Placed_On_Character").Add("Entity", isLeftHand ? "L_Hand" : "R_Hand")
            .Add("Object", interactee.Name).Send();
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        if (Child == null && leaver == hiddenChild.Value)
        {
            // A baby that was put away for an instrument gets a place of its own in the drawer, and must be seen there.
            hiddenChild = null;
            leaver.Node.SetActive(true);
        }
        if (Child is not { } held || held != leaver) return;
        child = null;
        held.Get<IActsInHand>()?.OnLeft(this);
        Ungrip(held);
        StopUsing(held);
        OnChildRemovedCallback?.Invoke();
    }

    /// <summary>What it holds, or has put away, falls at the feet.</summary>
    public void RemoveItemFromHand()
    {
        if ((Child ?? hiddenChild.Value) is not { } held) return;
        hiddenChild = null;
        character.Shed(held);
    }

    /// <summary>Puts its thing away in a puff, and takes no other meanwhile; or brings it back.</summary>
    public void SetActiveChild(bool shown)
    {
        MainCollider.Enabled = shown;
        usingTask?.Stop();
        if ((shown ? hiddenChild.Value : Child) is not { } thing) return;
        PlayPoofEffect();
        hiddenChild = shown ? null : thing;
        thing.Node.SetActive(shown);
        if (!shown) OnChildRemoved(thing);
        else
        {
            // Taken anew, a ukulele would play itself in place of the dance that has called it back.
            TakeAtOnce(thing);
            OnChildAddedCallback?.Invoke();
        }
    }

    public void PlayPoofEffect() => character.Emit(poofEffect, Node);

    void OnObjectPlacedOnHand(IObject held)
    {
        OnChildAddedCallback?.Invoke();
        StartUsing(held);
    }
}
