using Wuvi.Characters;
using Wuvi.Characters.Wearables;
using Wuvi.Palette;

namespace Wuvi.Creator;

/// <summary>
/// Where the model of a creator stands. It is nobody of the town: the room keeps its looks, and no finger and no drop reaches it.
/// </summary>
public sealed class ModelStand : IEntity
{
    const string LooksKey = "looks", BodyKey = "body", HeldKey = "held";

    (Template Body, JsonObject Looks, string Paint)? beforeReset;

    InSceneCharacterCreator Creator => Node.GetAbove<InSceneCharacterCreator>()!;

    List<IOSimple> Worn => Creator.character.Value?.Node.GetAllBelow<IOSimple>(includeInactive: true) ?? [];

    BodyWear? Outfit => (Creator.character.Value?.wearablesData as WearablesData)?.bodyWearHandler?.Outfit;

    public override void Init()
    {
        PutUp(Creator.blank is { } body ? StandUp(body) : CharacterDatabase.MakeBlank("", Node, Creator.creatorType));
        Creator.Init(iSystem);
    }

    /// <summary>A blank model takes the place of the old one, which comes back if the child asks again at once.</summary>
    public void Renew()
    {
        if (Creator.character.Value is not { } model || iSystem.gameplay.palette is not { } palette) return;
        if (beforeReset is var (own, looks, _))
        {
            beforeReset = null;
            ChangeBody(own, looks);
            return;
        }
        (Template, JsonObject, string)? former =
            Creator.BodyNamed(model.PrefabGuid) is { } body ? (body, LooksOf(model), Outfit?.CustomizedGuid ?? "") : null;
        palette.database.ResetCustomCharacter(ref model, model.LocalPosition, Vector2.One, Creator.creatorType);
        PutUp(model);
        if (Creator.blank is { } blank) ChangeBody(blank, new JsonObject());
        beforeReset = former;
    }

    /// <summary>The model has the same looks in another body.</summary>
    public void ChangeBody(Template body, JsonNode? looks = null)
    {
        if (Creator.character.Value is not { } former) return;
        iSystem.Ledger.UsedUp(former);
        Replace(former, body, looks ?? LooksOf(former));
        iSystem.Ledger.Made(Creator.character.Value!);
    }

    /// <summary>What it is given to wear stays on it, and paint is kept in a record, as that of every painted outfit.</summary>
    public void Change(Action change)
    {
        if (beforeReset is var (_, _, paint)) CustomAssetManager.DestroyCustomizable(paint);
        beforeReset = null;
        var before = Worn;
        change();
        foreach (var thing in Worn.Except(before)) iSystem.Ledger.Made(thing);
        Creator.character.Value?.EnableTouchCollider(false);
        if (Outfit is { IsPainted: true } painted) CustomAssetManager.SaveCustomizable(painted);
    }

    /// <summary>Its looks for somebody else, who gets an outfit of her own: the two share nothing.</summary>
    public JsonObject CopyLooks()
    {
        string own = Outfit?.CustomizedGuid ?? "";
        var looks = Creator.character.Value!.GetCustomizableNode();
        Outfit?.SetCustomizableData(own, Outfit.CustomizedData);
        return looks;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node ??= new JsonObject { ["name"] = Name };
        if (Creator.character.Value is { } model) (node[LooksKey], node[BodyKey]) = (LooksOf(model), model.PrefabGuid);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry(LooksKey) is not { } looks || Creator.character.Value is not { } model) return;
        if (Creator.BodyNamed(node.Text(BodyKey)) is { } body && body.Guid != model.PrefabGuid) Replace(model, body, looks);
        else
        {
            model.SetCustomizableData("", looks);
            Hand(looks);
        }
        Creator.ShowColours();
    }

    static JsonObject LooksOf(CharacterBehaviour model)
    {
        JsonObject looks = new() { ["wearables"] = model.wearablesData.ToJSON(), ["skin"] = model.skinData.ToJSON() };
        if (model.Hands.FirstOrDefault()?.Child is { } held) looks[HeldKey] = held.PrefabGuid;
        return looks;
    }

    void Replace(CharacterBehaviour former, Template body, JsonNode looks)
    {
        var model = StandUp(body);
        model.SetCustomizableData("", looks);
        former.Node.SetActive(false);
        former.UnloadObject();
        PutUp(model);
        Hand(looks);
        model.Squash();
    }

    CharacterBehaviour StandUp(Template body) => body.Instantiate(Node, Node.Position).Get<CharacterBehaviour>()!;

    /// <summary>The model gets what it held, and no finger takes it away.</summary>
    void Hand(JsonNode looks)
    {
        if (Creator.character.Value is not { } model) return;
        if (looks.Text(HeldKey) is { } held) model.Hands.FirstOrDefault()?.ApplySword(new(held));
        model.EnableTouchCollider(false);
    }

    void PutUp(CharacterBehaviour model)
    {
        (model.isStatic, model.isEditMode) = (true, true);
        model.SetISystem(iSystem);
        model.EnableTouchCollider(false);
        Creator.character = model;
    }
}
