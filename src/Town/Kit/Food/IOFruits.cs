namespace Wuvi.Kit.Food;

/// <summary>A fruit from the garden. Machines know its kind, a brick oven bakes it, and it may have to be washed first.</summary>
public class IOFruits : IOEatableItem
{
    /// <summary>The kind of fruit that it is, by which machines know it.</summary>
    public FruitCategory fruitSelected;

    /// <summary>Its look once it is baked; left out, it stays as it is.</summary>
    public Sprite? cookedFoodSprite;

    Sprite? rawSprite;

    /// <summary>It is dirty, and no juice machine takes it. Mud is saved, and a fresh one comes back clean.</summary>
    public bool isMuddy { get; set; }

    /// <summary>The mud on it.</summary>
    [field: Own]
    public Mud? mud { get; set; }

    /// <summary>An oven has baked it. It is saved, and a fresh one comes back.</summary>
    [Saved("baked", OnlyIfSet = true)]
    public bool IsBaked
    {
        get;
        set
        {
            if (value == field || cookedFoodSprite == null) return;
            (field, prepared) = (value, value);
            if (value) rawSprite = _renderer!.sprite;
            _renderer!.sprite = value ? cookedFoodSprite : rawSprite;
        }
    }

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.BRICK_OVEN, ID.PATH_FOLLOWER, ID.ANIMAL_BodyPart);
    }

    /// <summary>Lays mud over it, which ends inside its outline.</summary>
    public void GetMuddy(Sprite mudSprite)
    {
        GetClean();
        var obj = new Node("mud Object", _renderer!.Node) { LocalPosition = new(0, 0, -0.05f) };
        (isMuddy, mud) = (true, new(obj, obj.Add(new SpriteRenderer { sprite = mudSprite, PaintedOn = _renderer, tint = Brown })));
    }

    public void GetClean()
    {
        mud?.obj.Destroy();
        (isMuddy, mud) = (false, null);
    }

    [Saved("mud", OnlyIfSet = true)]
    Sprite? Dirt
    {
        get => mud?.mud.sprite;
        set => GetMuddy(value!);
    }

    protected override void BecomeFresh()
    {
        base.BecomeFresh();
        IsBaked = false;
        GetClean();
    }

    protected override void PassOnLook(IOEatable piece)
    {
        base.PassOnLook(piece);
        if (piece is not IOFruits fruit) return;
        fruit.IsBaked = IsBaked;
        if (mud?.mud.sprite is { } dirt) fruit.GetMuddy(dirt);
    }

    /// <summary>A layer of mud.</summary>
    /// <param name="obj">All of it.</param>
    /// <param name="mud">What is seen of it, and fades in the wash.</param>
    public sealed record Mud(Node obj, SpriteRenderer mud)
    {
        /// <summary>The fruit in whose outline it lies.</summary>
        public SpriteRenderer mask => mud.PaintedOn!;
    }
}
