/*
 * Stacks the forms for several guild actions in one popup, all at the same origin and of the same
 * size. None of the boxes starts hidden, so the code that opens the dialog has to pick the one to
 * show. The building upgrades share the Upgrade component, which turns a set of variable names
 * into labels, arrows and a funds bar. Below the boxes lies the common btn_ok; for founding a
 * guild, box_create draws its own words, diamond and price over that button, and therefore comes
 * after it.
 */
import { Bar } from '#content/kit/Bar';
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { TextField } from '#content/kit/TextField';
import { CheckMark } from '#content/kit/toggles';
import { heavy, middle, outlined, size, text } from '#content/kit/type';
import { diamondIcon } from './parts';

/**
 * Common size of the action boxes. They fill 0 to 330, which leaves the button at y 352 uncovered
 * by their backgrounds.
 */
const area = { width: 612, height: 330 };
/**
 * Base for a centred text line across the whole box. Attributes written after the spread win, so a
 * label can replace the height, size or colour, as the member line does with height 36.
 */
const line = { width: area.width, height: 40, ...middle, fontSize: size.normal, color: text.normal } as const;

const white = '#FFFFFF';
/**
 * Caption style of btn_ok. Its size 26, white fill and stroke of 3 in the same colour are repeated
 * in onButton, so change both together or the founding caption will look different from the
 * others. White is given three times because labelColors takes one colour per button state, which
 * keeps the caption the same on hover and press.
 */
const okCaption = {
  labelSize: 26,
  labelColors: `${white},${white},${white}`,
  labelStroke: 3,
  labelStrokeColor: text.onAmber,
} as const;
/** A part of what the button says when a guild is founded. */
const onButton = {
  y: 352,
  height: 76,
  valign: 'middle',
  fontSize: 26,
  bold: true,
  color: white,
  stroke: 3,
  strokeColor: text.onAmber,
} as const;

/**
 * Apart from picture, the settings hold names of variables, not texts or values; the controller
 * writes the contents later. A falsy optional name leaves its node out of the tree, so the
 * controller must not expect that variable.
 */
interface UpgradeSettings {
  /**
   * Variable of the whole box, through which one building's form is shown or hidden.
   */
  box: string;
  /**
   * File name without folder and extension: 'hall' becomes uiRes/guild/hall.png.
   */
  picture: string;
  /** Variable names of the current and the next level. */
  levels: readonly [now: string, next: string];
  /**
   * Position matters: the first arrow belongs to the level, the second to the benefit. Name an
   * arrow here when the controller has to reach it apart from its label; an empty list is allowed.
   */
  arrows: readonly string[];
  /** Variable names of the benefits at the current and the next level. */
  gains: readonly string[];
  /** Caption in front of the next level's benefit. */
  unlock?: string;
  /**
   * Variable of the requirement line at y 134. The hall passes none, and the rest of the box keeps
   * its place.
   */
  need?: string;
  /**
   * Variable of the text on the funds bar. Its label shares y 240 with the bar and comes later, so
   * it is drawn on top.
   */
  cost: string;
  /**
   * Passed on to Bar as its name. At x 56 and 500 wide, the bar is centred in the 612 wide box, in
   * line with the cost text.
   */
  bar: string;
}

/** A building upgrade: level, next benefits, requirement and funds. */
function Upgrade({ box, picture, levels: [now, next], arrows, gains, unlock, need, cost, bar }: UpgradeSettings) {
  // Shared by both level labels, which differ in place and colour. The current level spans 176 to
  // 326 and the next starts at 412, which leaves room for the arrow at 352 to 388.
  const level = { y: 18, width: 150, height: 50, ...middle, fontSize: 34, bold: true, ...outlined } as const;
  // The current benefit and the unlock caption share y 84 and overlap in x, so a building should
  // use one or the other. With a next benefit the current one is 300 wide and ends at 460, just
  // before the arrow at 464; without one it may grow to 440. An unlock caption moves the next
  // benefit from 506 to 372 and widens it from 96 to 220.
  const [gain, nextGain] = gains;
  // Look of both arrows, without a place, because a child's position counts from its label and a
  // sibling's from the box.
  const arrow = { skin: 'uiRes/common2/ty_btn_arrow_01.png', width: 36, height: 36 };
  // Either form of an arrow lands on the same spot. For the level, 412 - 60 = 352 and 18 + 8 = 26
  // match the sibling's x and y; for the benefit, 506 - 42 = 464 and 84 + 2 = 86 do. Moving a
  // label therefore means adjusting the sibling arrow too. Beside an unlock caption no child arrow
  // is drawn.
  const [arrow1, arrow2] = arrows;
  // An arrow without a variable is a child of the label that it points at, so that it is hidden with it.
  return (
    <box var={box} {...area} mouseThrough>
      <image {...frame('inset')} {...area} alpha={0.7} />
      <image skin={`uiRes/guild/${picture}.png`} x={16} y={30} width={140} height={140} />
      <label var={now} x={176} {...level} color={text.bright} />
      {Boolean(arrow1) && <image var={arrow1} {...arrow} x={352} y={26} />}
      <label var={next} x={412} {...level} color={text.green}>
        {!arrow1 && <image {...arrow} x={-60} y={8} />}
      </label>
      {Boolean(unlock) && (
        <label
          var={unlock}
          text="升级后解锁"
          x={176}
          y={84}
          width={190}
          height={40}
          {...middle}
          fontSize={22}
          color={text.dim}
        />
      )}
      {Boolean(gain) && (
        <label
          var={gain}
          x={160}
          y={84}
          width={nextGain ? 300 : 440}
          height={40}
          {...middle}
          fontSize={22}
          color={text.normal}
        />
      )}
      {Boolean(arrow2) && <image var={arrow2} {...arrow} x={464} y={86} />}
      {Boolean(nextGain) && (
        <label
          var={nextGain}
          x={unlock ? 372 : 506}
          y={84}
          width={unlock ? 220 : 96}
          height={40}
          valign="middle"
          fontSize={size.normal}
          bold
          color={text.green}
        >
          {!arrow2 && !unlock && <image {...arrow} x={-42} y={2} />}
        </label>
      )}
      {Boolean(need) && (
        <label
          var={need}
          x={176}
          y={134}
          width={420}
          height={40}
          {...middle}
          fontSize={size.normal}
          color={text.bright}
        />
      )}
      <label text="兵团资金" y={196} {...line} fontSize={22} color={text.amber} />
      <Bar name={bar} x={56} y={240} width={500} height={40} />
      <label var={cost} y={240} {...line} color={text.bright} {...heavy} />
    </box>
  );
}

