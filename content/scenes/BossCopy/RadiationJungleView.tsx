/*
 * Lays out the radiation jungle page: remaining tries and page buttons at the top, an expanding
 * list of bosses in the middle, and the entry cost with the start button at the bottom. The list
 * stretches between `top` 164 and `bottom` 136, which keeps it clear of the 120 high strip below,
 * with 16 to spare. `detailsBox` holds the possible drops and is as wide as a boss row.
 */
import { Bar } from '#content/kit/Bar';
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { ComboList } from '#content/kit/ComboList';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { heavy, middle, size, text } from '#content/kit/type';
import { BossHead, BossPages, TriesPanel } from './fieldParts';

/**
 * For the single-line texts of a row; the equal height and `valign` keep those with the same `y`
 * on one line.
 */
const small = { height: 32, valign: 'middle', fontSize: size.small } as const;

/**
 * Boss row. The cell is 176 high and its background 160; with the list's `spaceY` of -10, rows
 * repeat every 166, so 6 pixels show between backgrounds. `hpProVal` and `count_down` have the
 * same rectangle as the bar and are drawn over it, so show one at a time or the texts overlap.
 * `openTip` starts at 414, right of the bar's end at 408, and shares its middle line: 105 + 16 =
 * 104 + 17. `if_dead` follows `BossHead` so that the beaten mark lies over the head.
 */
const boss = (
  <box width={660} height={176}>
    <image {...frame('row')} width={660} height={160} />
    <image name="_selected" {...frame('row_on')} width={660} height={160} />
    <BossHead icon="bossIcon" />
    <label name="bossLevel" x={152} y={56} {...small} color={text.amber} />
    <label text="队伍：" x={280} y={56} {...small} color={text.dim} />
    <label name="bossPerson" x={338} y={56} {...small} color={text.bright} />
    <label name="rad_add" x={396} y={56} {...small} color={text.green} />
    <label name="openTip" x={414} y={105} width={232} align="center" {...small} color={text.dim} />
    <Bar name="hpPro" inCell color="red" x={150} y={104} width={258} height={34} />
    <label name="hpProVal" x={150} y={104} width={258} height={34} {...middle} fontSize={size.small} {...heavy} />
    <label
      name="count_down"
      x={150}
      y={104}
      width={258}
      height={34}
      {...middle}
      fontSize={size.small}
      color="#dd1a1a"
      {...heavy}
    />
    <image name="if_dead" skin="uiRes/worldBoss/img_beaten.png" x={36} y={56} width={80} height={52} />
    <SecondaryButton name="log" label="归属记录" x={540} y={22} width={110} height={46} labelSize={size.small} />
  </box>
);

/**
 * Drop cell. Four cells of 102 with gaps of 34 fill the list's 510 exactly, so more drops run past
 * its right edge. The icon is inset by 10 on each side to leave the frame visible, and `num` comes
 * last so that the count stays readable over the icon.
 */
const drop = (
  <box width={102} height={102}>
    <image name="frame" width={102} height={102} />
    <image name="icon" width={82} height={82} x={10} y={10} />
    <label name="num" right={10} bottom={8} fontSize={size.small} color={text.bright} {...heavy} />
  </box>
);

/** Bosses of the radiation jungle and the cost of the next entry. */
export default (
  <view {...screen}>
    <TabPage>
      <TriesPanel caption="今日挑战次数：" value="chanllenge" valueX={192} note="每天凌晨5点重置" />
      <BossPages y={104} labels={['', '', '']} />
      <ComboList name="bossList" row={boss} top={164} bottom={136} spaceY={-10} rest="uiRes/imgs/img_hunt_jungle.jpg" />
      <box var="detailsBox" width={660} height={226}>
        <image {...frame('tip')} {...everywhere} bottom={8} />
        <label text="击败后可能获得" x={26} y={20} fontSize={size.small} color={text.amber} />
        <label text="首领倒下时，归属者获得全部掉落" x={26} y={52} fontSize={size.small} color={text.dim} />
        <list
          var="itemDrop"
          y={91}
          width={510}
          height={102}
          spaceX={34}
          repeatY={1}
          hScrollBarSkin=""
          itemRender={drop}
        />
      </box>
      <box bottom={0} width={680} height={120} mouseThrough>
        <box var="cost_item" x={60} y={14} width={230} height={100} mouseEnabled>
          <image name="frame" width={92} height={92} />
          <image name="icon" width={74} height={74} x={9} y={9} />
          <label
            name="num"
            x={100}
            width={130}
            height={92}
            valign="middle"
            fontSize={size.large}
            overflow="shrink"
            {...heavy}
          />
        </box>
        <PrimaryButton var="startBtn" label="进 入" x={241} y={20} width={198} height={80}>
          <Dot x={174} y={-4} />
        </PrimaryButton>
      </box>
    </TabPage>
  </view>
);
