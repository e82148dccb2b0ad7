/*
 * Lays out one cell whose positions nearly all follow from `side`, so that it can be used at
 * several sizes. The lock, the plus sign and the stars start hidden.
 */
import { Dot } from './Dot';
import { Stars } from './Stars';
import { outlined, size, text } from './type';

/** A booster armour part with its stars and the marks of its two suits. `side` is the frame size. */
export function BoosterPartItem({ side = 102, named = false }: { side?: number; named?: boolean }) {
  // Leaves 4 pixels on either side of the frame: 110 for the default 102.
  const width = side + 8;
  // A third of the frame: 34 wide at y 78 by default, so the marks end 2 pixels below the frame.
  const mark = { width: side / 3, height: side / 3, y: (side * 2) / 3 + 10 };
  // Centres a square on the frame, which starts at y 8. The default icon is 84 wide and starts at
  // 8 + 9 = 17.
  const centred = (length: number) => ({ width: length, height: length, centerX: 0, y: 8 + (side - length) / 2 });
  return (
    <box width={width} height={side + (named ? 42 : 12)}>
      <image name="itemQuality" {...centred(side)} />
      <image name="itemIcon" {...centred(side - 18)} />
      <image name="add_img" skin="uiRes/headicon/icon_add.png" {...centred(56)} visible={false} />
      <image name="lock" skin="uiRes/headicon/ty_icon_lock.png" {...centred(48)} visible={false} />
      <image name="skill_1" {...mark} />
      <image name="skill_2" {...mark} x={width - mark.width} />
      <Stars x={(width - 81) / 2} y={0} visible={false} />
      <Dot name="itemRedDot" x={width - 26} y={0} />
      <label
        name="part_name"
        y={side + 14}
        width={width}
        align="center"
        overflow="shrink"
        fontSize={size.small}
        color={text.bright}
        {...outlined}
        visible={named}
      />
    </box>
  );
}
