import { PrimaryButton } from '#content/kit/buttons';
import { CostCell } from '#content/kit/CostCell';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { Help, HeroStrip, Holes } from './parts';

/** Unlocks more of a hero's sockets. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[654, 730, 884, 910]}>
      <HeroStrip />
      <Holes />
      <Help />
      <image {...frame('inset')} y={664} width={680} height={230} alpha={0.7} />
      <Heading text="解锁消耗" x={20} y={680} width={640} />
      <list var="list" centerX={0} y={738} width={640} height={138} repeatY={1} spaceX={12} itemRender={<CostCell />} />
      <EmptyNote plain var="txt_none" text="这名英雄的孔位已全部开启" y={778} width={680} height={60} />
      <PrimaryButton var="btn_unlock" label="解  锁" centerX={0} y={926} width={260} height={84} />
    </TabPage>
  </view>
);
