import type { Children } from '#content/jsx/jsx-runtime';

interface FighterBarsSettings {
  /** Where the ground of the hit points lies over the middle: the head. */
  y: number;
  children?: Children;
}

const picture = (name: string) => `uiRes/unpack-imgs/${name}.png`;
const length = 94;

/** Slim bars for the hit points and the power of a fighter, centred on the parent's origin. */
export function FighterBars({ y, children }: FighterBarsSettings) {
  return (
    <box var="fightStatBox" x={-50} y={y} width={100} height={21}>
      {children}
      <box var="hpBox" runtime="Bus/Common/EProgressBarRuntime" width={100} height={13}>
        <image skin={picture('bar_ground')} width={100} height={13} />
        <sprite name="hpLen" width={length} height={1} />
        <image name="buf_bar" skin={picture('hp_loss')} x={3} y={3} width={length} height={7} />
        <image name="bar" skin={picture('hp_bar')} x={3} y={3} width={length} height={7} />
      </box>
      <box var="apBox" runtime="Bus/Common/EProgressBarRuntime" y={11} width={100} height={10}>
        <image skin={picture('power_ground')} width={100} height={10} />
        <sprite name="hpLen" width={length} height={1} />
        <image name="buf_bar" skin={picture('power_bar')} x={3} y={3} width={length} height={4} alpha={0.5} />
        <image name="bar" skin={picture('power_bar')} x={3} y={3} width={length} height={4} />
        <image name="fullEf" skin={picture('power_full')} x={-5} y={-6} width={110} height={22} visible={false} />
      </box>
    </box>
  );
}
