/*
 * Builds one choice card as a constant element tree whose parts are told apart by name. The two
 * heads share one spot and the item picture lies over the same area, so whatever fills the card
 * has to show the one that fits. The face is a box of its own, anchored at its middle, so scaling
 * its width keeps it centred within the card.
 */
import { Bar } from '#content/kit/Bar';
import { PrimaryButton } from '#content/kit/buttons';
import { heavy, middle, size, text } from '#content/kit/type';
import { art, strong } from './parts';

/**
 * The face is 236 wide around x 125, so it spans 7 to 243, and 6 + 474 brings it to the bottom at
 * 480. That height includes the button, which starts 4 below the 400 high background.
 */
export const cardSize = { width: 250, height: 480 };

const Head = ({ name, quality }: { name: string; quality: string }) => (
  <box name={name} x={52} y={72} width={132} height={132}>
    <image skin={`uiRes/headicon/ty_quality_${quality}.png`} width={132} height={132} />
    <image name="head" x={10} y={10} width={112} height={112} />
  </box>
);

/** A choice card. Its action button hangs below it while it is selected. */
export const card = (
  <box {...cardSize}>
    <box name="face" x={125} y={6} anchorX={0.5} width={236} height={474}>
      <image name="glow" skin={art('card_glow')} sizeGrid="44,44,44,44,0" x={-9} y={-10} width={254} height={418} />
      <image name="bg" width={236} height={400} />
      <label
        name="title"
        x={18}
        y={12}
        width={200}
        height={42}
        {...middle}
        overflow="shrink"
        {...strong}
        {...heavy}
        fontSize={size.large}
      />
      <Head name="role" quality="orange" />
      <Head name="boss" quality="red" />
      <image name="item" x={38} y={70} width={160} height={160} />
      <box name="hp_box" x={34} y={210} width={168} height={20}>
        <Bar name="hp" inCell color="red" width={168} height={20} />
      </box>
      <label
        name="des"
        x={22}
        y={248}
        width={192}
        height={90}
        {...middle}
        wordWrap
        leading={6}
        fontSize={size.small}
        color={text.normal}
      />
      <box name="cost" x={70} y={342} width={110} height={40}>
        <image skin={art('icon_energy')} width={40} height={40} />
        <label name="energy_num" x={44} height={40} valign="middle" {...strong} fontSize={size.large} />
      </box>
      <button name="switch" skin={art('btn_switch')} stateNum={1} x={172} y={180} width={60} height={60} />
      <PrimaryButton name="todo" x={18} y={404} width={200} height={70} />
    </box>
  </box>
);
