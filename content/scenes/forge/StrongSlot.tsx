/*
 * Draws one equipment slot as a stack of layers, scaled from a single side length. Its parts have
 * names instead of vars because the slot is repeated, both as a list template and as single slots.
 */
import { outlined, size, text } from '#content/kit/type';

/**
 * Everything except side and hint is passed straight to the outer box.
 */
interface StrongSlotSettings {
  /**
   * Set for single slots; list templates leave it out.
   */
  var?: string;
  name?: string;
  x?: number;
  y?: number;
  /**
   * Edge length of the square, 104 if omitted.
   */
  side?: number;
  /** Placeholder icon, for a slot whose type is fixed. */
  hint?: string;
}

/** A slot that can be strengthened, with its level. Code fills it. */
export function StrongSlot({ side = 104, hint, ...settings }: StrongSlotSettings) {
  // The icon leaves a rim of the quality frame visible: 104 gives 85, and 152 gives 125.
  const inner = Math.round(side * 0.82);
  // Gives layers of different sizes one centre. The glow, 8 larger than the slot, thus sticks out
  // 4 on each side.
  const middle = { centerX: 0, centerY: 0 };
  return (
    <box width={side} height={side} mouseEnabled {...settings}>
      <image name="_quality" skin="uiRes/headicon/ty_quality_white.png" width={side} height={side} />
      <image name="hint" skin={hint} width={64} height={64} {...middle} />
      <image name="_icon" width={inner} height={inner} {...middle} />
      <image
        name="_outlight"
        skin="uiRes/headicon/light.png"
        width={side + 8}
        height={side + 8}
        {...middle}
        visible={false}
      />
      <label name="_num" right={10} bottom={7} fontSize={size.small} bold color={text.green} {...outlined} />
      <image name="_reddot" skin="uiRes/common1/dot.png" x={side - 26} y={-4} visible={false} />
    </box>
  );
}
