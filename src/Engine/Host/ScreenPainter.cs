using Microsoft.Xna.Framework.Graphics;
using Color = Microsoft.Xna.Framework.Color;

namespace Wuvi.Engine.Host;

/// <summary>Paints a picture with the graphics card, in one draw call for each run of sprites from one texture.</summary>
sealed class ScreenPainter(GraphicsDevice device) : IDisposable
{
    readonly SpriteEffect effect = new(device);
    readonly VertexPositionColorTexture[] vertices = new VertexPositionColorTexture[16384];
    readonly short[] indices = new short[3 * 16384];
    int vertexCount, indexCount;
    Texture2D? texture;
    bool isOpaque;

    public int DrawCalls { get; private set; }

    public void Paint(Picture picture, Atlas atlas, float scale)
    {
        DrawCalls = 0;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = RasterizerState.CullNone;
        foreach (ref readonly var stamp in picture.Stamps)
        {
            var region = atlas[stamp.Sprite];
            // Without blending and smoothing, a backdrop costs half as much where there is no graphics card.
            bool plain = stamp.Sprite.IsOpaque && stamp.Tint.A == 1 && atlas.Scale == scale && Math.Abs(stamp.Place.M11 - 1) < 0.0001f;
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
        Span<Vector2> corners = stackalloc Vector2[Picture.MostCorners];
        ReadOnlySpan<Vector2> own =
            [new(area.Left, area.Top), new(area.Right, area.Top), new(area.Right, area.Bottom), new(area.Left, area.Bottom)];
        for (int i = 0; i < 4; i++) corners[i] = Vector2.Transform(own[i], stamp.Place);
        int count = stamp.CutCount == 0 ? 4 : picture.Clip(stamp, corners, 4);
        if (count < 3 || !Matrix3x2.Invert(stamp.Place, out var viewToOwn)) return;

        var ownToPixels = new Vector2(region.Pixels.Width / area.Width, region.Pixels.Height / area.Height);
        var textureSize = new Vector2(region.Texture.Width, region.Texture.Height);
        var tint = stamp.Tint;
        var colour = new Color(tint.R * tint.A, tint.G * tint.A, tint.B * tint.A, tint.A);
        for (int i = 0; i < count; i++)
        {
            var inOwn = stamp.CutCount == 0 ? own[i] : Vector2.Transform(corners[i], viewToOwn);
            var inTexture = ((inOwn - own[0]) * ownToPixels + new Vector2(region.Pixels.X, region.Pixels.Y)) / textureSize;
            vertices[vertexCount + i] = new(new Vector3(corners[i] * scale, 0), colour, inTexture);
        }
        for (int i = 2; i < count; i++)
        {
            indices[indexCount++] = (short)vertexCount;
            indices[indexCount++] = (short)(vertexCount + i - 1);
            indices[indexCount++] = (short)(vertexCount + i);
        }
        vertexCount += count;
    }

    void Flush()
    {
        if (indexCount == 0) return;
        device.BlendState = isOpaque ? BlendState.Opaque : BlendState.AlphaBlend;
        device.SamplerStates[0] = isOpaque ? SamplerState.PointClamp : SamplerState.LinearClamp;
        effect.CurrentTechnique.Passes[0].Apply();
        device.Textures[0] = texture;
        device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, vertices, 0, vertexCount, indices, 0, indexCount / 3);
        vertexCount = indexCount = 0;
        DrawCalls++;
    }
}
