/*
 * Builds the overlays of the scene as constant element trees: four panels that share one set of
 * placement settings and two result popups that share another. All six start hidden and have to be
 * shown at run time. Row templates reach their lists through itemRender; their parts carry a name
 * because rows repeat, while the panels' own lists carry a var. The constants are evaluated from
 * top to bottom, so a template must stand above the panel or row that uses it.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { GoodsCell } from '#content/kit/GoodsCell';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { ResultPlate } from '#content/kit/ResultPlate';
import { Title } from '#content/kit/Title';
import { middle, outlined, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';
import { itemRows, strong, words } from './parts';

/**
 * Since mouseThrough lets taps pass where a panel has no content, the wish panel's inner box sets
 * mouseEnabled to catch taps on its own area. These settings follow the spread and win over equal
 * keys in screen.
 */
const panel = { ...screen, centerX: 0, centerY: 0, mouseThrough: true, visible: false };
/**
 * Shared by the wish card and the result option, whose backgrounds get no skin here. A picture set
 * on them keeps 28 pixels at each edge unstretched.
 */
const choiceGrid = '28,28,28,28,0';
/**
 * The width must follow the spread to replace the 598 of itemRows. Five columns and four gaps of
 * 12 remain, which leaves 92 for each cell: 5 × 92 + 48 = 508.
 */
const goodsRows = { ...itemRows, width: 508, itemRender: <GoodsCell /> };

/**
 * Three cards with two gaps of 12 fill the list exactly: 3 × 196 + 24 = 612. The skill frame, icon
 * and skill picture share the centre (98, 88), so a later one covers an earlier one.
 */
const wish = (
  <box width={196} height={230}>
    <image name="expedition" sizeGrid={choiceGrid} width={196} height={230} />
    <image name="skill_frame" skin="uiRes/gene/lab_genes_04.png" x={46} y={26} width={104} height={124} />
    <image name="icon" x={43} y={33} width={110} height={110} />
    <image name="skill" x={56} y={46} width={84} height={84} />
    <label name="name" y={164} width={196} height={44} {...middle} {...strong} fontSize={size.large} />
  </box>
);

/** The wish panel has no close button: the card is already paid for, so the player must pick a wish. */
export const wishPanel = (
  <box var="wish_box" {...panel}>
    <box centerX={0} centerY={0} width={680} height={540} mouseEnabled>
      <image {...frame('panel')} width={680} height={540} />
      <Title text="许愿" y={-20} />
      <list
        var="wish_list"
        x={34}
        y={80}
        width={612}
        height={230}
        repeatX={3}
        repeatY={1}
        spaceX={12}
        itemRender={wish}
      />
      <image {...frame('inset')} x={38} y={324} width={604} height={76} />
      <label
        var="wish_result"
        x={50}
        y={324}
        width={580}
        height={76}
        {...middle}
        overflow="shrink"
        {...words}
        color={text.green}
      />
      <PrimaryButton var="wish_confirm" label="确定" centerX={0} y={422} width={240} height={80} />
    </box>
  </box>
);

/**
 * The note lies over the list and has its own var, so nothing here ties its visibility to the
 * number of goods.
 */
export const goodsPanel = (
  <box var="award_box" {...panel}>
    <Window title="本次收获" height={440} closeVar="award_close">
      <image {...frame('inset')} y={8} width={612} height={336} />
      <list var="award_list" y={26} height={300} {...goodsRows} />
      <EmptyNote var="no_award_tip" text="还没有任何收获" y={52} width={612} height={336} />
    </Window>
  </box>
);

/**
 * The value is pinned to the right edge, spans x 464 to 584 and grows leftwards on the name's
 * line. The description has the line below and shrinks to fit 470.
 */
const buff = (
  <box width={612} height={112}>
    <image {...frame('row')} width={612} height={112} />
    <image name="icon" x={16} y={12} width={88} height={88} />
    <label name="name" x={120} y={18} {...strong} fontSize={size.large} />
    <label name="buff_des" x={120} y={64} width={470} height={30} overflow="shrink" {...words} fontSize={size.small} />
    <label
      name="value"
      right={28}
      y={18}
      width={120}
      align="right"
      {...strong}
      fontSize={size.large}
      color={text.green}
    />
  </box>
);

/**
 * Three rows fit whole: 3 × 112 + 2 × 8 = 352 of the 356 available. Further wishes lie below and
 * are reached by scrolling.
 */
export const buffPanel = (
  <box var="buff_box" {...panel}>
    <Window title="许愿加成" height={460} closeVar="buff_close">
      <list var="buff_list" y={8} width={612} height={356} repeatX={1} spaceY={8} vScrollBarSkin="" itemRender={buff} />
      <EmptyNote var="no_buff_tip" sign="wishes" text="还没有许下愿望" y={52} width={612} height={356} />
    </Window>
  </box>
);

