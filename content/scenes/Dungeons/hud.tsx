import { frame } from '#content/kit/frames';
import { pivoted } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';

const digit = { width: 40, height: 52 };

/** Two digits that code sets. */
export const Digits = ({
  name,
  ...place
}: {
  name: string;
  x: number;
  y: number;
  scaleX?: number;
  scaleY?: number;
}) => (
  <box var={name} width={82} height={digit.height} {...place}>
    <image {...digit} />
    <image {...digit} />
  </box>
);

/** The free space to the right of the main screen's hero strip. */
export const besideHeroes = { top: 100, centerX: 245 } as const;

/** The remaining time in minutes and seconds. */
export const Clock = (place: { top?: number; bottom?: number; centerX?: number }) => (
  <box var="_countdown" width={260} height={64} centerX={0} {...place} visible={false}>
    <image {...frame('plate')} width={260} height={64} />
    <Digits name="_min" x={36} y={6} />
    <label text=":" x={120} y={4} width={20} height={50} {...middle} fontSize={40} bold color={text.amber} />
    <Digits name="_sec" x={138} y={6} />
  </box>
);

/** The countdown before a fight, in the middle of the screen. */
export const ReadyCount = () => (
  <box var="_ready" width={300} height={260} centerX={0} centerY={-60} visible={false}>
    <image {...frame('plate')} y={188} width={300} height={52} />
    <label text="准备战斗" y={188} width={300} height={52} {...middle} fontSize={size.large} bold color={text.bright} />
    <image var="_second" {...pivoted} x={150} y={96} width={112} height={147} />
  </box>
);
