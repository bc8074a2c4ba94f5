/*
 * Turns the JSON of layers into SoundLayer objects, for whole recipes and for the tracks of a
 * tune. ReadAll makes one layer of each item, and Set stores one field at a time, with
 * RecipeValues checking kind and range. Envelope times and repetitions have small readers of their
 * own. Mistakes are thrown as exceptions, which RecipeReader.Read catches to put the recipe's name
 * in front.
 */
using System.Text.Json;
using Wuvi.Engine.Sound.Synthesis.Sources;

namespace Wuvi.Engine.Sound.Synthesis.Recipes;

/// <summary>Reads the layers of a recipe or of a tune's instrument.</summary>
static class LayerReader
{
    /// <summary>
    /// A single object counts as a list of one, and an empty list gives no layers; the callers
    /// decide whether that is allowed.
    /// </summary>
    public static SoundLayer[] ReadAll(JsonProperty field) => [.. field.Items().Select(Read)];

    static SoundLayer Read(JsonElement json)
    {
        var layer = new SoundLayer();
        foreach (var field in json.EnumerateObject()) Set(layer, field);
        // Only the five source fields set Kind, so an empty one shows that no source was named.
        // This can be checked only after the loop, as fields may come in any order.
        return layer.Kind != "" ? layer : throw new RecipeException("a layer has no hit, tone, noise, voice or pluck");
    }

    /// <summary>
    /// Fields that are left out keep the defaults of SoundLayer. An unknown name is refused, so a
    /// slip of the pen is reported instead of being ignored.
    /// </summary>
    static void Set(SoundLayer layer, JsonProperty field)
    {
        switch (field.Name)
        {
            case "about": break;
            // Source and Kind are set together, so that the kind belongs to the source that will
            // look it up. If a layer names two sources, the later one replaces both.
            case "hit": (layer.Source, layer.Kind) = (LayerSource.Hit, field.OneOf(Material.All.Keys)); break;
            case "pluck": (layer.Source, layer.Kind) = (LayerSource.Pluck, field.OneOf(PluckSource.Kinds)); break;
            case "tone": (layer.Source, layer.Kind) = (LayerSource.Tone, field.OneOf(Wave.Kinds)); break;
            case "noise": (layer.Source, layer.Kind) = (LayerSource.Noise, field.OneOf(NoiseSource.Kinds)); break;
            // Unlike the other sources, a voice is not checked against a list here, only for being
            // a text.
            case "voice": (layer.Source, layer.Kind) = (LayerSource.Voice, field.Text()); break;
            case "at": layer.At = field.Number(0, 60); break;
            case "len": layer.Seconds = field.Number(0.005, 60); break;
            case "db": layer.Db = field.Number(-60, 20); break;
            case "hard": layer.Hard = field.Number(0, 1); break;
            case "ring": layer.Ring = field.Number(0.05, 10); break;
            case "bright": layer.Bright = field.Number(0, 1); break;
            case "breath": layer.Breath = field.Number(0, 1); break;
            case "size": layer.Size = field.Number(0.3, 3); break;
            case "lilt": layer.Lilt = field.Number(0, 12); break;
            case "q": layer.Q = field.Number(0.1, 30); break;
            case "drive": layer.Drive = field.Number(0, 1); break;
            case "double": layer.DoubleCents = field.Number(0, 100); break;
            case "pitch": layer.Pitch = field.Glide(); break;
            case "low": layer.LowPass = field.Glide(); break;
            case "high": layer.HighPass = field.Glide(); break;
            case "band": layer.BandPass = field.Glide(); break;
            // A volume is a plain factor from 0 to 4. The glides above are frequencies, so they
            // also take notes such as "A4".
            case "vol": layer.Volume = field.Glide(isFrequency: false); break;
            case "tremolo": layer.Tremolo = field.Wobble(); break;
            case "vibrato": layer.Vibrato = field.Wobble(); break;
            case "flutter": layer.Flutter = field.Wobble(); break;
            // The guarded case must stand before the plain "env": a text names a known envelope,
            // anything else must be three times.
            case "env" when field.Value.ValueKind == JsonValueKind.String: layer.EnvelopeName = field.OneOf(Envelope.Names); break;
            case "env": layer.EnvelopeTimes = ReadEnvelopeTimes(field); break;
            case "repeat": layer.Repeat = ReadRepetition(field.Value); break;
            default: throw field.UnknownIn("layer");
        }
    }

    /// <summary>
    /// The pattern asks for exactly three items, so [0.1, 0.5] or a single number is refused. Each
    /// item is checked under the name of the outer field, which is what the message shows.
    /// </summary>
    static EnvelopeTimes ReadEnvelopeTimes(JsonProperty field) => field.Items() is [var attack, var hold, var release]
        ? new(field.Number(attack, 0, 60), field.Number(hold, 0, 60), field.Number(release, 0, 60))
        : throw field.Wants("[attack, hold, release]");

    static Repetition ReadRepetition(JsonElement json)
    {
        var repeat = new Repetition();
        foreach (var field in json.EnumerateObject())
        {
            switch (field.Name)
            {
                // The cast drops the fraction, so 2.9 becomes 2; the lower bound of 1 keeps at
                // least one sounding.
                case "times": repeat.Times = (int)field.Number(1, 4000); break;
                // A written 0 is refused, so Every is 0 only when the field is left out, which
                // asks for even spreading or end to end.
                case "every": repeat.Every = field.Number(0.001, 30); break;
                case "random": repeat.Irregularity = field.Number(-48, 48); break;
                case "slow": repeat.Slowing = field.Number(0.3, 3); break;
                case "pitch": repeat.PitchSpread = field.Number(-48, 48); break;
                case "step": repeat.PitchStep = field.Number(-48, 48); break;
                case "db": repeat.DbSpread = field.Number(-48, 48); break;
                case "fade": repeat.DbStep = field.Number(-48, 48); break;
                default: throw field.UnknownIn("repeat");
            }
        }
        return repeat;
    }
}
