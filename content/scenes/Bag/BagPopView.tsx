/*
 * Shows an item in a main panel, with a column of action buttons to its right and a strip of five
 * heroes. The sections in more_panel, the buttons in btn_group and role_sel have no y, so they all
 * begin at the top of their parent and have to be placed once it is known which ones apply and how
 * tall they are. canSale and cantSale share one line, so one of them shows at a time. The wrapper
 * lets the mouse through its gaps, while the main panel and the hero strip take it themselves.
 */
import { DangerButton, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { GoodsCell } from '#content/kit/GoodsCell';
import { Mask } from '#content/kit/Mask';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * The button column starts 6 points after this width and is 187 wide, which adds up to the
 * wrapper's 703. That number is written out there, so it has to follow any change here.
 */
const width = 510;
/**
 * Leaves a margin of 32 on each side of the panel: 32 + 446 + 32 = 510.
 */
const content = 446;
/**
 * Wrapping needs the fixed width to know where to break. There is no height, so a long description
 * can run on downwards inside the scrolling panel.
 */
const line = { width: content, wordWrap: true, leading: 6, fontSize: 22, color: text.normal } as const;

/**
 * The prop is renamed to words because text is already the imported set of colours; without the
 * rename, text.amber would be read from the title string.
 */
const SectionTitle = ({ text: words }: { text: string }) => (
  <label text={words} height={32} valign="middle" fontSize={size.normal} bold color={text.amber} />
);

/**
 * Builds a titled section whose lines are added later. The first argument becomes both name and
 * var of the section, and the last becomes the var of the box for the lines, such as jc_box, which
 * starts 6 points below the 32-point title. All three arguments are strings, so a wrong order
 * still compiles.
 */
const attributes = (name: string, title: string, lines: string) => (
  <box name={name} var={name} width={content}>
    <SectionTitle text={title} />
    <box var={lines} y={38} width={content} />
  </box>
);

/** One button per action. Code shows those that apply to the item. */
const buttons = (
  <box var="btn_group" x={width + 6} y={24} width={187} mouseThrough>
    <PrimaryButton name="use" label="使 用" x={1} width={180} />
    <PrimaryButton name="equip" label="装备" x={1} width={180} />
    <SecondaryButton name="show" label="展 示" x={1} width={180} />
    <DangerButton name="sale" label="出 售" x={1} width={180} />
    <SecondaryButton name="comp" label="合 成" x={1} width={180} />
    <PrimaryButton name="buy" label="购 买" x={1} width={180} />
    <SecondaryButton name="pushInStorage" label="放入仓库" x={1} width={180} />
    <PrimaryButton name="pullOutStorage" label="取出仓库" x={1} width={180} />
    <SecondaryButton name="gain_link" label="获取途径" x={1} width={180} />
  </box>
);

/**
 * At x 4, its 84 points leave equal margins in the 92-point hero cell. Height and position come
 * from each use: rank_num ends at 90, inside the portrait, and rank_name lies on the plate below.
 */
const label = { width: 84, ...middle, fontSize: size.small, bold: true, color: text.bright, ...outlined } as const;

/**
 * Serves as a template: the hero strip spreads this element five times and adds a var, hero1 to
 * hero5. That works because an element here is a plain object with its attributes at the top
 * level. The spread is shallow, so the five copies share the same child objects. Five cells of 92
 * with gaps of 4 take 476 points, within the strip's 510. The backmask is drawn last and covers
 * the portrait but not the name plate; it starts visible, so it must be hidden for a hero who
 * should look bright.
 */
const hero = (
  <box width={92} height={130}>
    <image name="frame" skin="uiRes/common1/ty_non_chose.png" width={92} height={92} />
    <image name="skin" width={76} height={76} x={8} y={8} />
    <image name="lock" skin="uiRes/common1/icon_lock.png" x={46} y={46} {...pivoted} />
    <image name="name_bg" skin="uiRes/common1/ty_a02.png" x={0} y={92} width={92} height={34} />
    <label name="rank_num" {...label} x={4} y={66} height={24} />
    <label name="rank_name" {...label} x={4} y={96} height={26} overflow="shrink" />
    <image name="backmask" {...frame('mask')} width={92} height={92} alpha={0.55} />
  </box>
);

/** Item details, with action buttons at the side and the heroes who can use it below. */
export default (
  <view {...screen}>
    <Mask var="black" />
    <box var="wrap" centerX={0} centerY={0} width={703} height={600} mouseThrough>
      <box var="h_panel" width={width} height={600} mouseEnabled>
        <image var="bg" {...frame('panel')} {...everywhere} />
        <image var="g_frame" x={28} y={26} width={110} height={110} />
        <image var="g_skin" x={38} y={36} width={90} height={90} />
        <label
          var="g_name"
          x={152}
          y={26}
          width={330}
          height={40}
          valign="middle"
          overflow="shrink"
          fontSize={size.large}
          bold
          {...outlined}
        />
        <label var="type" x={152} y={70} fontSize={size.small} color={text.normal} />
        <label var="need_rank" x={152} y={102} width={330} overflow="shrink" fontSize={size.small} color={text.dim} />
        <image skin="uiRes/common1/line.png" x={32} y={146} width={content} />
        <panel var="more_panel" x={32} y={160} width={content} height={400} vScrollBarSkin="">
          <box var="attr" width={content}>
            {attributes('normal_attr', '基础属性', 'jc_box')}
            {attributes('super_attr', '卓越属性', 'super_box')}
          </box>
          <box var="desc" width={content}>
            <label var="g_desc" {...line} />
          </box>
          <list var="sel" width={content} height={100} spaceX={14} hScrollBarSkin="" itemRender={<GoodsCell />} />
          <box var="link" width={content}>
            <SectionTitle text="获取途径" />
            <box var="link_group" y={36} width={content} />
          </box>
          <box var="sale" width={content} height={34}>
            <hbox var="canSale" height={34} space={8} align="middle">
              <label text="出售价格：" fontSize={22} color={text.normal} />
              <image var="g_coin" width={32} height={32} />
              <label var="g_price" fontSize={size.normal} bold color={text.amber} />
            </hbox>
            <label var="cantSale" text="不可出售" height={34} valign="middle" fontSize={22} color={text.dim} />
          </box>
          <box var="d_time" width={content} height={32}>
            <label var="deadtime" height={32} valign="middle" fontSize={22} color={text.red} />
          </box>
        </panel>
      </box>
      {buttons}
      <box var="role_sel" width={width} height={170} mouseEnabled>
        <image {...frame('tip')} {...everywhere} />
        <hbox var="role_list" centerX={0} y={20} height={130} space={4}>
          {[1, 2, 3, 4, 5].map((place) => ({ ...hero, var: `hero${place}` }))}
        </hbox>
      </box>
    </box>
  </view>
);
