using Wuvi.Characters;

namespace Wuvi.Worlds.Daycare;

/// <summary>Sees through everybody in the scene, within its mask: their bones, and a shadow of the rest.</summary>
public sealed class XrayCamera : Renderer
{
    /// <summary>Layers of drawings for people, each named after a bone of theirs, the hindmost first.</summary>
    public List<Sprite> flesh = [], bones = [];

    (string Bone, Sprite Picture)[] Layers => field ??=
        [.. flesh.Concat(bones).Select(layer => (layer.Name[(layer.Name.IndexOf('#') + 1)..], layer))];

    public override IEnumerable<Sprite> Sprites => [.. flesh, .. bones];

    protected override void Draw(Picture picture, in Matrix3x2 world, float alpha)
    {
        int firstCut = BeginCuts(picture);
        foreach (var person in Node.GetAbove<InteractiveSystem>()!.Node.All<CharacterBehaviour>())
            foreach (var (bone, layer) in Layers)
                if (SkinOf(person, bone) is { } skin) picture.Stamp(layer, skin.World, tint.Faded(alpha), firstCut);
    }

    /// <summary>Drawings for people lie on every bone as its skin does.</summary>
    static Node? SkinOf(CharacterBehaviour person, string bone) => person.Rig.Find(bone)?.Node.Find(nameof(Joint.Skin));
}
