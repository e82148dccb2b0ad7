/*
 * Puts two views in the same tab page: the upgrade view, shown at first, and a preview of the
 * levels, hidden at first. Both are built from the same helpers for the progress bar, the benefits
 * title and the benefits text, each placed by the y it is given. Those helpers use name instead of
 * var, because their parts occur more than once and have to be looked up inside the view or cell
 * that holds them. The single parts, such as badges and buttons, carry a var.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { PagedList } from '#content/kit/PagedList';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { growing, stretch } from '#content/kit/stretch';
import { TabPage } from '#content/kit/TabPage';
import { golden, middle, outlined, size, text } from '#content/kit/type';

/**
 * Content width shared by both views. The progress bar takes 40 less and starts at x 20, which
 * leaves 20 free on either side.
 */
const width = 680;
/**
 * The current and the next badge share this size so that they match; the preview page sets a
 * larger one of its own.
 */
const badge = { width: 150, height: 150 };
/**
 * Wider than the badge by 40, so a name starts 20 to the left of its badge to share its centre: 46
 * - 20 = 26 for the current level and 300 - 20 = 280 for the next.
 */
const badgeName = { width: 190, height: 52 };

/** Progress bar of the level's tasks whose rewards have been claimed. */
const progress = (y: number) => (
  <box name="team_lv_progress" x={20} y={y} width={width - 40} height={34} mouseThrough>
    <image name="prog_bg" {...frame('bar_back')} y={4} width={width - 40} height={26} />
    <image name="prog_bar" {...frame('bar_amber')} y={8} height={18} />
    <label name="prog_num" width={width - 40} height={34} {...middle} fontSize={size.small} bold {...outlined} />
  </box>
);

/**
 * Used at y 350 in the upgrade view and at 0 in the preview. The label has no text here, so the
 * script has to fill both copies.
 */
const privilegeTitle = (y: number) => (
  <box name="privilege_title_box" y={y} width={width} height={44} mouseThrough>
    <image skin="uiRes/common1/mark.png" y={10} />
    <label name="privilegeL" x={26} height={44} valign="middle" fontSize={size.large} bold color={text.amber} />
    <image skin="uiRes/common1/line.png" y={42} width={width} />
  </box>
);

/** A level's benefits. The script anchors its box by the top edge, so an outer box sets the position. */
function Words({ x, y, width, leading }: { x: number; y: number; width: number; leading: number }) {
  // These settings go to the text script, while the width goes to the html element. The width
  // parameter hides the file's 680 inside this function, so the text gets 620 in the upgrade view
  // and 420 on a preview page.
  const props = { fontSize: size.normal, color: text.normal, leading };
  return (
    <box x={x} y={y} width={width} mouseThrough>
      <box name="bbcodeBox" width={width} scripts={[{ runtime: 'Bus/Common/BBCodeComp', props }]}>
        <html name="html" width={width} />
      </box>
    </box>
  );
}

/**
 * Several parts share a place and stand for different states of a task, so the script has to
 * choose between them: the accept button and the claimed label have the same rectangle, and the
 * tips lie across the reward's icon and texts. The description and its progress sit in an hbox, so
 * the progress follows a description of any length. The picture is 116 high in a cell of 124,
 * which leaves 8 between rows.
 */
const task = (
  <box width={width} height={124}>
    <image {...frame('row')} width={width} height={116} />
    <box name="desc_hb" x={28} y={14} width={430} height={36} mouseThrough>
      <hbox height={36} space={8}>
        <label name="desc" height={36} valign="middle" fontSize={size.normal} bold color={text.bright} />
        <label name="progL" height={36} valign="middle" fontSize={size.normal} />
      </hbox>
    </box>
    <label name="tips" x={28} y={58} width={440} height={40} valign="middle" fontSize={size.small} overflow="shrink" />
    <image name="skin" x={24} y={56} width={44} height={44} />
    <hbox x={76} y={60} height={36} space={8}>
      <label name="awardNameL" height={36} valign="middle" fontSize={size.small} color={text.normal} />
      <label name="awardNumL" height={36} valign="middle" fontSize={size.normal} bold color={text.amber} />
    </hbox>
    <PrimaryButton name="accept" x={488} y={24} width={168} height={68} />
    <Dot x={634} y={14} />
    <label
      name="finish"
      text="已领取"
      x={488}
      y={24}
      width={168}
      height={68}
      {...middle}
      fontSize={size.normal}
      bold
      color={text.green}
      {...outlined}
    />
  </box>
);

