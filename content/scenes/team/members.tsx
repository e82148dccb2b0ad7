/*
 * Builds three windows of the team scene: the own team, the applications to it and the players to
 * invite. Each is a `Page`, hidden at first, whose list repeats a row template declared above it.
 * Parts inside a template carry `name` because they recur in every row, while single controls
 * carry a variable name for the view. In `Members`, `txt_captainOnly` and the buttons of
 * `box_captain` fill the same strip at y 584, so one has to be hidden when the other shows. That
 * box also covers the member list, and without `mouseThrough` it would catch the list's clicks.
 */
import { ColoredButton, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { DropDown } from '#content/kit/DropDown';
import { Keypad } from '#content/kit/Keypad';
import { CheckMark } from '#content/kit/toggles';
import { middle, size, text } from '#content/kit/type';
import { Answers, CaptainFlag, Head, Nobody, Page, Row, RowList, width } from './parts';

/**
 * Shared by the member and stranger rows; teams.tsx spells out the same path for its own button.
 */
const yellow = 'uiRes/common2/ty_btn_yellow_small.png';
/**
 * Leaves out the width, which each row sets: 220 beside the captain's flag, 300 without one. `as
 * const` keeps `overflow` a literal type instead of a plain string.
 */
const playerName = { height: 36, fontSize: 26, bold: true, overflow: 'shrink', color: text.bright } as const;

/**
 * A seat, taken or free. `add` has the same centre as the picture in `who` (62, 58), so the two
 * are alternatives and code must hide one. Four rows fill the list exactly: 4 × 116 + 3 × 8 = 488.
 */
const member = (
  <Row height={116}>
    <box name="who" width={430} height={116} mouseThrough>
      <Head x={18} y={14} />
      <label name="name" x={124} y={18} width={220} {...playerName} />
      <label name="power" x={124} y={64} fontSize={size.normal} color={text.normal} />
      <CaptainFlag x={350} y={18} />
    </box>
    <image name="add" skin="uiRes/common2/ty_icon_add.png" x={30} y={26} width={64} height={64} mouseEnabled />
    <ColoredButton name="btn" skin={yellow} x={448} y={26} width={146} height={64} />
  </Row>
);

/**
 * Has no width, so a caption is as wide as its text and the control after it needs an x that
 * clears it.
 */
const caption = { height: 60, valign: 'middle', fontSize: size.normal, color: text.normal } as const;
/**
 * Four buttons with gaps of 8 span the window: the last starts at 465 and ends at 612.
 */
const action = { y: 584, width: 147, height: 72, labelSize: size.normal };

/** The player's own team. */
export const Members = () => (
  <Page name="page_members" title="我的队伍" height={760}>
    <label text="目标副本：" {...caption} />
    <DropDown name="combo_copy" x={126} width={260} rows={2} />
    <SecondaryButton var="btn_vip" label="贵宾功能" x={412} width={200} height={60} visible={false} />
    <list var="list_members" y={80} width={width} height={488} repeatX={1} spaceY={8} itemRender={member} />
    <label
      var="txt_captainOnly"
      text="队长才能进行进入操作"
      y={584}
      width={width}
      height={72}
      {...middle}
      fontSize={size.normal}
      color={text.dim}
    />
    <box var="box_captain" width={width} height={660} mouseThrough>
      <SecondaryButton var="btn_applications" label="申请列表" {...action}>
        <Dot var="dot_applications" x={124} y={-8} />
      </SecondaryButton>
      <SecondaryButton var="btn_world" label="世界喊话" x={155} {...action} />
      <SecondaryButton var="btn_guild" label="兵团喊话" x={310} {...action} />
      <PrimaryButton var="btn_enter" label="进入副本" x={465} {...action} />
    </box>
  </Page>
);

/**
 * The power column ends at 354, just before the refuse button at 356, so its text shrinks instead
 * of running under the button.
 */
const applicant = (
  <Row height={84}>
    <label name="name" x={20} y={0} width={180} height={84} valign="middle" fontSize={26} bold color={text.bright} />
    <label
      name="power"
      x={204}
      width={150}
      height={84}
      {...middle}
      overflow="shrink"
      fontSize={size.normal}
      color={text.normal}
    />
    <Answers y={12} />
  </Row>
);

/** Applications to join, and the setting for accepting them automatically. */
export const Applications = () => (
  <Page name="page_applications" title="申请列表" height={760}>
    <RowList name="list_applicants" row={applicant} height={580} />
    <Nobody name="txt_noApplicant" words="暂无入队申请" y={230} />
    <label text="战力≥" x={40} y={604} {...caption} />
    <Keypad name="input_limit" x={122} y={604} width={130} opensUp />
    <label text="万自动同意申请" x={266} y={604} {...caption} />
    <CheckMark name="check_limit" label="" x={500} y={610} width={48} />
  </Page>
);

/**
 * A picture side of 84 instead of the default 88 leaves 10 above and below in a row of 104.
 */
const stranger = (
  <Row height={104}>
    <Head x={18} y={10} side={84} />
    <label name="name" x={122} y={16} width={300} {...playerName} />
    <label name="power" x={122} y={58} fontSize={size.normal} color={text.normal} />
    <ColoredButton name="btn" skin={yellow} x={448} y={20} width={146} height={64} />
  </Row>
);

/** Players who can be invited. */
export const InvitePlayers = () => (
  <Page name="page_invite" title="邀请玩家" height={760}>
    <RowList name="list_players" row={stranger} height={656} />
    <Nobody name="txt_nobody" words="暂无可以邀请的玩家" y={300} />
  </Page>
);
