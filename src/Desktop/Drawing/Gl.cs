using System.Runtime.InteropServices;

namespace Vostrel.Desktop;

/// <summary>The graphics library's functions, taken from the context that the window made.</summary>
internal static unsafe class Gl
{
    public static delegate* unmanaged<uint, void> ActiveTexture;
    public static delegate* unmanaged<uint, uint, void> AttachShader;
    public static delegate* unmanaged<uint, uint, void> BindBuffer;
    public static delegate* unmanaged<uint, uint, uint, void> BindBufferBase;
    public static delegate* unmanaged<uint, uint, uint, nint, nint, void> BindBufferRange;
    public static delegate* unmanaged<uint, uint, void> BindFramebuffer;
    public static delegate* unmanaged<uint, uint, void> BindRenderbuffer;
    public static delegate* unmanaged<uint, uint, void> BindTexture;
    public static delegate* unmanaged<uint, void> BindVertexArray;
    public static delegate* unmanaged<uint, uint, uint, uint, void> BlendFuncSeparate;
    public static delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> BlitFramebuffer;
    public static delegate* unmanaged<uint, nint, void*, uint, void> BufferData;
    public static delegate* unmanaged<uint, nint, nint, void*, void> BufferSubData;
    public static delegate* unmanaged<uint, uint> CheckFramebufferStatus;
    public static delegate* unmanaged<uint, void> Clear;
    public static delegate* unmanaged<float, float, float, float, void> ClearColor;
    public static delegate* unmanaged<double, void> ClearDepth;
    public static delegate* unmanaged<uint, void> CompileShader;
    public static delegate* unmanaged<uint> CreateProgram;
    public static delegate* unmanaged<uint, uint> CreateShader;
    public static delegate* unmanaged<int, uint*, void> DeleteBuffers;
    public static delegate* unmanaged<int, uint*, void> DeleteFramebuffers;
    public static delegate* unmanaged<uint, void> DeleteProgram;
    public static delegate* unmanaged<int, uint*, void> DeleteRenderbuffers;
    public static delegate* unmanaged<uint, void> DeleteShader;
    public static delegate* unmanaged<int, uint*, void> DeleteTextures;
    public static delegate* unmanaged<int, uint*, void> DeleteVertexArrays;
    public static delegate* unmanaged<uint, void> DepthFunc;
    public static delegate* unmanaged<byte, void> DepthMask;
    public static delegate* unmanaged<uint, void> Disable;
    public static delegate* unmanaged<uint, int, int, void> DrawArrays;
    public static delegate* unmanaged<uint, void> DrawBuffer;
    public static delegate* unmanaged<uint, int, uint, void*, void> DrawElements;
    public static delegate* unmanaged<uint, void> Enable;
    public static delegate* unmanaged<uint, void> EnableVertexAttribArray;
    public static delegate* unmanaged<void> Finish;
    public static delegate* unmanaged<uint, uint, uint, uint, void> FramebufferRenderbuffer;
    public static delegate* unmanaged<uint, uint, uint, uint, int, void> FramebufferTexture2D;
    public static delegate* unmanaged<uint, void> FrontFace;
    public static delegate* unmanaged<int, uint*, void> GenBuffers;
    public static delegate* unmanaged<int, uint*, void> GenFramebuffers;
    public static delegate* unmanaged<int, uint*, void> GenRenderbuffers;
    public static delegate* unmanaged<int, uint*, void> GenTextures;
    public static delegate* unmanaged<int, uint*, void> GenVertexArrays;
    public static delegate* unmanaged<uint, void> GenerateMipmap;
    public static delegate* unmanaged<uint, int*, void> GetIntegerv;
    public static delegate* unmanaged<uint, int, int*, byte*, void> GetProgramInfoLog;
    public static delegate* unmanaged<uint, uint, int*, void> GetProgramiv;
    public static delegate* unmanaged<uint, int, int*, byte*, void> GetShaderInfoLog;
    public static delegate* unmanaged<uint, uint, int*, void> GetShaderiv;
    public static delegate* unmanaged<uint, byte*> GetString;
    public static delegate* unmanaged<uint, uint, byte*> GetStringi;
    public static delegate* unmanaged<uint, byte*, uint> GetUniformBlockIndex;
    public static delegate* unmanaged<uint, byte*, int> GetUniformLocation;
    public static delegate* unmanaged<uint, void> LinkProgram;
    public static delegate* unmanaged<uint, int, void> PixelStorei;
    public static delegate* unmanaged<float, float, void> PolygonOffset;
    public static delegate* unmanaged<uint, void> ReadBuffer;
    public static delegate* unmanaged<int, int, int, int, uint, uint, void*, void> ReadPixels;
    public static delegate* unmanaged<uint, int, uint, int, int, void> RenderbufferStorageMultisample;
    public static delegate* unmanaged<int, int, int, int, void> Scissor;
    public static delegate* unmanaged<uint, int, byte**, int*, void> ShaderSource;
    public static delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> TexImage2D;
    public static delegate* unmanaged<uint, uint, float, void> TexParameterf;
    public static delegate* unmanaged<uint, uint, int, void> TexParameteri;
    public static delegate* unmanaged<int, int, void> Uniform1i;
    public static delegate* unmanaged<int, float, float, float, float, void> Uniform4f;
    public static delegate* unmanaged<int, int, float*, void> Uniform4fv;
    public static delegate* unmanaged<uint, uint, uint, void> UniformBlockBinding;
    public static delegate* unmanaged<int, int, byte, float*, void> UniformMatrix4fv;
    public static delegate* unmanaged<uint, void> UseProgram;
    public static delegate* unmanaged<uint, int, uint, byte, int, nint, void> VertexAttribPointer;
    public static delegate* unmanaged<int, int, int, int, void> Viewport;

