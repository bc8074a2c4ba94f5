namespace Wuvi.Kit.Food;

/// <summary>A fruit from the garden. Machines know its kind, a brick oven bakes it, and it may have to be washed first.</summary>
public sealed class IOFruits : IOEatableItem
{
    /// <summary>Its kind.</summary>
    public FruitCategory fruitSelected;

    /// <summary>Its look once it is baked; left out, it stays as it is.</summary>
    public Sprite? cookedFoodSprite;

    /// <summary>It is dirty, and no juice machine takes it.</summary>
    public bool isMuddy { get; set; }

    /// <summary>The mud on it.</summary>
    public Mud? mud { get; set; }

    /// <summary>An oven has baked it. It is saved, and a fresh one comes back.</summary>
    public bool IsBaked
    {
        get;
        set
        {
            if (value == field || cookedFoodSprite == null) return;
            field = value;
            (_renderer!.sprite, cookedFoodSprite) = (cookedFoodSprite, _renderer.sprite);
        }
    }

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.BRICK_OVEN, ID.PATH_FOLLOWER, ID.ANIMAL_BodyPart);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (IsBaked) node?["baked"] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        IsBaked = node.Flag("baked");
    }

    protected override void BecomeFresh()
    {
        base.BecomeFresh();
        IsBaked = false;
    }

    /// <summary>A layer of mud in the outline of its fruit.</summary>
    public sealed class Mud
    {
        /// <summary>All of it.</summary>
        [Own] public required Node obj;

        /// <summary>The fruit's outline.</summary>
        [Own] public required SpriteMask mask;

        /// <summary>What is seen of it, and fades in the wash.</summary>
        [Own] public required SpriteRenderer mud;
    }
}
