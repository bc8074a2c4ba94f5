/*
 * Builds a Tune in two steps. Read first collects the settings, the order and the tracks, whose
 * parts ReadTrack keeps as plain text; then ReadPart turns each part named in the order into notes
 * with Notation.Read. The notes wait for the second step because they depend on the beats per bar,
 * which may be written after the tracks. ReadPart also compares the lengths of the tracks.
 */
using System.Text.Json;

namespace Wuvi.Engine.Sound.Synthesis.Recipes;

/// <summary>Reads a tune and makes sure that its tracks fit together.</summary>
static class TuneReader
{
    /// <summary>Any field of a track with so short a name is a part; the others are its settings.</summary>
    const int LongestPartName = 2;

    public static Tune Read(JsonElement json)
    {
        var tune = new Tune();
        // Without an "order", the tune is part A played once.
        string[] order = ["A"];
        TuneTrack[] tracks = [];
        foreach (var field in json.EnumerateObject())
        {
            switch (field.Name)
            {
                case "bpm": tune.Bpm = field.Number(30, 400); break;
                case "beats": tune.BeatsPerBar = field.Number(1, 16); break;
                case "swing": tune.Swing = field.Number(0, 1); break;
                case "human": tune.Human = field.Number(0, 3); break;
                case "order": order = Notation.Words(field.Text()); break;
                case "tracks": tracks = [.. field.Items().Select(ReadTrack)]; break;
                default: throw field.UnknownIn("tune");
            }
        }
        if (tracks.Length == 0 || order.Length == 0)
            throw new RecipeException("a tune needs tracks and at least one part in its order");

        // Distinct lets a part that comes back be read once: "A B A" reads two parts and lists
        // three. Parts that the order leaves out are not read, so mistakes in their notes go
        // unreported.
        var parts = order.Distinct().ToDictionary(name => name, name => ReadPart(name, tracks, tune.BeatsPerBar));
        tune.Order = [.. order.Select(name => parts[name])];
        return tune;
    }

    static TuneTrack ReadTrack(JsonElement json)
    {
        var track = new TuneTrack();
        foreach (var field in json.EnumerateObject())
        {
            switch (field.Name)
            {
                case "name": track.Name = field.Text(); break;
                case "sound": track.Sound = LayerReader.ReadAll(field); break;
                case "db": track.Db = field.Number(-60, 20); break;
                case "step": track.Step = field.Number(0.05, 16); break;
                case "gate": track.Gate = field.Number(0.1, 3); break;
                // Must stand after the named fields: "db" is short enough to be a part but is
                // caught above as a setting, so no part can have that name. Any other name of up
                // to two letters is taken as a part.
                case { Length: <= LongestPartName }:
                    // The space keeps the last word of one line apart from the first word of the
                    // next.
                    track.WrittenParts[field.Name] = string.Join(' ', field.Items().Select(line => field.Text(line)));
                    break;
                default: throw field.UnknownIn("track");
            }
        }
        return track.Sound.Length > 0 ? track : throw new RecipeException($"track {track.Name} has no \"sound\"");
    }

    /// <summary>The part of that name from all tracks that have it. They must be equally long.</summary>
    static TunePart ReadPart(string name, TuneTrack[] tracks, double beatsPerBar)
    {
        var played = new List<(TuneTrack, TuneNote)>();
        double partBeats = 0;
        foreach (var track in tracks.Where(track => track.WrittenParts.ContainsKey(name)))
        {
            string where = $"track {track.Name}, part {name}";
            // The track's step is the length of a note that names none.
            var (notes, beats) = Notation.Read(track.WrittenParts[name], track.Step, beatsPerBar, where);
            // The first track has nothing to be compared with. Twelve notes of 0.333 last 3.996
            // beats and still fit a track of 4, as 0.004 is within the tolerance.
            if (partBeats > 0 && Math.Abs(beats - partBeats) > Notation.BeatTolerance)
                throw new RecipeException($"{where}: has {beats} beats, the track before {partBeats}");
            partBeats = beats;
            // Notes are grouped by track, not sorted by time, and each keeps its track beside it.
            played.AddRange(notes.Select(note => (track, note)));
        }
        // Zero beats means that no track has the part or that it holds neither notes nor rests;
        // the order can't use either.
        return partBeats > 0 ? new(name, partBeats, played) : throw new RecipeException($"no track has part {name}");
    }
}