/** The dialog for founding and managing a guild, with one box per action. */
export default (
  <view {...screen}>
    <PopUp title="兵团" height={530}>
      <box var="box_appoint" {...area} mouseThrough>
        <image {...frame('inset')} {...area} alpha={0.7} />
        <label var="txt_member" y={10} {...line} height={36} bold color={text.amber} />
        <radiogroup
          var="radio_check"
          skin="uiRes/common1/radio.png"
          selectedSkin="uiRes/common1/radio_on.png"
          stateNum={1}
          itemWidth={37}
          itemHeight={37}
          direction="vertical"
          space={22}
          x={36}
          y={66}
        />
        <html var="appoint_div" x={98} y={72} width={500} height={240} />
      </box>
      <box var="box_bulletin" {...area} mouseThrough>
        <image {...frame('input')} {...area} />
        <textinput
          var="text_bulletin"
          x={24}
          y={20}
          width={564}
          height={290}
          multiline
          wordWrap
          leading={10}
          valign="top"
          maxChars={60}
          prompt="写下兵团公告，最多60个字"
          promptColor={text.dim}
          fontSize={26}
          color={text.bright}
        />
      </box>
      <box var="box_apply_set" {...area} mouseThrough>
        <image {...frame('inset')} {...area} alpha={0.7} />
        <label
          text="最低战力要求"
          x={60}
          y={60}
          width={180}
          height={66}
          valign="middle"
          fontSize={size.normal}
          color={text.normal}
        />
        <TextField
          var="text_power"
          x={250}
          y={60}
          width={220}
          prompt="不限"
          maxChars={5}
          restrict="0-9"
          align="center"
        />
        <label text="万" x={486} y={60} height={66} valign="middle" fontSize={size.large} color={text.bright} />
        <CheckMark name="check_auto" label="达到要求的玩家自动加入" x={130} y={188} width={360} />
      </box>
      <Upgrade
        {...{
          box: 'box_hall_up',
          picture: 'hall',
          levels: ['label_Lv', 'next_lv'],
          arrows: ['arrow_lv', 'arrow_percent'],
        }}
        {...{ gains: ['label_percent', 'next_percent'], cost: 'label_hall_exp', bar: 'bar_res' }}
      />
      <Upgrade
        {...{
          box: 'box_skill_up',
          picture: 'research',
          levels: ['skill_lv', 'skill_next_lv'],
          arrows: ['skill_arrow'],
        }}
        {...{ gains: ['', 'skill_next_skill'], unlock: 'unlock_next_skill', need: 'skill_need' }}
        {...{ cost: 'label_skill_exp', bar: 'skill_exp_bar' }}
      />
      <Upgrade
        {...{ box: 'box_store_up', picture: 'store', levels: ['store_lv', 'store_nextLv'], arrows: [] }}
        {...{ gains: ['', 'store_nextItem'], unlock: 'unlock_next_item', need: 'store_need' }}
        {...{ cost: 'store_res', bar: 'store_bar' }}
      />
      <Upgrade
        {...{ box: 'box_camp_up', picture: 'activity', levels: ['camp_lv', 'camp_next_lv'], arrows: ['camp_arrow'] }}
        {...{ gains: ['camp_exp', 'camp_next_exp'], need: 'camp_need', cost: 'camp_res', bar: 'camp_bar' }}
      />
      <PrimaryButton var="btn_ok" {...okCaption} centerX={0} y={352} width={250} height={76} />
      <box var="box_create" {...area} mouseThrough>
        <image {...frame('inset')} {...area} alpha={0.7} />
        <label text="为兵团起一个响亮的名字" y={76} {...line} color={text.bright} />
        <TextField var="text_input" x={96} y={132} width={420} prompt="2至7个字" maxChars={7} align="center" />
        <label text="创建" x={228} {...onButton} />
        <image skin={diamondIcon} x={294} y={370} width={40} height={40} />
        <label var="create_num" x={340} {...onButton} />
      </box>
    </PopUp>
  </view>
);
