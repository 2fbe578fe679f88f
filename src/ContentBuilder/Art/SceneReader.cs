/*
 * Turns the lines of scene files into ArtScene objects in a single pass. Read keeps the scene
 * opened last and gives it each following line, as SVG or, through ReadPut, as a placed sprite,
 * until the next header. Bad lines are reported to Problems and reading goes on.
 */
using System.Numerics;
using Game;

namespace ContentBuilder;

/// <summary>
/// Reads painted backgrounds: "scene NAME [width height]", and then SVG and lines "put SPRITE x y size [flip or 0] [alpha] [shadow]".
/// </summary>
public sealed class SceneReader(Problems problems, Action<ArtScene> addScene)
{
    public void Read(IEnumerable<(Place Where, string Text)> lines, AssetBundleName label)
    {
        ArtScene? open = null;
        foreach (var (where, text) in lines)
        {
            if (text.StartsWith("scene "))
            {
                var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                if (words.Length is not (2 or 4) || !Numbers.TryReadAll(words[2..], out var size))
                {
                    problems.Add(where, "A scene begins with: scene NAME, or scene NAME width height.");
                    // A scene with a bad header is still opened, at the usual size, so that the
                    // lines below it are not reported as well.
                    size = [];
                }
                var name = words.ElementAtOrDefault(1) ?? "";
                open = new ArtScene(where, label, name, size.Length == 2 ? new Vector2(size[0], size[1]) : ArtScene.UsualSize);
                // Handed over while still empty; the lines that follow fill this same object.
                addScene(open);
            }
            else if (open is null)
            {
                problems.Add(where, "This stands before the first scene. Begin with: scene NAME.");
            }
            else if (text.StartsWith("put "))
            {
                ReadPut(where, text, open);
            }
            else
            {
                open.AddSvg(text);
            }
        }
    }

    private void ReadPut(Place where, string text, ArtScene scene)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToList();
        // Taken out first, so that the count and the positions below hold with or without it: "put
        // tree 10 20 64 0 0.5 shadow" leaves seven words, unflipped, with alpha 0.5.
        var hasShadow = words.Remove("shadow");
        var alpha = 1f;
        if (words.Count is < 5 or > 7
            || !Numbers.TryReadAll(words[2..5], out var numbers)
            || (words.Count == 7 && !Numbers.TryRead(words[6], out alpha)))
        {
            problems.Add(where, "A picture in a scene is written: put SPRITE x y size [flip or 0] [alpha] [shadow].");
            return;
        }
        var isFlipped = words.Count > 5 && words[5] == "flip";
        scene.Add(new ArtScene.Put(where, words[1], new Vector2(numbers[0], numbers[1]), numbers[2], isFlipped, alpha, hasShadow));
    }
}
