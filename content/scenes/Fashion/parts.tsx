import type { Children } from '#content/jsx/jsx-runtime';
import { captions, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Ground } from '#content/kit/Ground';
import { TallBox } from '#content/kit/stretch';
import { middle, outlined, size, text } from '#content/kit/type';

/** A cost item with the amount that the player owns. */
export const cost = (
  <box width={220} height={140}>
    <image name="frame" skin="uiRes/headicon/ty_quality_white.png" x={60} width={100} height={100} />
    <image name="skin" x={68} y={8} width={84} height={84} />
    <image name="lock" skin="uiRes/headicon/ty_icon_lock.png" x={86} y={26} visible={false} />
    <image name="add" skin="uiRes/headicon/icon_add.png" x={78} y={18} visible={false} />
    <label name="num" y={70} width={151} align="right" fontSize={size.small} bold {...outlined} />
    <label
      name="name"
      y={104}
      width={220}
      height={32}
      {...middle}
      fontSize={size.small}
      overflow="shrink"
      color={text.normal}
    />
  </box>
);

/** A skill with its level. */
const skill = (
  <box width={96} height={126}>
    <image {...frame('inset')} width={96} height={96} />
    <image name="skin" x={6} y={6} width={84} height={84} />
    <label name="num" y={98} width={96} {...middle} fontSize={size.small} color={text.amber} {...outlined} />
  </box>
);

/**
 * Cell of the outfit row, which shows five at a time, as 5 * 120 = 600. Its quality frame covers 8
 * to 112 across and 4 to 108 down. The page's selectFrame covers 3 to 117 and -1 to 113, five more
 * on each side, so moving or resizing the frame here means adjusting that one as well. The
 * slotSort ribbon and the red dot start hidden and wait for code to show them.
 */
const outfit = (
  <box width={120} height={146}>
    <image name="itemQuality" skin="uiRes/headicon/ty_quality_white.png" x={8} y={4} width={104} height={104} />
    <image name="itemIcon" x={18} y={14} width={84} height={84} />
    <image name="lock" skin="uiRes/headicon/ty_icon_lock.png" x={68} y={62} width={38} height={38} />
    <image name="slotSort" {...frame('btn_amber')} x={8} y={4} width={60} height={28} visible={false}>
      <label text="穿戴" width={60} height={28} {...middle} fontSize={size.small} bold color={text.onAmber} />
    </image>
    <label
      name="name"
      y={112}
      width={120}
      height={30}
      {...middle}
      overflow="shrink"
      fontSize={size.small}
      {...outlined}
    />
    <image name="itemRedDot" skin="uiRes/common1/dot.png" x={90} y={-4} visible={false} />
  </box>
);

/**
 * One attribute row, where member becomes the var through which code sets the number, and 0 stands
 * there until then. The icon is a separate argument because it completes a picture path and need
 * not match the member: r_defense goes with attr_defence.png. Rows are 40 high and the page places
 * them 42 apart, at 942, 984 and 1026. They end at 264 + 196 = 460, which leaves 20 before the
 * cost list at 480.
 */
const attribute = (member: string, icon: string, label: string, y: number) => (
  <box x={264} y={y} width={196} height={40}>
    <image skin={`uiRes/common2/attr_${icon}.png`} width={32} height={32} y={4} />
    <label text={label} x={40} height={40} valign="middle" fontSize={size.normal} color={text.normal} />
    <label var={member} text="0" x={100} height={40} valign="middle" fontSize={size.normal} bold color={text.green} />
  </box>
);

/**
 * The kind appears as text at the start of the skill caption, so "足迹" yields "足迹技能". It selects no
 * data and changes nothing else in the layout.
 */
interface PageSettings {
  /** The kind of outfit that grants the skills. */
  readonly kind: string;
  /**
   * Extra nodes inserted after the hero and the attribute button but before the lower panel. They
   * therefore draw over the model, while the panel and its lists cover them wherever they overlap.
   * Their coordinates count from the TallBox, not from the screen.
   */
  readonly children?: Children;
}

/** A hero previews an outfit. Below are all outfits and the selected one's bonuses and cost. */
export const OutfitPage = ({ kind, children }: PageSettings) => (
  <>
    <Ground skin="uiRes/imgs/img_equip_bg.png" />
    <TallBox stretchAt={[200, 200, 894, 1085]}>
      <box
        var="hero_show_box"
        x={-115}
        y={-38}
        sink={0.5}
        width={980}
        height={980}
        scripts={[
          {
            runtime: 'Bus/Common/UID3ModelShowComp',
            props: {
              renderTarget: '@hero_texture',
              enableCtrlModel: true,
              cameraPos: [0, 1.7, 7.5],
              cameraRot: [-5, 0, 0],
              cameraField: 33,
            },
          },
        ]}
      >
        <image var="hero_texture" width={980} height={980} />
      </box>
      <SecondaryButton var="attrBtn" label="属性总览" x={16} y={236} width={150} height={56} />
      {children}

      <image {...frame('panel')} y={702} width={750} height={502} />
      <image {...frame('inset')} x={24} y={722} width={702} height={166} />
      <list
        var="childBoxList"
        x={75}
        y={734}
        width={600}
        height={146}
        repeatY={1}
        spaceX={0}
        hScrollBarSkin=""
        selectEnable
        itemRender={outfit}
      >
        <image
          var="selectFrame"
          skin="uiRes/popup/select.png"
          x={3}
          y={-1}
          width={114}
          height={114}
          mouseEnabled={false}
          visible={false}
        />
      </list>
      <image
        var="leftArrow"
        skin="uiRes/common2/ty_btn_arrow_02.png"
        x={76}
        y={830}
        width={44}
        height={44}
        rotation={180}
        mouseEnabled
      />
      <image
        var="rightArrow"
        skin="uiRes/common2/ty_btn_arrow_01.png"
        x={678}
        y={786}
        width={44}
        height={44}
        mouseEnabled
      />

      <label
        text={`${kind}技能`}
        x={40}
        y={900}
        height={40}
        valign="middle"
        fontSize={size.normal}
        bold
        color={text.amber}
      />
      <label
        var="lab_level"
        x={264}
        y={900}
        height={40}
        valign="middle"
        fontSize={size.normal}
        bold
        color={text.amber}
      />
      <list var="list_skill" x={36} y={938} width={210} height={126} repeatY={1} spaceX={10} itemRender={skill} />
      {attribute('r_attack', 'attack', '攻击', 942)}
      {attribute('r_life', 'life', '生命', 984)}
      {attribute('r_defense', 'defence', '防御', 1026)}
      <list var="costList" x={480} y={920} width={220} height={140} repeatX={1} repeatY={1} itemRender={cost} />

      <box var="btn_upgrade" x={226} y={1094} width={230} height={76} mouseEnabled>
        <image {...frame('btn_steel')} width={230} height={76} />
        <label text="升 级" width={230} height={76} {...captions.secondary} />
        <Dot var="upgradeRedDot" x={204} y={-8} />
      </box>
      <box var="activeBtn" x={470} y={1094} width={240} height={76} mouseEnabled>
        <image {...frame('btn_amber')} width={240} height={76} />
        <label text="激 活" width={240} height={76} {...captions.primary} />
        <Dot var="activeRedDot" x={214} y={-8} />
      </box>
      <PrimaryButton var="saveBtn" label="穿 戴" x={470} y={1094} width={240} height={76} visible={false} />
    </TallBox>
  </>
);
