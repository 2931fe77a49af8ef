/*
 * Connects the text fields of a panel to the live speeds of the touch controller and the component
 * configuration. On awake each field is filled once from its current value, and a finished edit
 * goes back through the setter given to Wire, so a later change made elsewhere doesn't show in the
 * field.
 */
using System.Globalization;
using Osmer.Ui;
using Osmer.Viewer.Models;
using Osmer.Viewer.Ui;

namespace Osmer.Module;

/// <summary>Lets developers read and change the speeds of touch and mouse while the viewer runs.</summary>
public sealed class TouchControlParamChange : BasePanel
{
    private static TouchController Touch => TouchController.instance;

    protected override void BaseAwake()
    {
        base.BaseAwake();
        Wire("Param1", Touch.rotateMouseSpeedX, speed => Touch.rotateMouseSpeedX = speed);
        Wire("Param2", Touch.rotateMouseSpeedY, speed => Touch.rotateMouseSpeedY = speed);
        Wire("Param3", Touch.rotateTouchSpeedX, speed => Touch.rotateTouchSpeedX = speed);
        Wire("Param4", Touch.rotateTouchSpeedY, speed => Touch.rotateTouchSpeedY = speed);
        Entity.FindDeep("Done")!.Get<PanelButton>()!.OnClick.Add(OnClose);
        Wire("Param7", ComponentConfig.TouchZoomSpeed, speed => ComponentConfig.TouchZoomSpeed = speed);
    }

    /// <summary>A text that is no number changes nothing.</summary>
    private void Wire(string name, float now, Action<float> set)
    {
        var input = Entity.FindDeep(name)!.Get<PanelInput>()!;
        input.Text = now.ToString(CultureInfo.InvariantCulture);
        input.EditEnded += text =>
        {
            // TryParse also accepts "NaN" and "Infinity", which IsFinite keeps out; zero and
            // negative numbers pass.
            if (float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var speed) && float.IsFinite(speed)) set(speed);
        };
    }
}
