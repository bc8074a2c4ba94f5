using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Food;

/// <summary>Food. Mouths eat it, and plates, pots and fires take it.</summary>
public class IOEatable : IOMouthful, IFood
{
    static readonly int[] Takers =
    [
        ID.SIMPLE_PLATE, ID.COLDRON, ID.FOOD_COOKER, ID.BIG_JAR, ID.TREE, ID.MAGICAL_PLANT, ID.UTENSILS, ID.ANIMAL_BodyPart, ID.BONFIRE,
        ID.PLATE_CONTAINER,
    ];

    const float Darkest = 0.05f;

    /// <summary>The colour of what flies about when it is eaten; left out, that of a biscuit.</summary>
    public Tint crumbs = CharacterMouth.Biscuit;

    /// <summary>Heard in place of the mouth's crunching: for what is drunk.</summary>
    [SoundKey] public string? eatingSound;

    public Tint Crumbs => crumbs;

    public string? EatingSound => eatingSound;

    public virtual bool LeavesSome() => false;

    /// <summary>
    /// How far it is cooked: the colour by which all its sprites are multiplied. It is saved, and a fresh one comes back.
    /// </summary>
    public Tint Brown
    {
        get;
        set
        {
            value = new(Math.Max(value.R, Darkest), Math.Max(value.G, Darkest), Math.Max(value.B, Darkest));
            var change = new Tint(value.R / field.R, value.G / field.G, value.B / field.B);
            foreach (var layer in Node.GetAllBelow<SpriteRenderer>(includeInactive: true)) layer.tint *= change;
            field = value;
        }
    } = Tint.White;

    public override void Init()
    {
        base.Init();
        id = ID.EATABLE;
        onReleaseFilter.AddInteractors(Takers);
    }

    [Saved("browned", OnlyIfSet = true)]
    Tint? Browned
    {
        get => Brown == Tint.White ? null : Brown;
        set => Brown = value!.Value;
    }

    protected override void UseUp()
    {
        BecomeFresh();
        base.UseUp();
    }

    /// <summary>Used up, however that was, it comes back as it was before a fire or a machine changed its look.</summary>
    protected virtual void BecomeFresh() => Brown = Tint.White;

    /// <summary>For clips and machines that make it vanish without eating it.</summary>
    public virtual void OnConsume() => Node.SetActive(false);
}
