import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { middle, size, text } from '#content/kit/type';

export const art = (name: string): string => `uiRes/skarnvel/${name}.png`;

export const words = { fontSize: size.normal, color: text.normal } as const;
export const strong = { fontSize: size.normal, bold: true, color: text.bright } as const;

interface AmountSettings {
  name: string;
  icon: string;
  x?: number;
  right?: number;
  y: number;
}

/** An icon with the amount that the player owns. */
export const Amount = ({ name, icon, ...place }: AmountSettings) => (
  <box width={170} height={48} {...place}>
    <image {...frame('amount')} y={4} width={170} height={40} />
    <image skin={icon} width={48} height={48} />
    <label var={name} x={48} y={4} width={110} height={40} {...middle} {...strong} />
  </box>
);

/** One row of up to five items, centred by the code that fills it. */
export const itemRow = { height: 110, centerX: 0, spaceX: 12, repeatY: 1, itemRender: <ItemCell /> };

/** Rows of five items that scroll. */
export const itemRows = { width: 598, centerX: 0, repeatX: 5, spaceX: 12, spaceY: 12, vScrollBarSkin: '' };
