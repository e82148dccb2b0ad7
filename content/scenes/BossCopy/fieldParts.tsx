/*
 * Builds the pieces of a boss page: the panel of remaining attempts, the tabs, the list row and
 * the details of the selected boss. A page places these pieces itself and hands `worldBoss` to its
 * list as the row template, while the details box carries two lists with templates of their own.
 * Nodes that exist once on a page get a `var`; nodes inside a template get just a `name`, because
 * the template is repeated and each copy is filled separately. Some nodes share the same place, so
 * the code that fills a row has to choose which of them to show.
 */
import { PrimaryButton, SecondaryButton, tabCaption } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { GoodsCell } from '#content/kit/GoodsCell';
import { everywhere } from '#content/kit/place';
import { Stars } from '#content/kit/Stars';
import { heavy, middle, outlined, size, text } from '#content/kit/type';

/**
 * Shared by the boss row and the details box, so that their edges line up.
 */
const width = 660;
/**
 * `valign` needs the fixed height to centre the text. Spread it before a label's own settings,
 * because the later value wins: `checkTip` replaces the 32 with 44, which puts its middle at 92 +
 * 22 = 114, level with the check box at 86 + 28. `as const` keeps 'middle' a literal type instead
 * of a plain string.
 */
const small = { height: 32, valign: 'middle', fontSize: size.small } as const;

/**
 * The caption and the bold number after it both use this height at the same y, which keeps them on
 * one line.
 */
const line = { height: 40, valign: 'middle', fontSize: size.normal } as const;

/**
 * Texts and position for the one part of the panel that differs between pages. The two buttons
 * keep fixed places and variable names.
 */
interface TriesPanelSettings {
  /**
   * Shown as given, so it must bring its own colon.
   */
  caption: string;
  /** Variable name of the number after the caption. */
  value: string;
  /**
   * Left edge of the number. The panel doesn't measure the caption, which starts at 24, so a value
   * of 120 leaves the caption 96 pixels.
   */
  valueX: number;
  /**
   * Second line of the panel. It starts at 24 and the first button at 476, so 452 pixels are free
   * for it.
   */
  note: string;
}

/** Shows today's remaining attempts, with buttons for more attempts and for the rules. */
export const TriesPanel = ({ caption, value, valueX, note }: TriesPanelSettings) => (
  <>
    <image {...frame('inset')} width={680} height={88} alpha={0.7} />
    <label text={caption} x={24} y={8} {...line} color={text.normal} />
    <label var={value} x={valueX} y={8} {...line} bold color={text.bright} />
    <label text={note} x={24} y={46} {...small} color={text.dim} />
    <button
      var="btn_vip"
      skin="uiRes/main-view/icon_sys_guibin.png"
      stateNum={1}
      x={476}
      y={4}
      width={80}
      height={80}
    />
    <box var="rule_tips" x={568} y={2} width={100} height={84} mouseEnabled>
      <image skin="uiRes/common1/btn_help.png" width={48} height={48} centerX={0} y={4} />
      <label text="规则说明" y={52} width={100} height={30} {...middle} fontSize={size.small} color={text.amber} />
    </box>
  </>
);

/** The three tabs of a boss list. Code identifies the open one by node name. */
export const BossPages = ({ y, labels }: { y: number; labels: readonly [string, string, string] }) =>
  labels.map((label, index) => (
    <button
      var={`page${index + 1}`}
      name={`_page${index + 1}`}
      skin={`uiRes/common2/ty_btn_paging${index === 0 ? '' : '2'}.png`}
      sizeGrid="0,30,0,30,0"
      stateNum={1}
      label={label}
      {...tabCaption}
      x={index * 228}
      y={y}
      width={224}
      height={60}
    />
  ));

/** A boss's portrait and labels, without its state. */
export const BossHead = ({ icon }: { icon: string }) => (
  <>
    <image skin="uiRes/headicon/ty_quality_red.png" x={18} y={22} width={116} height={116} />
    <image name={icon} x={28} y={32} width={96} height={96} />
    <label name="name" x={152} y={18} fontSize={size.large} bold color={text.bright} {...outlined} />
  </>
);

