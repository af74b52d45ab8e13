/** Players for films and sounds. */
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

/**
 * Stacks the film, its two buttons and the sound from the top, with the numbers as spacing between
 * them. Both buttons act on the film; the sound view is left to its own controls.
 */
export const media: SampleScreen = (container) => {
  const { OstrelUi, OstrelUiAudioView, OstrelUiVideoView } = kit();
  const film = new OstrelUiVideoView("/device/Videos/pump.webm");
  // Widths match at 320, so film and sound line up in the stack.
  film.Configure({ id: "film", width: 320, height: 180 });
  const sound = new OstrelUiAudioView("/device/Sounds/alarm.wav");
  sound.Configure({ id: "sound", width: 320, height: 54 });
  const button = (title: string, onPressed: () => void) => {
    const view = new OstrelUi.BasicTextButton();
    view.SetLabel(title);
    view.SetAutoSize();
    view.OnPressed(onPressed);
    return view;
  };
  const play = button("Play", () => film.PlayVideo());
  const hide = button("Hide controls", () => film.HideVideoControls());
  container.FillV([film, 16, play, 8, hide, 16, sound], 16, 16, null, null);
};
