/*
 * Lays out four prize slots, two layer tabs, a board of cells and a footer with keys and buttons.
 * The stretchAt values fall between these rows, for instance 388 before the tabs at 394 and 926
 * before the footer at 934, so they must move with the rows. The chooser and its mask come last,
 * which puts them above the page, and both start hidden.
 */
import { BOARD_CELLS } from '#content/features/activities';
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { golden, heavy, middle, outlined, size, text } from '#content/kit/type';
import { HelpButton, TimeLeft } from './parts';

/**
 * The icon inside is 84 px wide with a 9 px margin on both sides, and 84 + 18 gives this side.
 */
const side = 102;
/**
 * A pitch of 110 leaves 8 px between cells. Six columns end at 24 + 550 + 102 = 676, which leaves
 * 24 px on the right of the 700 px board as well.
 */
const [columns, pitch] = [6, 110];
/**
 * Gives slots, board cells and chooser cells one size, so the same Item fits them all.
 */
const cell = { width: side, height: side };

/**
 * Shared by the slots, the board and the chooser. The parts carry names instead of vars because
 * they occur many times in one view, so they have to be looked up within their own cell.
 */
const Item = () => (
  <>
    <image name="frame" skin="uiRes/common2/ty_lab_quality.png" {...cell} />
    <image name="icon" width={84} height={84} x={9} y={9} />
    <label name="num" right={10} bottom={8} fontSize={size.small} bold {...outlined} />
  </>
);

/**
 * Index 0 is the grand prize. The others stand at x 157, 289 and 421, so slot 2 is right below
 * slot 0. The change icon and the dot stick out over the upper right corner.
 */
const Slot = ({ index, x, y }: { index: number; x: number; y: number }) => (
  <box var={`slot${index}`} x={x} y={y} {...cell}>
    <Item />
    <image name="placeholder" skin="uiRes/common2/ty_icon_add.png" width={56} height={56} x={23} y={23} />
    <image name="obtained" skin="uiRes/treasures/icon_obtained.png" x={15} y={15} visible={false} />
    <image name="change" skin="uiRes/treasures/icon_change.png" x={side - 28} y={-16} width={44} height={44} />
    <Dot x={side - 22} y={-10} />
  </box>
);

/**
 * Fills the board row by row. Index 8 gives column 2 and row 1, so x = 24 + 220 = 244 and y = 18 +
 * 110 = 128. Four rows end at 450 and leave 18 px below, so more than 24 cells would not fit. The
 * cover is drawn after the item and therefore hides it.
 */
const Cell = ({ index }: { index: number }) => (
  <box name={`cell${index}`} x={24 + pitch * (index % columns)} y={18 + pitch * Math.floor(index / columns)} {...cell}>
    <Item />
    <image name="cover" {...cell} />
  </box>
);

/**
 * The tabs at x 30 and 346 leave 12 px between them and 30 px at both page edges. The size grid
 * keeps 30 px at the left and right ends unstretched.
 */
const tab = { y: 394, width: 304, height: 56, sizeGrid: '0,30,0,30,0' };
/**
 * As large as the tab itself, because the caption is a child of the tab's picture and is centred
 * within it.
 */
const tabCaption = { width: 304, height: 56, ...middle, fontSize: size.normal, color: text.bright, ...heavy };

/** The chosen prizes above the board of a layer. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[62, 186, 186, 388, 926]}>
      <image skin="uiRes/imgs/img_hoard_bg.png" sizeGrid="20,0,180,0,0" width={680} height={380} />
      <TimeLeft x={20} y={18} />
      <HelpButton />
      <label text="终极大奖" y={14} width={680} height={44} {...middle} fontSize={size.title} {...golden} />
      <Slot index={0} x={289} y={66} />
      <label
        text="稀有奖励"
        y={190}
        width={680}
        height={36}
        {...middle}
        fontSize={size.normal}
        color={text.bright}
        {...heavy}
      />
      {[1, 2, 3].map((index) => (
        <Slot index={index} x={25 + 132 * index} y={242} />
      ))}

      <image var="btn_layer1" skin="uiRes/common2/ty_btn_04.png" x={30} {...tab}>
        <label var="txt_layer1" text="第一层" {...tabCaption} />
      </image>
      <image var="btn_layer2" skin="uiRes/common2/ty_btn_02_bg.png" x={346} {...tab}>
        <label var="txt_layer2" text="第二层" {...tabCaption} />
        <image var="img_lock" skin="uiRes/common2/ty_icon_lock.png" width={40} height={40} x={132} y={8} />
      </image>
      <image {...frame('inset')} y={448} width={680} height={468} />
      <box var="puzzle" x={-10} y={448} width={700} height={468}>
        {Array.from({ length: BOARD_CELLS }, (_, index) => (
          <Cell index={index} />
        ))}
      </box>
      <box var="box_effect" x={-10} y={448} width={700} height={468} visible={false} />

      <image var="img_key" x={4} y={934} width={52} height={52} />
      <label
        var="txt_keys"
        x={62}
        y={934}
        height={52}
        valign="middle"
        fontSize={size.large}
        color={text.amber}
        {...heavy}
      />
      <hbox y={994} height={28} align="middle">
        <label text="（每层探索次数：" fontSize={size.small} color={text.dim} />
        <label var="txt_limit" fontSize={size.small} color={text.dim} />
      </hbox>
      <PrimaryButton var="btn_confirm" label="确认奖励" x={240} y={938} width={220} height={80} />
      <SecondaryButton
        var="all_reward"
        label="奖励一览"
        right={0}
        y={946}
        width={180}
        height={64}
        labelSize={size.normal}
      />
    </TabPage>
    <Mask var="chooserMask" alpha={0.45} visible={false} />
    <box var="chooser" centerX={0} width={540} height={201} visible={false} mouseEnabled>
      <image {...frame('tip')} {...everywhere} />
      <label
        text="选择一件奖励"
        y={14}
        width={540}
        height={40}
        {...middle}
        fontSize={size.normal}
        bold
        color={text.amber}
      />
      <list
        var="list_choice"
        y={68}
        centerX={0}
        height={221}
        spaceX={17}
        spaceY={17}
        itemRender={
          <box {...cell}>
            <Item />
            <image name="selected" skin="uiRes/treasures/icon_obtained.png" x={15} y={15} />
          </box>
        }
      />
    </box>
  </view>
);
