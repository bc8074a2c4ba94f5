using Wuvi.Characters.Parts;
using Wuvi.Kit.Cooking;

namespace Wuvi.Kit.Food;

/// <summary>Food. Mouths eat it, and plates, pots and fires take it.</summary>
public class IOEatable : IOMouthful, IFood
{
    static readonly int[] Takers =
        [ID.SIMPLE_PLATE, ID.COLDRON, ID.FOOD_COOKER, ID.BIG_JAR, ID.TREE, ID.MAGICAL_PLANT, ID.UTENSILS, ID.ANIMAL_BodyPart, ID.BONFIRE];

    /// <summary>The colour of what flies about when it is eaten; left out, that of a biscuit.</summary>
    public Tint crumbs = CharacterMouth.Biscuit;

    /// <summary>Heard in place of the mouth's crunching: for what is drunk.</summary>
    [SoundKey] public string? eatingSound;

    public Tint Crumbs => crumbs;

    public string? EatingSound => eatingSound;

    public override void Init()
    {
        base.Init();
        id = ID.EATABLE;
        onReleaseFilter.AddInteractors(Takers);
    }

    /// <summary>It keeps how far it is cooked.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (this.GetBrown() is var colour && colour != Browning.Raw) node?["browned"] = colour.ToHex();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (Tint.Parse(node.Text("browned") ?? "") is { } colour) this.SetBrown(colour);
    }

    protected override void UseUp()
    {
        this.SetBrown(Browning.Raw);
        base.UseUp();
    }

    /// <summary>For clips and machines that make it vanish without eating it.</summary>
    public virtual void OnConsume() => Node.SetActive(false);
}