/**
 * Takes its place from the caller and fixes the rest. In `worldBoss` it spans x 510 to 642, inside
 * the area of `openTip`, which spans 503 to 633, so the two overlap when both are visible.
 */
const SmallButton = ({ name, label, ...place }: { name: string; label: string; x: number; y: number }) => (
  <SecondaryButton name={name} label={label} {...place} width={132} height={48} labelSize={size.small} />
);

/** A row for a world boss, whose HP all players share. */
export const worldBoss = (
  <box width={width} height={166}>
    <image name="bg" {...frame('row')} width={width} height={160} />
    <image name="selectedBg" {...frame('row_on')} width={width} height={160} visible={false} />
    <BossHead icon="bossIcon2" />
    <label name="bossLevel" x={152} y={56} {...small} color={text.amber} />
    <label text="抢夺队伍：" x={348} y={56} {...small} color={text.dim} />
    <label name="bossPerson" x={444} y={56} {...small} color={text.bright} />
    <progress
      name="hpPro"
      backSkin="uiRes/common1/bar_back.png"
      skin="uiRes/common1/bar_red.png"
      sizeGrid="4,8,4,8,0"
      x={152}
      y={104}
      width={330}
      height={30}
    />
    <label name="hpProVal" x={152} y={104} width={330} height={30} {...middle} fontSize={size.small} {...heavy} />
    <label
      name="openTip"
      x={503}
      y={20}
      width={130}
      height={120}
      {...middle}
      wordWrap
      leading={6}
      fontSize={size.small}
      color={text.red}
    />
    <SmallButton name="log" label="归属记录" x={510} y={22} />
    <label name="checkTip" text="关注：" x={520} y={92} {...small} height={44} color={text.normal} />
    <box name="checkBox" x={582} y={86} width={56} height={56} mouseEnabled>
      <image skin="uiRes/common1/check.png" x={4} y={4} />
      <image name="checked" skin="uiRes/common1/check_on.png" x={4} y={4} />
    </box>
  </box>
);

/**
 * An item cell with two marks on top. The stars start hidden and must be switched on for items
 * that have them. `role_skin` begins 6 pixels above the cell, so it sticks out over the edge.
 */
const drop = (
  <GoodsCell>
    <Stars x={6} y={64} visible={false} />
    <image name="role_skin" width={34} height={34} x={62} y={-6} />
  </GoodsCell>
);
/**
 * Common settings of both drop lists, spread first so that each list can replace some. Items
 * narrow the gap to 27, which lets five cells of 92 fit: 5 × 92 + 4 × 27 = 568 of 571. Genes keep
 * 34 and replace the template; there four cells take 470 and a fifth would end at 596.
 */
const drops = { height: 92, repeatY: 1, spaceX: 34, hScrollBarSkin: '', itemRender: drop } as const;

/** A gene that a boss may drop, as wide as an item. */
export const geneDrop = (
  <box width={92} height={92}>
    <image name="frame" x={8} width={77} height={92} />
    <image name="skin" x={17} y={15} width={59} height={59} />
    <image name="role_skin" width={34} height={34} x={62} y={-6} />
    <Stars x={6} y={66} visible={false} />
  </box>
);

/** The selected world boss's drops and its entry button. */
export const WorldBossDetails = () => (
  <box var="detailsBox" width={width} height={398}>
    <image {...frame('tip')} {...everywhere} bottom={10} />
    <label text="道具掉落" x={26} y={20} fontSize={size.small} color={text.amber} />
    <list var="itemDrop" {...drops} spaceX={27} y={54} width={571} centerX={0} />
    <label text="基因掉落" x={26} y={160} fontSize={size.small} color={text.amber} />
    <list var="geneDrop" {...drops} itemRender={geneDrop} y={194} width={571} centerX={0} />
    <SecondaryButton var="detailsDrop" label="奖励总览" x={70} bottom={30} width={240} height={72} />
    <PrimaryButton var="startBtn" label="进 入" right={70} bottom={30} width={240} height={72} />
  </box>
);
