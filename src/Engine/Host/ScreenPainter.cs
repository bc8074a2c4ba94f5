/*
 * Turns a picture's stamps, in order, into coloured triangles that gather in shared arrays until
 * Flush hands them to the device. Paint settles the batch's texture and blending; Add then builds
 * one polygon, or a grid when uneven light needs more vertices. Texture and blending hold for the
 * whole waiting batch, so it is flushed before either changes. Positions stay in view units until
 * a vertex is written, where the scale turns them into pixels.
 */
using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace Wuvi.Engine.Host;

/// <summary>Paints a picture with the graphics card, in one draw call for each run of sprites from one texture.</summary>
sealed class ScreenPainter(GraphicsDevice device) : IDisposable
{
    /// <summary>What is lit unevenly is drawn in pieces of at most this size in the view.</summary>
    const float LitPiece = 128;

    readonly SpriteEffect effect = new(device);
    readonly VertexPositionColorTexture[] vertices = new VertexPositionColorTexture[16384];
    /// <summary>
    /// Six for each vertex is enough: a polygon of n corners takes 3 * (n - 2), a grid of c by r
    /// pieces 6 * c * r for (c + 1) * (r + 1) vertices. So only the vertices are checked for room.
    /// </summary>
    readonly short[] indices = new short[6 * 16384];
    int vertexCount, indexCount;
    Texture2D? texture;
    bool isOpaque;

    public int DrawCalls { get; private set; }

    public void Paint(Picture picture, Atlas atlas, float scale)
    {
        DrawCalls = 0;
        // With no depth test, later stamps cover earlier ones, so their order must be kept.
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = RasterizerState.CullNone;
        foreach (ref readonly var stamp in picture.Stamps)
        {
            var region = atlas[stamp.Sprite];
            // Without blending and smoothing, a backdrop costs half as much where there is no graphics card.
            bool plain = stamp.Sprite.IsOpaque && stamp.Tint.A == 1 && atlas.Scale == scale && Math.Abs(stamp.Place.M11 - 1) < 0.0001f;
            // Flush draws with the old texture and mode, so it comes before they are replaced. The
            // room kept here is for one polygon; a grid checks again for itself.
            if (region.Texture != texture || plain != isOpaque || vertexCount + Picture.MostCorners > vertices.Length) Flush();
            (texture, isOpaque) = (region.Texture, plain);
            Add(picture, stamp, region, scale);
        }
        Flush();
    }

    public void Dispose() => effect.Dispose();

    void Add(Picture picture, in Stamp stamp, Region region, float scale)
    {
        var area = region.Area;
        // Measured in the view: a lit, uncut side of 300 gives 300 / 128 = 2.34, so 3 pieces.
        int columns = PiecesAlong(stamp, Vector2.UnitX * area.Width), rows = PiecesAlong(stamp, Vector2.UnitY * area.Height);
        if (columns * rows > 1)
        {
            AddInPieces(picture, stamp, region, scale, columns, rows);
            return;
        }
        Span<Vector2> corners = stackalloc Vector2[Picture.MostCorners];
        ReadOnlySpan<Vector2> own =
            [new(area.Left, area.Top), new(area.Right, area.Top), new(area.Right, area.Bottom), new(area.Left, area.Bottom)];
        for (int i = 0; i < 4; i++) corners[i] = Vector2.Transform(own[i], stamp.Place);
        int count = stamp.CutCount == 0 ? 4 : picture.Clip(stamp, corners, 4);
        // Either the cuts left nothing, or the place squashes the sprite to no area and has no
        // inverse.
        if (count < 3 || !Matrix3x2.Invert(stamp.Place, out var viewToOwn)) return;

        var toTexture = new ToTexture(region);
        var colour = ColourOf(stamp.Tint, Vector3.One);
        for (int i = 0; i < count; i++)
        {
            // Cutting can make corners that the sprite never had; the inverse finds where they lie
            // in it.
            var inOwn = stamp.CutCount == 0 ? own[i] : Vector2.Transform(corners[i], viewToOwn);
            if (stamp.IsLit) colour = ColourOf(stamp.Tint, picture.Light.At(corners[i]));
            vertices[vertexCount + i] = new(new Vector3(corners[i] * scale, 0), colour, toTexture.Of(inOwn));
        }
        // A fan around the first corner, which suits convex shapes: four corners give 0 1 2 and 0
        // 2 3.
        for (int i = 2; i < count; i++) AddTriangle(vertexCount, vertexCount + i - 1, vertexCount + i);
        vertexCount += count;
    }

