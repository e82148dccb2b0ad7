/*
 * Stacks a picture, the list of tower tiers and a bottom bar with the remaining attempts. The rows
 * come from layerCell, which the experience dungeon's page also uses, so a change there shows on
 * both pages. The _panel box with the entry button is given no position here. The list stops 96
 * above the bottom, which leaves 14 units over the bar, as that reaches up to 8 + 74 = 82.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { ComboList } from '#content/kit/ComboList';
import { frame } from '#content/kit/frames';
import { Photo } from '#content/kit/Photo';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, size, text } from '#content/kit/type';
import { layerCell } from './layerCell';

/**
 * Only the bottom bar takes the full width; the rows and _panel are 660 wide.
 */
const width = 680;

/** The tower's tiers, with the entry button below the player's current one. */
export default (
  <scene {...screen}>
    <TabPage closes>
      <Photo skin="uiRes/imgs/battle/img_tower_bg.png" height={200} crop={1} />
      <SecondaryButton var="_notice" right={14} y={14} width={150} height={54} />
      <ComboList name="list" row={layerCell} top={214} bottom={96} />
      <box var="_panel" width={660} height={150}>
        <image {...frame('tip')} {...everywhere} bottom={8} />
        <image skin="uiRes/common1/mark.png" x={26} y={32} />
        <label text="逐层击败变种生物" x={52} y={28} fontSize={size.normal} color={text.bright} />
        <label text="爬得越高，获得经验越多" x={52} y={70} fontSize={size.small} color={text.dim} />
        <PrimaryButton var="btn_challenge" right={26} y={26} width={270} height={88}>
          <html name="text" width={270} height={84} />
        </PrimaryButton>
      </box>
      <box var="title" bottom={8} width={width} height={74}>
        <image {...frame('plate')} y={4} width={430} height={66} />
        <label
          var="_surplus"
          x={50}
          y={4}
          width={240}
          height={66}
          {...middle}
          fontSize={size.normal}
          color={text.bright}
        />
        <button var="btn_add" skin="uiRes/common1/btn_plus.png" x={300} y={16} width={42} height={42} />
        <SecondaryButton var="btn_vip" right={0} width={210} height={74} labelSize={size.normal} />
      </box>
    </TabPage>
  </scene>
);
