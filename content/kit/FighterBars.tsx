import type { Children } from '#content/jsx/jsx-runtime';

interface FighterBarsSettings {
  /** Vertical position of the HP bar relative to the origin, which is at the head. */
  y: number;
  children?: Children;
}

const picture = (name: string) => `uiRes/unpack-imgs/${name}.png`;
/** Narrower than the gap between two fighters in a row. */
const width = 76;
const length = width - 4;

/** A fighter's slim HP and power bars, centred on the parent's origin. */
export function FighterBars({ y, children }: FighterBarsSettings) {
  return (
    <box var="fightStatBox" x={-width / 2} y={y} width={width} height={17}>
      {children}
      <box var="hpBox" runtime="Bus/Common/EProgressBarRuntime" width={width} height={12}>
        <image skin={picture('bar_ground')} width={width} height={12} />
        <sprite name="hpLen" width={length} height={1} />
        <image name="buf_bar" skin={picture('hp_loss')} x={2} y={2} width={length} height={8} />
        <image name="bar" skin={picture('hp_bar')} x={2} y={2} width={length} height={8} />
      </box>
      <box var="apBox" runtime="Bus/Common/EProgressBarRuntime" y={11} width={width} height={6}>
        <image skin={picture('power_ground')} width={width} height={6} />
        <sprite name="hpLen" width={length} height={1} />
        <image name="buf_bar" skin={picture('power_bar')} x={2} y={1} width={length} height={3} alpha={0.5} />
        <image name="bar" skin={picture('power_bar')} x={2} y={1} width={length} height={3} />
        <image name="fullEf" skin={picture('power_full')} x={-4} y={-6} width={width + 8} height={17} visible={false} />
      </box>
    </box>
  );
}
