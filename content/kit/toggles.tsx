/*
 * Builds two kinds of toggle from a caption and pictures for the two states. A script on the box
 * called `name` receives the starting state and finds the pictures among the nodes below it.
 */
import { size, text } from './type';

interface ToggleSettings {
  /** Variable name of the box that carries the script. */
  name: string;
  label: string;
  width?: number;
  /**
   * The starting state, passed to the script as `isOn` or `isCheck`; the pictures drawn here are
   * the same either way.
   */
  on?: boolean;
  x?: number;
  y?: number;
}

const caption = { height: 48, valign: 'middle', fontSize: size.normal, color: text.normal } as const;

/** A caption with a switch at its right end. */
export function Switch({ name, label, width = 320, on = false, ...place }: ToggleSettings) {
  // The script sits on the inner box of 96 points, so `name` does not cover the caption.
  return (
    <box {...place} width={width} height={48}>
      <label text={label} {...caption} />
      <box
        var={name}
        x={width - 96}
        width={96}
        height={48}
        scripts={[{ runtime: 'Bus/Common/SwitchBtnComp', props: { isOn: on } }]}
      >
        <image name="off" skin="uiRes/common1/switch.png" />
        <image name="on" skin="uiRes/common1/switch_on.png" />
      </box>
    </box>
  );
}

/** A checkbox followed by its caption. */
export function CheckMark({ name, label, width = 180, on = false, ...place }: ToggleSettings) {
  // Here the script's box includes the caption. The mark's name derives from `name`, as
  // `checkState` refers to it by node name.
  return (
    <box
      var={name}
      {...place}
      width={width}
      height={48}
      scripts={[{ runtime: 'Bus/Common/CheckBoxComp', props: { checkState: `@${name}Mark`, isCheck: on } }]}
    >
      <image skin="uiRes/common1/check.png" />
      <image name={`${name}Mark`} skin="uiRes/common1/check_on.png" />
      <label text={label} x={58} {...caption} />
    </box>
  );
}
