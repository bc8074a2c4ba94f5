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

    /// <summary>Somebody has eaten from it. True when it sees to what is left for the others; else it is used up.</summary>
    bool LeavesSome() => false;
}

public static class Eating
{
    /// <summary>All of it goes in, or of large food one piece.</summary>
    internal static void Swallow(this IEntity mouth, IOSimple item)
    {
        if (item is IFood food && food.LeavesSome()) return;
        item.DumpGoal = mouth.MainCollider.Bounds.Centre;
        mouth.GetISystem()!.Trash.Dump(item);
    }
}

/// <summary>Whoever bites on it gets a fright.</summary>
public interface IFrightensMouths;

/// <summary>Swallowed, it does something to the body. The answer is what the next tablet is told.</summary>
public interface ITablet
{
    bool TabletEffect(CharacterBehaviour character, bool isNormalBehaviour);
}
