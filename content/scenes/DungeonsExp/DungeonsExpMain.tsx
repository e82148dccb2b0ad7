/*
 * Stacks a picture with a notice strip, the list of dungeon layers and a bottom bar with the
 * remaining entries. The _panel box shows sample awards beside the entry button, and its caption
 * takes the kill count from goodRun, so the text follows that value. Both the entry and the VIP
 * button hold a child named _txt, so a lookup has to start from the button concerned. In the entry
 * button the diamond and price sit together in _txt2, and hiding that box removes both.
 */
import { goodRun } from '#content/features/experienceDungeon';
import { captions, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { ComboList } from '#content/kit/ComboList';
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { Photo } from '#content/kit/Photo';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { layerCell } from '../Dungeons/layerCell';

/**
 * Width of the notice strip, which ends at y 200 level with the picture's bottom edge. The rows
 * and _panel are 660 wide instead. Within _panel, the button starts at 660 - 26 - 270 = 364, the
 * same x as _enterTime above it, so the two form one column beside the award list, which ends at
 * 354.
 */
const width = 680;

/** The dungeon's layers, with the rewards and entry button below the player's current one. */
export default (
  <scene {...screen}>
    <TabPage closes>
      <Photo skin="uiRes/imgs/battle/img_boss_bg.png" height={200} />
      <image {...frame('plate')} y={150} width={width} height={50} alpha={0.9} />
      <label
        var="_notice"
        y={150}
        width={width}
        height={50}
        {...middle}
        fontSize={size.small}
        color={text.bright}
        {...outlined}
      />
      <ComboList name="list" row={layerCell} top={214} bottom={96} />
      <box var="_panel" width={660} height={186}>
        <image {...frame('tip')} {...everywhere} bottom={8} />
        <label text={`击杀${goodRun.kills}只怪物可获得`} x={26} y={18} fontSize={size.small} color={text.amber} />
        <list
          var="awardList"
          x={24}
          y={54}
          width={330}
          height={112}
          repeatY={1}
          spaceX={12}
          hScrollBarSkin=""
          itemRender={<ItemCell />}
        />
        <label
          var="_enterTime"
          x={364}
          y={14}
          width={270}
          height={36}
          {...middle}
          fontSize={size.small}
          color={text.red}
        />
        <PrimaryButton var="btn_challenge" right={26} y={60} width={270} height={92}>
          <label name="_txt" width={270} height={88} {...captions.primary} />
          <box name="_txt2" y={50} width={270} height={30}>
            <image skin="uiRes/common1/icon_diamond.png" x={98} width={28} height={28} />
            <label name="price" x={132} height={28} valign="middle" fontSize={size.normal} bold color={text.onAmber} />
          </box>
        </PrimaryButton>
      </box>
      <image {...frame('plate')} x={0} bottom={12} width={430} height={66} />
      <label
        text="剩余次数"
        x={60}
        bottom={12}
        height={66}
        valign="middle"
        fontSize={size.normal}
        color={text.normal}
      />
      <label
        var="_surplus"
        x={176}
        bottom={12}
        width={100}
        height={66}
        {...middle}
        fontSize={size.large}
        bold
        color={text.bright}
      />
      <button var="btn_add" skin="uiRes/common1/btn_plus.png" x={300} bottom={24} width={42} height={42} />
      <SecondaryButton var="btn_vip" right={0} bottom={8} width={210} height={74}>
        <label name="_txt" width={210} height={70} {...captions.secondary} fontSize={size.normal} />
      </SecondaryButton>
    </TabPage>
  </scene>
);
