/*
 * Lays the exploration display over the running scene, with one group tied to the top and two to
 * the bottom. The root and the larger boxes let touches through where they are empty, so the scene
 * behind still gets them. Sibling order sets the layers: tweenCard lies above the card list,
 * UImask above all of these, and the six panels last, so they stay above the mask. Moving a panel
 * before the mask would let the mask cover it. tweenCard is a list of one cell with the same
 * template and size as the real cards, so it can stand in for one of them.
 */
import { Bar } from '#content/kit/Bar';
import { DangerButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { Title } from '#content/kit/Title';
import { heavy, middle, size, text } from '#content/kit/type';
import { Clock, ReadyCount } from '../Dungeons/hud';
import { card, cardSize } from './cards';
import { buffPanel, endPopup, goodsPanel, helpPanel, resultPopup, wishPanel } from './panels';
import { Amount, art, words } from './parts';

/**
 * Five heroes and four gaps fill role_list exactly: 5 * 92 + 4 * 10 = 500. The bar ends at 94 + 18
 * = 112, the height of both the cell and the list, so a taller cell needs a taller list.
 */
const hero = (
  <box width={92} height={112}>
    <image skin="uiRes/headicon/ty_quality_white.png" width={92} height={92} />
    <image name="head" x={8} y={8} width={76} height={76} />
    <Bar name="hp" inCell color="green" y={94} width={92} height={18} />
  </box>
);

/**
 * The name goes to the whole box, so picture and caption form one target. The caption starts at 88
 * and overlaps the picture's last 8. The right edge is 640 + 96 = 736, which leaves the same 14
 * margin as the score above. At 96 and 226 the two buttons are 12 apart, as each is 118 high.
 */
const SideButton = ({ name, icon, label, y }: { name: string; icon: string; label: string; y: number }) => (
  <box var={name} x={640} y={y} width={96} height={118}>
    <image skin={art(icon)} width={96} height={96} />
    <label
      text={label}
      y={88}
      width={96}
      height={30}
      {...middle}
      fontSize={size.normal}
      color={text.bright}
      {...heavy}
    />
  </box>
);

/** The exploration overlay, shown on the road with the stage's cards and during every fight. */
export default (
  <view {...screen} mouseThrough>
    <box var="top_box" width={750} height={400} centerX={0} top={14} mouseThrough>
      <Title var="current_num" width={340} />
      <Amount name="energy_num" icon={art('icon_energy')} x={14} y={12} />
      <Amount name="score_num" icon="uiRes/main-view/icon_expedition_currency.png" right={14} y={12} />
      <SideButton name="all_reward" icon="btn_goods" label="收获" y={96} />
      <SideButton name="all_buff" icon="btn_wishes" label="加成" y={226} />
    </box>
    <box var="effect_box" width={750} height={cardSize.height} centerX={0} bottom={176} mouseThrough>
      <list var="card_list" width={750} height={cardSize.height} repeatY={1} itemRender={card} />
    </box>
    <box var="team_box" width={750} height={172} centerX={0} bottom={0}>
      <image {...frame('tip')} x={-20} y={0} width={790} height={200} alpha={0.92} />
      <label var="p_title" text="战斗力" x={22} y={10} height={36} valign="middle" {...words} />
      <label
        var="power"
        x={108}
        y={10}
        height={36}
        valign="middle"
        fontSize={size.large}
        color={text.amber}
        {...heavy}
      />
      <list
        var="role_list"
        x={20}
        y={50}
        width={500}
        height={112}
        repeatX={5}
        repeatY={1}
        spaceX={10}
        itemRender={hero}
      />
      <DangerButton var="btn_exit" label="离开" x={570} y={64} width={160} height={72} />
    </box>
    <list var="tweenCard" {...cardSize} {...pivoted} repeatX={1} repeatY={1} visible={false} itemRender={card} />
    <Clock top={100} />
    <ReadyCount />
    <Mask var="UImask" {...everywhere} visible={false} />
    {wishPanel}
    {goodsPanel}
    {buffPanel}
    {resultPopup}
    {endPopup}
    {helpPanel}
  </view>
);
