namespace Wuvi.Characters.Skin;

/// <summary>What has been changed about a person's body, part by part. A part that was never changed is saved as null.</summary>
public sealed class SkinData(CharacterBehaviour character)
{
    public readonly HairHandler hairHandler = new(character);
    public readonly BodyColorHandler bodyColorHandler = new(character);
    public readonly MouthHandler mouthHandler = new(character);
    public readonly EyeHandler eyeHandler = new(character);
    public readonly NoseHandler noseHandler = new(character);
    public readonly EyebrowHandler eyebrowHandler = new(character);
    public readonly BeardHandler beardHandler = new(character);
    public readonly TattooHandler tattooHandler = new(character);
    public readonly FaceHandler faceHandler = new(character);
    public readonly HandsHandler handHandler = new(character);
    public readonly LegHandler legHandler = new(character);
    public readonly UpperBodyHandler upperBodyHandler = new(character);
    public readonly HornHandler hornHandler = new(character);
    public readonly EarHandler earHandler = new(character);
    public readonly WingHandler wingHandler = new(character);
    public readonly FaceTattooHandler faceTattooHandler = new(character);

    (string Key, SkinHandler Handler)[] Handlers =>
    [
        (nameof(hairHandler), hairHandler), (nameof(bodyColorHandler), bodyColorHandler), (nameof(mouthHandler), mouthHandler),
        (nameof(eyeHandler), eyeHandler), (nameof(noseHandler), noseHandler), (nameof(eyebrowHandler), eyebrowHandler),
        (nameof(beardHandler), beardHandler), (nameof(tattooHandler), tattooHandler), (nameof(faceHandler), faceHandler),
        (nameof(handHandler), handHandler), (nameof(legHandler), legHandler), (nameof(upperBodyHandler), upperBodyHandler),
        (nameof(hornHandler), hornHandler), (nameof(earHandler), earHandler), (nameof(wingHandler), wingHandler),
        (nameof(faceTattooHandler), faceTattooHandler),
    ];

    /// <summary>Nobody has coloured, painted or combed her.</summary>
    public bool IsAsBorn => Handlers.All(entry => entry.Handler.CustomizedData == null);

    public void Init()
    {
        foreach (var (_, handler) in Handlers) handler.Init();
    }

    /// <summary>A face that was never painted says nothing about that.</summary>
    public JsonObject ToJSON() => new(Handlers.Select(entry => KeyValuePair.Create(entry.Key, entry.Handler.ToJSON()))
        .Where(entry => entry.Value != null || entry.Key != nameof(faceTattooHandler)));

    /// <summary>The looks stay on the rig; their record now lives in the created character's own file.</summary>
    public void OnInstantiatedByCreator()
    {
        foreach (var (_, handler) in Handlers) handler.CustomizedData = null;
    }

    public void FromJSON(JsonNode? node)
    {
        foreach (var (key, handler) in Handlers) handler.FromJSON(node.Entry(key));
    }
}
