import { frame } from './frames';
import { Window } from './Window';

/** A window of the boot program, whose scenes name no script: its code listens to `UImask` and `btn_close`. */
export function BootWindow(settings: Parameters<typeof Window>[0]) {
  return (
    <>
      <image var="UImask" {...frame('mask')} width={750} height={1334} alpha={0.72} mouseEnabled />
      <box name="main_box" width={750} height={1334} mouseThrough>
        <Window closeVar="btn_close" {...settings} />
      </box>
    </>
  );
}