/**
 * The next-level box and the highest-level box start at the same corner, and the second is hidden
 * until the script swaps them. The upgrade button lies over the task list's area and is drawn
 * after it, and nothing here hides either, so the script decides which one shows. The list holds
 * four unstretched cells, 4 × 124 = 496 of its 498. The numbers given to stretch follow the rows,
 * such as 226 just above the tips at 230 and 535 just above the list at 540, so check them after
 * moving a row.
 */
const upgrade = (
  <box var="teamUpgradeView" {...everywhere} layoutHeight={1038} mouseThrough>
    {stretch(
      <>
        <image {...frame('inset')} width={width} height={330} />
        <image var="cur_badge" x={46} y={24} {...badge} />
        <image var="cur_badge_name" x={26} y={172} {...badgeName} />
        <box var="next" width={width} height={330} mouseThrough>
          <image skin="uiRes/common1/arrow.png" {...pivoted} rotation={-90} scaleX={1.8} scaleY={1.8} x={248} y={104} />
          <image var="badge" x={300} y={24} {...badge} />
          <image var="badge_name" x={280} y={172} {...badgeName} />
          <label text="晋级奖励" x={496} y={74} fontSize={size.small} color={text.dim} />
          <label var="awardsL" x={496} y={106} width={176} fontSize={size.small} bold color={text.green} wordWrap />
        </box>
        <box var="max" width={width} height={1038} visible={false} mouseThrough>
          <label text="最高等级" x={300} y={60} width={340} height={110} {...middle} {...golden} fontSize={48} />
          <image skin="uiRes/imgs/mark_heroes.png" x={160} y={590} width={360} height={360} />
        </box>
        <label
          var="prog_tips_label"
          y={230}
          width={width}
          height={40}
          {...middle}
          fontSize={size.normal}
          color={text.bright}
        />
        {progress(278)}
        {privilegeTitle(350)}
        <box var="awards_desc" y={408} width={width} height={120} mouseThrough>
          <Words x={26} y={0} width={620} leading={12} />
        </box>
        <list
          var="task_list"
          y={540}
          width={width}
          height={498}
          repeatX={1}
          vScrollBarSkin=""
          cellGrowth={1.7}
          itemRender={growing(task)}
        />
        <PrimaryButton var="teamUpgradeBtn" label="晋 级" centerX={0} y={620} width={260} height={84} />
      </>,
      [14, 226, 320, 535, 600, 600, 600],
    )}
  </box>
);

/**
 * One level's page in the preview, as high as the list that shows it. The frame is 6 narrower than
 * the page on each side, so neighbouring frames do not touch. Badge, name and line are all centred
 * on x 260, the middle of the page.
 */
const page = (
  <box width={520} height={560}>
    <image {...frame('inset')} x={6} width={508} height={560} />
    <image name="badge" x={155} y={44} width={210} height={210} />
    <image name="badge_name" x={165} y={264} {...badgeName} />
    <image skin="uiRes/common1/line.png" x={60} y={334} width={400} />
    <Words x={70} y={364} width={420} leading={18} />
  </box>
);

/**
 * Has the same layout height as the upgrade view, which it replaces when shown. Its button names
 * the way back, so the script has to hide this view and show the other together.
 */
const preview = (
  <box var="teamLvShowView" {...everywhere} layoutHeight={1038} mouseThrough visible={false}>
    {stretch(
      <>
        {privilegeTitle(0)}
        <PagedList name="privilegeList" page={growing(page)} y={86} width={width} height={560} pageGrowth={1.3} />
        {progress(760)}
        <PrimaryButton var="gotoUpgradeView" label="前往晋级" centerX={0} y={900} width={240} />
      </>,
      [300, 300, 300, 740, 830],
    )}
  </box>
);

/** The player's team level, the tasks that raise it and each level's benefits. */
export default (
  <view {...screen}>
    <TabPage>
      {upgrade}
      {preview}
    </TabPage>
  </view>
);