    /// <summary>Null where depth cannot run from 0 to 1.</summary>
    public static delegate* unmanaged<uint, uint, void> ClipControl;

    /// <summary>The processor draws in place of a graphics card.</summary>
    public static bool IsSoftware { get; private set; }

    public static void Load()
    {
        ActiveTexture = (delegate* unmanaged<uint, void>)Find("glActiveTexture");
        AttachShader = (delegate* unmanaged<uint, uint, void>)Find("glAttachShader");
        BindBuffer = (delegate* unmanaged<uint, uint, void>)Find("glBindBuffer");
        BindBufferBase = (delegate* unmanaged<uint, uint, uint, void>)Find("glBindBufferBase");
        BindBufferRange = (delegate* unmanaged<uint, uint, uint, nint, nint, void>)Find("glBindBufferRange");
        BindFramebuffer = (delegate* unmanaged<uint, uint, void>)Find("glBindFramebuffer");
        BindRenderbuffer = (delegate* unmanaged<uint, uint, void>)Find("glBindRenderbuffer");
        BindTexture = (delegate* unmanaged<uint, uint, void>)Find("glBindTexture");
        BindVertexArray = (delegate* unmanaged<uint, void>)Find("glBindVertexArray");
        BlendFuncSeparate = (delegate* unmanaged<uint, uint, uint, uint, void>)Find("glBlendFuncSeparate");
        BlitFramebuffer = (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)Find("glBlitFramebuffer");
        BufferData = (delegate* unmanaged<uint, nint, void*, uint, void>)Find("glBufferData");
        BufferSubData = (delegate* unmanaged<uint, nint, nint, void*, void>)Find("glBufferSubData");
        CheckFramebufferStatus = (delegate* unmanaged<uint, uint>)Find("glCheckFramebufferStatus");
        Clear = (delegate* unmanaged<uint, void>)Find("glClear");
        ClearColor = (delegate* unmanaged<float, float, float, float, void>)Find("glClearColor");
        ClearDepth = (delegate* unmanaged<double, void>)Find("glClearDepth");
        CompileShader = (delegate* unmanaged<uint, void>)Find("glCompileShader");
        CreateProgram = (delegate* unmanaged<uint>)Find("glCreateProgram");
        CreateShader = (delegate* unmanaged<uint, uint>)Find("glCreateShader");
        DeleteBuffers = (delegate* unmanaged<int, uint*, void>)Find("glDeleteBuffers");
        DeleteFramebuffers = (delegate* unmanaged<int, uint*, void>)Find("glDeleteFramebuffers");
        DeleteProgram = (delegate* unmanaged<uint, void>)Find("glDeleteProgram");
        DeleteRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find("glDeleteRenderbuffers");
        DeleteShader = (delegate* unmanaged<uint, void>)Find("glDeleteShader");
        DeleteTextures = (delegate* unmanaged<int, uint*, void>)Find("glDeleteTextures");
        DeleteVertexArrays = (delegate* unmanaged<int, uint*, void>)Find("glDeleteVertexArrays");
        DepthFunc = (delegate* unmanaged<uint, void>)Find("glDepthFunc");
        DepthMask = (delegate* unmanaged<byte, void>)Find("glDepthMask");
        Disable = (delegate* unmanaged<uint, void>)Find("glDisable");
        DrawArrays = (delegate* unmanaged<uint, int, int, void>)Find("glDrawArrays");
        DrawBuffer = (delegate* unmanaged<uint, void>)Find("glDrawBuffer");
        DrawElements = (delegate* unmanaged<uint, int, uint, void*, void>)Find("glDrawElements");
        Enable = (delegate* unmanaged<uint, void>)Find("glEnable");
        EnableVertexAttribArray = (delegate* unmanaged<uint, void>)Find("glEnableVertexAttribArray");
        Finish = (delegate* unmanaged<void>)Find("glFinish");
        FramebufferRenderbuffer = (delegate* unmanaged<uint, uint, uint, uint, void>)Find("glFramebufferRenderbuffer");
        FramebufferTexture2D = (delegate* unmanaged<uint, uint, uint, uint, int, void>)Find("glFramebufferTexture2D");
        FrontFace = (delegate* unmanaged<uint, void>)Find("glFrontFace");
        GenBuffers = (delegate* unmanaged<int, uint*, void>)Find("glGenBuffers");
        GenFramebuffers = (delegate* unmanaged<int, uint*, void>)Find("glGenFramebuffers");
        GenRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find("glGenRenderbuffers");
        GenTextures = (delegate* unmanaged<int, uint*, void>)Find("glGenTextures");
        GenVertexArrays = (delegate* unmanaged<int, uint*, void>)Find("glGenVertexArrays");
        GenerateMipmap = (delegate* unmanaged<uint, void>)Find("glGenerateMipmap");
        GetIntegerv = (delegate* unmanaged<uint, int*, void>)Find("glGetIntegerv");
        GetProgramInfoLog = (delegate* unmanaged<uint, int, int*, byte*, void>)Find("glGetProgramInfoLog");
        GetProgramiv = (delegate* unmanaged<uint, uint, int*, void>)Find("glGetProgramiv");
        GetShaderInfoLog = (delegate* unmanaged<uint, int, int*, byte*, void>)Find("glGetShaderInfoLog");
        GetShaderiv = (delegate* unmanaged<uint, uint, int*, void>)Find("glGetShaderiv");
        GetString = (delegate* unmanaged<uint, byte*>)Find("glGetString");
        GetStringi = (delegate* unmanaged<uint, uint, byte*>)Find("glGetStringi");
        GetUniformBlockIndex = (delegate* unmanaged<uint, byte*, uint>)Find("glGetUniformBlockIndex");
        GetUniformLocation = (delegate* unmanaged<uint, byte*, int>)Find("glGetUniformLocation");
        LinkProgram = (delegate* unmanaged<uint, void>)Find("glLinkProgram");
        PixelStorei = (delegate* unmanaged<uint, int, void>)Find("glPixelStorei");
        PolygonOffset = (delegate* unmanaged<float, float, void>)Find("glPolygonOffset");
        ReadBuffer = (delegate* unmanaged<uint, void>)Find("glReadBuffer");
        ReadPixels = (delegate* unmanaged<int, int, int, int, uint, uint, void*, void>)Find("glReadPixels");
        RenderbufferStorageMultisample = (delegate* unmanaged<uint, int, uint, int, int, void>)Find("glRenderbufferStorageMultisample");
        Scissor = (delegate* unmanaged<int, int, int, int, void>)Find("glScissor");
        ShaderSource = (delegate* unmanaged<uint, int, byte**, int*, void>)Find("glShaderSource");
        TexImage2D = (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Find("glTexImage2D");
        TexParameterf = (delegate* unmanaged<uint, uint, float, void>)Find("glTexParameterf");
        TexParameteri = (delegate* unmanaged<uint, uint, int, void>)Find("glTexParameteri");
        Uniform1i = (delegate* unmanaged<int, int, void>)Find("glUniform1i");
        Uniform4f = (delegate* unmanaged<int, float, float, float, float, void>)Find("glUniform4f");
        Uniform4fv = (delegate* unmanaged<int, int, float*, void>)Find("glUniform4fv");
        UniformBlockBinding = (delegate* unmanaged<uint, uint, uint, void>)Find("glUniformBlockBinding");
        UniformMatrix4fv = (delegate* unmanaged<int, int, byte, float*, void>)Find("glUniformMatrix4fv");
        UseProgram = (delegate* unmanaged<uint, void>)Find("glUseProgram");
        VertexAttribPointer = (delegate* unmanaged<uint, int, uint, byte, int, nint, void>)Find("glVertexAttribPointer");
        Viewport = (delegate* unmanaged<int, int, int, int, void>)Find("glViewport");
        ClipControl = HasExtension("GL_ARB_clip_control") ? (delegate* unmanaged<uint, uint, void>)Find("glClipControl") : null;
        var renderer = Marshal.PtrToStringUTF8((nint)GetString(GlName.Renderer)) ?? "";
        IsSoftware = renderer.Contains("llvmpipe", StringComparison.OrdinalIgnoreCase) || renderer.Contains("softpipe", StringComparison.OrdinalIgnoreCase);
        if (IsSoftware)
            NativeMemory.Keep();
    }

    public static uint NewBuffer()
    {
        uint id;
        GenBuffers(1, &id);
        return id;
    }

    public static uint NewTexture()
    {
        uint id;
        GenTextures(1, &id);
        return id;
    }

    public static uint NewFramebuffer()
    {
        uint id;
        GenFramebuffers(1, &id);
        return id;
    }

    public static uint NewVertexArray()
    {
        uint id;
        GenVertexArrays(1, &id);
        return id;
    }

    public static bool HasExtension(string name)
    {
        int count;
        GetIntegerv(GlName.NumExtensions, &count);
        for (var i = 0; i < count; i++)
        {
            if (Marshal.PtrToStringUTF8((nint)GetStringi(GlName.Extensions, (uint)i)) == name)
                return true;
        }
        return false;
    }

    private static nint Find(string name)
    {
        if (_library == 0)
        {
            var file = OperatingSystem.IsWindows() ? "opengl32.dll"
                : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
                : "libGL.so.1";
            _library = NativeLibrary.Load(file);
            var finder = OperatingSystem.IsWindows() ? "wglGetProcAddress" : "glXGetProcAddressARB";
            if (!OperatingSystem.IsMacOS())
                _find = (delegate* unmanaged<byte*, nint>)NativeLibrary.GetExport(_library, finder);
        }

        if (NativeLibrary.TryGetExport(_library, name, out var found))
            return found;

        var bytes = Marshal.StringToCoTaskMemUTF8(name);
        found = _find == null ? 0 : _find((byte*)bytes);
        Marshal.FreeCoTaskMem(bytes);
        return found != 0 ? found : throw new NotSupportedException($"The graphics driver has no {name}; it must offer OpenGL 3.3.");
    }

    private static nint _library;
    private static delegate* unmanaged<byte*, nint> _find;
}
