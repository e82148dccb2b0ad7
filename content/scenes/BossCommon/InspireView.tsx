/*
 * Lays out the inspire dialog, in which the player picks one of two ways to pay and then confirms.
 * The window holds the notes and the buttons, while the payment options lie in a separate box
 * drawn over it. `Kind` builds both options from the same markup and derives their handles from
 * `name`.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * `name` is more than a label: `coin` yields the handles `coinBox`, `coinL`, `coinPriceL` and
 * `btn_coin`. Changing a value, even its spelling, renames them all and breaks code that uses
 * them.
 */
interface KindSettings {
  name: 'diamon' | 'coin';
  icon: string;
  /**
   * Measured inside `inspireType`. Rows are 76 high, so 0 and 90 leave a gap of 14.
   */
  y: number;
}

/**
 * As high as the row, so that `valign` centres both texts on it.
 */
const line = { height: 76, valign: 'middle', fontSize: size.normal } as const;

/** A payment option with its check mark. */
const Kind = ({ name, icon, y }: KindSettings) => (
  <box name={name} var={`${name}Box`} y={y} width={612} height={76}>
    <image {...frame('row')} width={612} height={76} />
    <image skin={icon} x={24} y={18} width={40} height={40} />
    <label var={`${name}L`} x={78} width={220} {...line} bold color={text.bright} />
    <label var={`${name}PriceL`} x={300} width={210} {...line} align="right" color={text.amber} />
    <box name={`btn_${name}`} var={`btn_${name}`} x={536} y={14} width={48} height={48} mouseEnabled>
      <image skin="uiRes/common1/radio.png" />
      <image name="front" skin="uiRes/common1/radio_on.png" visible={false} />
    </box>
  </box>
);

const button = { y: 424, width: 220, height: 76 };
const note = { x: 20, width: 572, height: 36 };

/**
 * `inspireType` is a sibling of the window, placed in the coordinates of `main_box`. Its rows
 * don't follow when the window's height or place changes, so adjust its `y` as well. Both `front`
 * marks start hidden, so neither option looks chosen until one is turned on.
 */
export default (
  <view {...screen}>
    <Mask var="closeMask" beyond />
    <box name="main_box" {...screen} mouseThrough>
      <Window title="鼓舞" height={616} closeVar="btn_close">
        <image {...frame('inset')} width={612} height={170} alpha={0.6} />
        <html var="descH" {...note} y={40} />
        <html var="stateH" {...note} y={96} />
        <SecondaryButton var="btn_cancel" label="取 消" x={56} {...button} />
        <PrimaryButton var="btn_sure" label="鼓 舞" x={336} {...button} />
      </Window>
      <box name="inspireType" x={69} y={626} width={612} height={170} mouseThrough>
        <Kind name="diamon" icon="uiRes/common2/icon_diamond.png" y={0} />
        <Kind name="coin" icon="uiRes/common2/coin.png" y={90} />
      </box>
    </box>
  </view>
);
