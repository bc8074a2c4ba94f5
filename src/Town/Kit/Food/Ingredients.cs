namespace Wuvi.Kit.Food;

// Each tells the merge recipes what it is, already as a template, so that a scene knows beforehand what can be made in it.

/// <summary>Food that merge recipes know as an apple.</summary>
public sealed class IOApple : IOFruits
{
    public IOApple() => mergerID = MergeID.APPLE;
}

/// <summary>Food that merge recipes know as a bun.</summary>
public sealed class IOBun : IOEatableItem
{
    public IOBun() => mergerID = MergeID.BUN;
}

/// <summary>Food that merge recipes know as a burger.</summary>
public sealed class IOBurger : IOEatableItem
{
    public IOBurger() => mergerID = MergeID.BURGER;
}

/// <summary>Food that merge recipes know as a sweet pepper.</summary>
public sealed class IOCapsicum : IOEatableItem
{
    public IOCapsicum() => mergerID = MergeID.CAPSICUM;
}

/// <summary>Food that merge recipes know as cheese.</summary>
public sealed class IOCheese : IOEatableItem
{
    public IOCheese() => mergerID = MergeID.CHEESE;
}

/// <summary>Food that merge recipes know as drops of chocolate.</summary>
public sealed class IOChocoChips : IOEatableItem
{
    public IOChocoChips() => mergerID = MergeID.CHOCOCHIPS;
}

/// <summary>Food that merge recipes know as corn.</summary>
public sealed class IOCorn : IOEatableItem
{
    public IOCorn() => mergerID = MergeID.CORN;
}

/// <summary>Food that merge recipes know as an egg.</summary>
public sealed class IOEgg : Eggs
{
    public IOEgg() => mergerID = MergeID.EGG;
}

/// <summary>Food that merge recipes know as grapes.</summary>
public sealed class IOGrapes : IOFruits
{
    public IOGrapes() => mergerID = MergeID.GRAPES;
}

/// <summary>Food that merge recipes know as meat. Fires take it.</summary>
public sealed class IOMeat : IOEatableItem
{
    public IOMeat() => mergerID = MergeID.MEAT;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.BONFIRE);
    }
}

/// <summary>Food that merge recipes know as milk.</summary>
public sealed class IOMilk : IOEatableItem
{
    public IOMilk() => mergerID = MergeID.MILK;
}

/// <summary>Food that merge recipes know as an onion.</summary>
public sealed class IOOnion : IOEatableItem
{
    public IOOnion() => mergerID = MergeID.ONION;
}

/// <summary>Food that merge recipes know as an orange.</summary>
public sealed class IOOrange : IOFruits
{
    public IOOrange() => mergerID = MergeID.ORANGE;
}

/// <summary>Food that merge recipes know as a fried patty.</summary>
public sealed class IOPatty : IOEatableItem
{
    public IOPatty() => mergerID = MergeID.PATTY;
}

/// <summary>Food that merge recipes know as a potato.</summary>
public sealed class IOPotato : IOEatableItem
{
    public IOPotato() => mergerID = MergeID.POTATO;
}

/// <summary>Food that merge recipes know as rice.</summary>
public sealed class IORiceGrain : IOEatableItem
{
    public IORiceGrain() => mergerID = MergeID.RICE_GRAIN;
}

/// <summary>Food that merge recipes know as sauce.</summary>
public sealed class IOSauce : IOEatableItem
{
    public IOSauce() => mergerID = MergeID.SAUCE;
}

/// <summary>Food that merge recipes know as a strawberry.</summary>
public sealed class IOStrawberry : IOFruits
{
    public IOStrawberry() => mergerID = MergeID.STRAWBERRY;
}

/// <summary>Food that merge recipes know as a tomato.</summary>
public sealed class IOTomato : IOEatableItem
{
    public IOTomato() => mergerID = MergeID.TOMATO;
}

/// <summary>Food that merge recipes know as ice.</summary>
public sealed class IO_Ice : IOEatableItem
{
    public IO_Ice() => mergerID = MergeID.ICE;
}
