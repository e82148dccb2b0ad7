/*
 * Lays out the class selection screen: a column of classes on the left, skills on the right, and
 * the description, name field and buttons towards the bottom. The parts are built as constants and
 * then placed in the view, where later nodes are drawn over earlier ones, so all of them lie in
 * front of the hall. Lists and texts start empty; single nodes carry a `var`, while nodes in
 * repeated cells carry a `name`. The enter and back buttons share a centre 84 above the bottom
 * edge (36 + 96 / 2 and 42 + 84 / 2), so only one fits there at a time, and the back button starts
 * hidden.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { CellName } from '#content/kit/CellName';
import { ClassHeading } from '#content/kit/ClassHeading';
import { backdrop, frame } from '#content/kit/frames';
import { pivoted, screen } from '#content/kit/place';
import { TextField } from '#content/kit/TextField';
import { middle, outlined, size, text } from '#content/kit/type';
import { gate, RoleHall } from './RoleHall';

const picture = (name: string) => `uiRes/createRole/${name}.png`;

/** A class cell. Its "head" scales around its centre. */
const classCell = (
  <box width={140} height={148}>
    <box name="head" width={140} height={148} x={70} y={74} {...pivoted}>
      <image name="skin" x={20} y={16} width={100} height={100} />
      <image name="frame" x={10} y={6} width={120} height={120} />
      <image name="name_bg" y={102} width={140} height={44} />
      <label
        name="h_name"
        y={103}
        width={140}
        height={38}
        {...middle}
        fontSize={size.normal}
        bold
        color={text.onAmber}
      />
    </box>
  </box>
);

/**
 * Shared by both arrows. The pivot is the picture's centre, so x = 84 is the middle of the 168
 * wide box and the lower arrow can turn by 180 degrees without moving.
 */
const arrow = { skin: picture('arrow'), ...pivoted, x: 84, centerY: 0 };

/**
 * The list shows exactly five classes, since 5 * 148 = 740; a new cell height needs a new list
 * height. Its centre lies at -74 - 32 = -106 from the middle of the screen, so it follows the
 * gate.
 */
const classes = (
  <box x={14} width={168} height={840} centerY={gate - 32} mouseThrough>
    <box width={168} height={40} mouseThrough>
      <image var="arrow_top" {...arrow} />
    </box>
    <list
      var="role_list"
      x={14}
      y={46}
      width={140}
      height={740}
      repeatX={1}
      selectEnable
      vScrollBarSkin=""
      itemRender={classCell}
    />
    <box y={794} width={168} height={40} mouseThrough>
      <image var="arrow_bottom" {...arrow} rotation={180} />
    </box>
  </box>
);

/**
 * The icon is centred by equal margins, 18 + 88 + 18 = 124.
 */
const skillCell = (
  <box width={124} height={140}>
    <image name="icon" x={18} width={88} height={88} />
    <CellName y={92} width={124} color={text.bright} />
  </box>
);

/**
 * Four skills fill the height exactly: 4 * 140 for the cells and 3 * 10 for the gaps make 590.
 */
const skills = (
  <box var="skills" right={8} width={124} height={590} centerY={gate - 60} mouseThrough>
    <list var="skill_list" width={124} height={590} repeatX={1} spaceY={10} itemRender={skillCell} />
  </box>
);

/**
 * The plate ends 358 above the bottom edge (232 + 126), which leaves 8 below the `ifCanSel` label
 * at 366. A taller plate would run into that label.
 */
const description = (
  <box var="description" width={690} height={126} centerX={0} bottom={232} mouseThrough>
    <image {...frame('plate')} width={690} height={126} />
    <label
      var="role_feature"
      y={14}
      width={690}
      align="center"
      fontSize={size.normal}
      bold
      color={text.bright}
      {...outlined}
    />
    <label
      var="role_style"
      x={85}
      y={50}
      width={520}
      height={68}
      {...middle}
      wordWrap
      leading={6}
      fontSize={size.small}
      color={text.normal}
      {...outlined}
    />
  </box>
);

/** The player chooses a class and a name. */
export default (
  <view {...screen}>
    <image name="bg" {...backdrop} />
    <RoleHall lights={['last_light', 'light']}>
      <image var="arrival" skin={picture('arrival')} {...pivoted} x={375} y={450} width={420} height={860} alpha={0} />
    </RoleHall>
    <ClassHeading name="heading" centerX={0} top={36} />
    {classes}
    {skills}
    <label
      var="ifCanSel"
      width={400}
      height={48}
      centerX={0}
      bottom={366}
      {...middle}
      fontSize={size.large}
      bold
      color={text.amber}
      {...outlined}
    />
    {description}
    <box var="group_name" width={430} height={66} centerX={0} bottom={148} mouseThrough>
      <TextField var="name_input" prompt="请输入您的昵称" width={344} align="center" />
      <button var="name_sure" skin={picture('dice')} stateNum={1} x={352} y={-7} width={80} height={80} />
    </box>
    <PrimaryButton
      var="create_sure"
      label="进入游戏"
      width={340}
      height={96}
      labelSize={size.title}
      centerX={0}
      bottom={36}
    />
    <SecondaryButton var="goback" label="返回" width={260} height={84} centerX={0} bottom={42} visible={false} />
  </view>
);
