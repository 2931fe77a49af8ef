using static Osmer.Viewer.Models.OsmerSelectType;

namespace Osmer.Viewer.Models;

/// <summary>Hides and fades what is selected in the registry, or all else. One command holds at a time: another one first takes it back.</summary>
public static class RegistryCommands
{
    extension(ModelControll registry)
    {
        /// <summary>The command that holds for the selection, and that is taken back when it comes again.</summary>
        public OsmerSelectType? Holding
        {
            get
            {
                var selected = registry.selection_scene_model_name;
                if (selected.Exists(part => !part.isActive)) return Hide;
                if (registry.isHideOther) return HideOthers;
                if (selected.Exists(part => part.isTranslucent || part.IsMixed)) return Transparent;
                return registry.isFadeOther ? TransparentOthers : null;
            }
        }

        /// <param name="command">Hide, HideOthers, Transparent or TransparentOthers.</param>
        public void Toggle(OsmerSelectType command)
        {
            var earlier = registry.Holding;
            if (earlier is { } held) TakeBack(registry, held);
            if (earlier != command) Apply(registry, command);
        }

        /// <summary>To be called before what they were faded for is no longer selected.</summary>
        public void EndFadingOthers()
        {
            if (registry.isFadeOther) registry.FadeOthers();
        }

        /// <summary>Hides the selected parts beside whatever holds already.</summary>
        public void HideSelected()
        {
            registry.SetModelsSingleVisible(registry.selection_scene_model_name.FindAll(part => part.isActive), false);
            registry.IsSelectionLock = true;
        }
    }

    /// <summary>In a selection of several, some may have been added since.</summary>
    private static void TakeBack(ModelControll registry, OsmerSelectType command)
    {
        var selected = registry.selection_scene_model_name;
        if (command is HideOthers or TransparentOthers)
        {
            Apply(registry, command);
            return;
        }

        registry.IsSelectionLock = false;
        if (command == Hide) registry.SetModelsSingleVisible(selected.FindAll(part => !part.isActive), true);
        else selected.FindAll(part => part.isTranslucent || part.IsMixed).ForEach(part => part.BecomeHight());
    }

    private static void Apply(ModelControll registry, OsmerSelectType command)
    {
        switch (command)
        {
            case Hide:
                registry.OnChangeSelectedModelHiddenState();
                break;
            case HideOthers:
                registry.HideOthers();
                break;
            case Transparent:
                registry.Fade();
                break;
            case TransparentOthers:
                registry.FadeOthers();
                break;
        }
    }
}
