namespace Wuvi.Characters.Parts;

/// <summary>A person's mouth or an animal's.</summary>
public interface IMouth
{
    /// <summary>Asked at every step of a thing that is held near: true when it would take it.</summary>
    bool OpenMouth(IObject thing);
}

/// <summary>What people and animals eat.</summary>
public interface IFood
{
    /// <summary>The colour of what flies about when it is eaten.</summary>
    Tint Crumbs => CharacterMouth.Biscuit;

    /// <summary>Heard in place of the mouth's own sound.</summary>
    string? EatingSound => null;
}

/// <summary>Whoever bites on it gets a fright.</summary>
public interface IFrightensMouths;

/// <summary>Swallowed, it does something to the body. The answer is what the next tablet is told.</summary>
public interface ITablet
{
    bool TabletEffect(CharacterBehaviour character, bool isNormalBehaviour);
}
