namespace Wuvi.Characters.Parts;

/// <summary>A place on a person that takes things by itself. What its <c>ToJSON</c> answers is saved under its node's name.</summary>
public abstract class CharacterPart : IEntity
{
    [field: Own]
    public CharacterBehaviour character { get; private set; } = null!;

    /// <summary>Under a blanket, or on a limb that is not seen just now: no finger would find there what it took.</summary>
    protected virtual bool IsHidden => character.IsTuckedIn || character.Rig.Find(Node.Name)?.IsHidden == true;

    public virtual void ReInitialize(CharacterBehaviour owner)
    {
        character = owner;
        SetISystem(owner.GetISystem());
    }

    /// <summary>The step of every tick.</summary>
    public virtual void IEUpdate() { }
}
