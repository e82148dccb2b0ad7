import { Mask } from './Mask';
import { screen } from './place';
import { Window } from './Window';

/** A window for the boot program. Its scenes have no scripts, so its code listens to `UImask` and `btn_close`. */
export function BootWindow(settings: Parameters<typeof Window>[0]) {
  return (
    <>
      <Mask var="UImask" />
      <box name="main_box" {...screen} mouseThrough>
        <Window closeVar="btn_close" {...settings} />
      </box>
    </>
  );
}
