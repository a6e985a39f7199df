using SDL;
using SkiaSharp;
using Zephra.Engine;
using static SDL.SDL3;
using static SDL.SDL_GLAttr;

namespace Zephra.Desktop;

/// <summary>The surface that Skia draws on: the window's OpenGL context or, on a computer without one, the window's pixels.</summary>
abstract unsafe class Surface : IDisposable
{
    public SDL_Window* Window { get; private init; }

    SKSurface? target;
    int width, height;
    SKRect safeArea;

    public static Surface? Open(string title, int width, int height, SDL_WindowFlags flags)
    {
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
        var window = SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window != null)
        {
            if (OpenGpu(window) is { } onGpu) return onGpu;
            SDL_DestroyWindow(window);
        }
        Log.Info($"No OpenGL, drawing without it: {SDL_GetError()}");
        window = SDL_CreateWindow(title, width, height, flags);
        if (window == null) return null;
        return new OnPixels { Window = window };
    }

    static Surface? OpenGpu(SDL_Window* window)
    {
        var context = SDL_GL_CreateContext(window);
        if (context == null) return null;
        // Skia looks for egl* functions, for which some drivers return stubs that crash.
        using var gl = GRGlInterface.Create(name => name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name));
        if (gl == null || GRContext.CreateGl(gl) is not { } gpu)
        {
            SDL_GL_DestroyContext(context);
            return null;
        }
        SDL_GL_SetSwapInterval(1);
        Renderer.Keep = picture =>
        {
            if (picture.ToTextureImage(gpu, false, false) is not { } texture) return picture;
            picture.Dispose();
            return texture;
        };
        return new OnGpu(gpu, context) { Window = window };
    }

    /// <summary>Fits the surface to the window's size, and the game's screen to the safe area, which leaves out a notch.</summary>
    public void Fit()
    {
        int w, h;
        SDL_GetWindowSizeInPixels(Window, &w, &h);
        SDL_Rect safe;
        SDL_GetWindowSafeArea(Window, &safe);
        float density = SDL_GetWindowPixelDensity(Window);
        if (SDL_GetWindowDisplayScale(Window) is > 0 and var enlarged) View.PixelsPerInch = View.UsualPixelsPerInch * enlarged;
        var area = SKRect.Create(safe.x * density, safe.y * density, safe.w * density, safe.h * density);
        if (target != null && (w, h, area) == (width, height, safeArea) && IsValid) return;
        width = w;
        height = h;
        safeArea = area;
        View.Resize(w, h, area);
        target?.Dispose();
        target = Create(w, h);
    }

    public void Draw()
    {
        Fit();
        if (target == null) return;
        Renderer.Draw(target.Canvas);
        Memory.Collect();
        Show();
    }

    /// <summary>Whether the window still shows this surface.</summary>
    protected virtual bool IsValid => true;

    protected abstract SKSurface? Create(int width, int height);
    protected abstract void Show();

    public virtual void Dispose() => target?.Dispose();

    sealed class OnGpu(GRContext gpu, SDL_GLContextState* context) : Surface
    {
        const uint Rgba8 = 0x8058;

        /// <summary>
        /// The number of layers for which the graphics card keeps memory. Each is as large as the window. Anything that fades or shrinks is
        /// drawn into a layer first.
        /// </summary>
        const int MaxLayers = 6;
        const int BytesOfPixel = 4;

        /// <summary>
        /// Scales the shapes of letters instead of drawing them anew for each size: otherwise every letter of an opening popup would be
        /// drawn anew in each frame.
        /// </summary>
        static readonly SKSurfaceProperties growingLetters = new(SKSurfacePropsFlags.UseDeviceIndependentFonts, SKPixelGeometry.Unknown);

        readonly FirstStrokes strokes = new(gpu, growingLetters);
        GRBackendRenderTarget? frame;

        protected override SKSurface? Create(int width, int height)
        {
            frame?.Dispose();
            gpu.SetResourceCacheLimit((long)width * height * BytesOfPixel * MaxLayers);
            frame = new(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
            return SKSurface.Create(gpu, frame, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, growingLetters);
        }

        protected override void Show()
        {
            if (!Loop.IsOverBudget) strokes.Next();
            gpu.Flush();
            SDL_GL_SwapWindow(Window);
        }

        public override void Dispose()
        {
            base.Dispose();
            strokes.Dispose();
            frame?.Dispose();
            gpu.Dispose();
            SDL_GL_DestroyContext(context);
        }
    }

    sealed class OnPixels : Surface
    {
        nint pixels;

        /// <summary>
        /// Whether the window still has the pixels that Skia draws on. Each change of its size replaces them, even if it has the old size
        /// again by now.
        /// </summary>
        protected override bool IsValid
        {
            get
            {
                var current = SDL_GetWindowSurface(Window);
                return current != null && current->pixels == pixels;
            }
        }

        protected override SKSurface? Create(int width, int height)
        {
            var current = SDL_GetWindowSurface(Window);
            if (current == null) return null;
            pixels = current->pixels;
            return SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque), pixels, current->pitch);
        }

        protected override void Show() => SDL_UpdateWindowSurface(Window);
    }
}