    /// <summary>What is cut, such as a liquid, is small, and stays in one piece.</summary>
    static int PiecesAlong(in Stamp stamp, Vector2 side) => !stamp.IsLit || stamp.CutCount > 0
        ? 1
        : (int)Math.Clamp(MathF.Ceiling(Vector2.TransformNormal(side, stamp.Place).Length() / LitPiece), 1, 64);

    void AddInPieces(Picture picture, in Stamp stamp, Region region, float scale, int columns, int rows)
    {
        // Up to 65 * 65 = 4225 vertices. What still waits shares this stamp's texture and mode, so
        // it can be drawn with the fields as Paint has just set them.
        if (vertexCount + (columns + 1) * (rows + 1) > vertices.Length) Flush();
        var (area, toTexture) = (region.Area, new ToTexture(region));
        for (int row = 0; row <= rows; row++)
            for (int column = 0; column <= columns; column++)
            {
                var inOwn = new Vector2(area.Left + area.Width * column / columns, area.Top + area.Height * row / rows);
                var inView = Vector2.Transform(inOwn, stamp.Place);
                var colour = ColourOf(stamp.Tint, picture.Light.At(inView));
                vertices[vertexCount] = new(new Vector3(inView * scale, 0), colour, toTexture.Of(inOwn));
                if (row > 0 && column > 0)
                {
                    // With 3 columns a row has 4 vertices: vertex 5 has 1 above it, and closes the
                    // piece 0 1 5 4.
                    int above = vertexCount - columns - 1;
                    AddTriangle(above - 1, above, vertexCount);
                    AddTriangle(above - 1, vertexCount, vertexCount - 1);
                }
                vertexCount++;
            }
    }

    void AddTriangle(int a, int b, int c)
    {
        indices[indexCount++] = (short)a;
        indices[indexCount++] = (short)b;
        indices[indexCount++] = (short)c;
    }

    /// <summary>
    /// Colours are multiplied by alpha, as AlphaBlend expects. Light dims the colour but leaves the
    /// alpha alone.
    /// </summary>
    static Color ColourOf(Tint tint, Vector3 light) =>
        new(tint.R * tint.A * light.X, tint.G * tint.A * light.Y, tint.B * tint.A * light.Z, tint.A);

    /// <summary>From a sprite's own units to its place in the texture.</summary>
    readonly struct ToTexture(Region region)
    {
        readonly Vector2 corner = new(region.Area.Left, region.Area.Top), first = new(region.Pixels.X, region.Pixels.Y);
        readonly Vector2 toPixels = new(region.Pixels.Width / region.Area.Width, region.Pixels.Height / region.Area.Height);
        readonly Vector2 size = new(region.Texture.Width, region.Texture.Height);

        public Vector2 Of(Vector2 own) => ((own - corner) * toPixels + first) / size;
    }

    void Flush()
    {
        if (indexCount == 0) return;
        device.BlendState = isOpaque ? BlendState.Opaque : BlendState.AlphaBlend;
        device.SamplerStates[0] = isOpaque ? SamplerState.PointClamp : SamplerState.LinearClamp;
        effect.CurrentTechnique.Passes[0].Apply();
        // Set after the pass, because applying an effect can overwrite the texture slot.
        device.Textures[0] = texture;
        device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, vertices, 0, vertexCount, indices, 0, indexCount / 3);
        vertexCount = indexCount = 0;
        DrawCalls++;
    }
}
