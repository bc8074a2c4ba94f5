/*
 * Each update looks at the bed and shows the weight of the character on it, or dots for nobody. A
 * weight is drawn at random the first time and kept under the baby's PreferredGuid, so that later
 * stays show the same number. ToJSON and FromJSON carry these weights through a save.
 */
using System.Globalization;
using Wuvi.Characters;

namespace Wuvi.Worlds.Hospital;

/// <summary>Says what the baby on its tray weighs, and remembers that of each.</summary>
public sealed class Babyweighingmachine : IOTapTarget
{
    const string WeightsKey = "weights", Nobody = ".....";
    const float Lightest = 3, Heaviest = 4.2f;

    /// <summary>The tray on which the baby lies.</summary>
    [Own] public IEBed bed = null!;

    /// <summary>The display that shows the weight.</summary>
    [Own] public Label mytext = null!;

    /// <summary>Steps to a kilogram.</summary>
    public int modulus = 10;

    /// <summary>Heard when there is a weight.</summary>
    [SoundKey] public string? sound;

    readonly Dictionary<string, float> database = [];
    /// <summary>
    /// True while a reading stands, so that the sound comes once at each stay, not at every update.
    /// </summary>
    bool characterpresent;

    public override void Init()
    {
        base.Init();
        id = ID.BODYWEIGHT;
        mytext.text = Nobody;
    }

    public override void IUpdate()
    {
        if (bed.GetCharacter() is not CharacterBehaviour baby) (mytext.text, characterpresent) = (Nobody, false);
        else if (!characterpresent)
        {
            characterpresent = true;
            // With a modulus of 10, a draw of 3.456 becomes 34.56, then 35, then 3.5.
            if (!database.TryGetValue(baby.PreferredGuid, out float weight))
                database[baby.PreferredGuid] = weight = MathF.Round(Stage.RandomBetween(Lightest, Heaviest) * modulus) / modulus;
            mytext.text = weight.ToString(CultureInfo.InvariantCulture);
            iSystem.Audio.PlayOneShot(sound);
        }
        base.IUpdate();
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node) ?? new JsonObject();
        node[WeightsKey] = new JsonObject(database.Select(entry => KeyValuePair.Create(entry.Key, (JsonNode?)entry.Value)));
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        // Without saved weights this loops over nothing; an entry that gives no number is passed
        // over.
        foreach (var (baby, _) in node.Entry(WeightsKey) as JsonObject ?? [])
            if (node.Entry(WeightsKey).Number(baby) is { } weight) database[baby] = weight;
    }
}