/**
 * Four of these with three gaps of 8 take 232, the exact width of the heroes list in a friend's
 * row.
 */
const companion = (
  <box width={52} height={52}>
    <image skin="uiRes/headicon/ty_quality_white.png" width={52} height={52} />
    <image name="icon" x={4} y={4} width={44} height={44} />
  </box>
);

/**
 * The name stops at x 426 and the button starts at 612 - 20 - 150 = 442, so a long name shrinks
 * instead of running under it.
 */
const friend = (
  <box width={612} height={148}>
    <image {...frame('row')} width={612} height={148} />
    <image skin="uiRes/headicon/ty_quality_blue.png" x={18} y={18} width={112} height={112} />
    <image name="head" x={27} y={27} width={94} height={94} />
    <label name="name" x={146} y={14} width={280} height={32} overflow="shrink" {...strong} />
    <label name="fight_value" x={146} y={48} fontSize={size.small} color={text.amber} />
    <list
      name="heroes"
      x={146}
      y={80}
      width={232}
      height={52}
      repeatX={4}
      repeatY={1}
      spaceX={8}
      itemRender={companion}
    />
    <PrimaryButton name="btn_help" label="助战" right={20} y={40} width={150} height={68} />
  </box>
);

/** The help panel can open over the result popup, so it has its own mask. */
export const helpPanel = (
  <box var="help_box" {...panel}>
    <Mask beyond alpha={0.6} />
    <Window title="好友助战" height={620} closeVar="help_close">
      <list
        var="help_list"
        y={8}
        width={612}
        height={464}
        repeatX={1}
        spaceY={8}
        vScrollBarSkin=""
        itemRender={friend}
      />
      <label var="help_num" y={482} width={612} height={40} {...middle} {...strong} />
    </Window>
  </box>
);

/**
 * The description and the number start at the same point (120, 54), so a row should show only one
 * of them. Four rows with three gaps of 6 fill the win list: 4 × 104 + 18 = 434.
 */
const option = (
  <box width={600} height={104}>
    <image name="bg" sizeGrid={choiceGrid} width={600} height={104} />
    <box name="goods" x={18} y={10} width={82} height={82}>
      <image name="frame" width={82} height={82} />
      <image name="icon" x={7} y={7} width={68} height={68} />
    </box>
    <label name="name" x={120} y={14} height={40} valign="middle" {...strong} fontSize={size.large} />
    <label name="des" x={120} y={54} height={32} valign="middle" {...words} fontSize={size.small} />
    <label name="num" x={120} y={54} height={32} valign="middle" {...strong} color={text.amber} {...outlined} />
    <image name="tick" skin="uiRes/common1/check_on.png" x={528} y={28} />
  </box>
);

/** The banners' effects have fixed places within a box of this width. */
const result = { width: 750, centerX: 0, centerY: -30, mouseThrough: true, visible: false };
/**
 * Centred in the 750 wide popup: 45 + 660 + 45. The height is left to the user of these settings,
 * and the top 110 pixels of the picture stay unstretched.
 */
const ground = { sizeGrid: '110,60,60,60,0', x: 45, y: 180, width: 660 };

/**
 * The rows end at 338 + 434 = 772, the buttons span 794 to 870 and the background ends at 910.
 * Changing the list's height means moving all that follows it.
 */
export const resultPopup = (
  <box var="battle_win" {...result} height={940}>
    <image var="battle_pop_bg" {...ground} height={730} />
    <image var="result_icon" x={75} y={40} />
    <label
      var="battle_tip"
      x={75}
      y={286}
      width={600}
      height={40}
      {...middle}
      {...strong}
      color={text.amber}
      fontSize={size.large}
    />
    <list var="win_list" x={75} y={338} width={600} height={434} repeatX={1} spaceY={6} itemRender={option} />
    <SecondaryButton var="battle_dps" label="战斗统计" x={117} y={794} width={220} height={76} />
    <PrimaryButton var="battle_confirm" label="确定" x={413} y={794} width={220} height={76} />
  </box>
);

/**
 * The script's bg prop refers to the plate by its name, so renaming copy_end_bg means changing
 * both places.
 */
export const endPopup = (
  <box
    var="copy_end"
    {...result}
    height={740}
    scripts={[{ runtime: 'Bus/Common/VictoryPopWinComp', props: { bg: '@copy_end_bg' } }]}
  >
    <ResultPlate name="copy_end_bg" height={530} />
    <label
      var="copy_end_tip"
      x={75}
      y={290}
      width={600}
      height={40}
      {...middle}
      {...strong}
      color={text.amber}
      fontSize={size.large}
    />
    <list var="copy_end_list" y={354} height={210} {...goodsRows} />
    <PrimaryButton var="btn_end_confirm" label="确定" centerX={0} y={590} width={240} height={80} />
  </box>
);
