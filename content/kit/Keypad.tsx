import { PrimaryButton, SecondaryButton } from './buttons';
import { frame } from './frames';
import { middle, size, text } from './type';

interface KeypadSettings {
  /** Variable name of the box that carries the script. */
  name: string;
  maxNum?: number;
  /** Opens the keypad above the field, for when there is no space below. */
  opensUp?: boolean;
  width?: number;
  x?: number;
  y?: number;
}

const key = { width: 124, height: 64, gap: 8, margin: 20 };
const names = ['1', '2', '3', '4', '5', '6', '7', '8', '9', 'c', '0', 'ok'];
const panel = { width: 3 * (key.width + key.gap) + 2 * key.margin - key.gap, height: 4 * (key.height + key.gap) + 32 };

/** A number field that opens a keypad. */
export function Keypad({ name, maxNum, opensUp = false, width = 160, ...place }: KeypadSettings) {
  const nodes = { numLabel: `@${name}Num`, inputBox: `@${name}Panel`, btnsBox: `@${name}Keys`, maxNum };
  return (
    <box
      var={name}
      width={width}
      height={60}
      zOrder={1}
      {...place}
      scripts={[{ runtime: 'Bus/Common/NumInputComp', props: nodes }]}
    >
      <image {...frame('input')} width={width} height={60} />
      <label name={`${name}Num`} width={width} height={60} {...middle} fontSize={size.large} color={text.amber} bold />
      <box
        name={`${name}Panel`}
        // Centred below or above the field, but not beyond the left edge of what holds it.
        x={Math.max((width - panel.width) / 2, -(place.x ?? 0))}
        y={opensUp ? -6 - panel.height : 66}
        {...panel}
        visible={false}
      >
        <image {...frame('tip')} {...panel} mouseEnabled />
        <box name={`${name}Keys`} x={key.margin} y={key.margin} {...panel} mouseThrough>
          {names.map((label, i) => {
            const Key = label === 'ok' ? PrimaryButton : SecondaryButton;
            return (
              <Key
                name={label}
                label={label === 'ok' ? '确定' : label.toUpperCase()}
                x={(i % 3) * (key.width + key.gap)}
                y={Math.floor(i / 3) * (key.height + key.gap)}
                width={key.width}
                height={key.height}
              />
            );
          })}
        </box>
      </box>
    </box>
  );
}
