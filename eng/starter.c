// Osmer.exe, which a teacher double-clicks on Windows. It runs the program in the folder beside it. Started from within the archive it was unpacked alone, and says so.
#include <windows.h>
#include <stdlib.h>
#include <wchar.h>

enum { LONGEST_PATH = 32768 };

// .NET's own way in, as hostfxr.dll offers it.
typedef int (*Start)(int count, wchar_t **arguments, const wchar_t *starter, const wchar_t *runtime, const wchar_t *program);

int WINAPI wWinMain(HINSTANCE self, HINSTANCE before, PWSTR line, int show)
{
    static wchar_t starter[LONGEST_PATH], runtime[LONGEST_PATH], library[LONGEST_PATH], program[LONGEST_PATH];
    GetModuleFileNameW(NULL, starter, LONGEST_PATH);
    int folder = (int)(wcsrchr(starter, L'\\') - starter);
    swprintf(runtime, LONGEST_PATH, L"%.*ls\\program", folder, starter);
    swprintf(library, LONGEST_PATH, L"%ls\\hostfxr.dll", runtime);
    swprintf(program, LONGEST_PATH, L"%ls\\Osmer.Desktop.dll", runtime);

    HMODULE host = LoadLibraryExW(library, NULL, LOAD_WITH_ALTERED_SEARCH_PATH);
    Start start = host ? (Start)(void *)GetProcAddress(host, "hostfxr_main_startupinfo") : NULL;
    int code = start ? start(__argc, __wargv, starter, runtime, program) : -1;
    // What .NET says when files of it or of the program are missing is below zero; the program's own codes aren't. A script would wait for ever for somebody to read it.
    if (code < 0 && __argc == 1)
        MessageBoxW(NULL,
            L"程序文件不全。请右键点击压缩包，选择“全部解压缩”，再从解压出的文件夹里启动 Osmer.exe。\n\n"
            L"Some of the program's files are missing. Right-click the archive, choose “Extract All”, and start Osmer.exe in the folder that this makes.",
            L"Osmer", MB_ICONERROR);
    return code;
}
